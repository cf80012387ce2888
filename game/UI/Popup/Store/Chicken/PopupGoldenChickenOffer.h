#pragma once

#include <string>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class ChangeRow;
class GoldenChickenCard;

// Sells a country's golden chicken. The request's Key is the country.
class PopupGoldenChickenOffer final : public BasePopup<PopupGoldenChickenOffer> {
 public:
  void Open(const ScreenRequest& request) override;

  void OnBeforeShow() override;
  void OnHide() override;
  void Fields(Engine::FieldList& f);

 private:
  void BuyClicked();
  void Refresh();

  std::string _countryId;
  std::string _source;
  Engine::Ref<GoldenChickenCard> _card;
  Engine::Ref<ChangeRow> _income;
  Engine::Ref<Engine::Label> _firstEgg, _laterEggsCaption, _laterEggs, _price;
};

}  // namespace Tovra
