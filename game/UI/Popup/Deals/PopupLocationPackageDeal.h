#pragma once

#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/Deals/DealSheet.h"

namespace Tovra {

// Sells the cards of one location. A request's key is that of the package; without one it is that of where
// the player stands.
class PopupLocationPackageDeal final : public BasePopup<PopupLocationPackageDeal> {
 public:
  void Open(const ScreenRequest& request) override;
  void Fields(Engine::FieldList& f);

 private:
  void ShowForDeal(const Engine::Ptr<StoreLocationPackageSetting>& deal, std::string_view source);

  Engine::Ref<DealSheet> _sheet;
};

}  // namespace Tovra
