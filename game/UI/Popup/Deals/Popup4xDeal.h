#pragma once

#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/Deals/DealSheet.h"

namespace Tovra {

// Sells what works for good. A request's key is the product id of a permanent offer; without one it is the
// deal that doubles the boost of videos, which also comes up by itself after such a video at home, now and
// then.
class Popup4xDeal final : public BasePopup<Popup4xDeal> {
 public:
  static bool ShouldShow();

  void Open(const ScreenRequest& request) override;

  void Started() override;
  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void ShowForOffer(const Engine::Ptr<PermanentOfferSetting>& offer, std::string_view source);

  Engine::Ref<DealSheet> _sheet;
};

}  // namespace Tovra
