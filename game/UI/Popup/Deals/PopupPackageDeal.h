#pragma once

#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/Deals/DealSheet.h"

namespace Tovra {

// Sells a package. A request's key is its key; without one it is the featured deal.
class PopupPackageDeal final : public BasePopup<PopupPackageDeal> {
 public:
  void ShowForDeal(const Engine::Ptr<StorePackageSetting>& deal, std::string_view source);
  void Open(const ScreenRequest& request) override;

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<DealSheet> _sheet;
};

}  // namespace Tovra
