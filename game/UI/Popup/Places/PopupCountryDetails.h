/*
 * Sells a locked country through a popup: showing it stores the country, and description,
 * pictures, price and purchase all work from that.
 */
#pragma once

#include <string>
#include <vector>

#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/Places/CountryVisual.h"

namespace Tovra {

class ManagerPortrait;

// Presents a locked country, and sells it for another country's cash.
class PopupCountryDetails final : public BasePopup<PopupCountryDetails> {
 public:
  // Does nothing for null, or for a country whose first location is missing.
  void ShowCountryUnlockPopup(const Engine::Ptr<CountrySetting>& country);
  // Key is the country's id.
  void Open(const ScreenRequest& request) override;

  bool CanAffordCountry() const;

  // A press without enough cash changes nothing.
  void PopupCountryPurchase();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  // Of the country that pays.
  double Balance() const;
  const LocationGameSettings& FirstPlace() const;
  std::string DescriptionText() const;
  void ShowVisual();
  void ShowPrice();

  // Set when the popup is shown; the private methods read it unchecked.
  Engine::Ptr<CountrySetting> _popupCountrySetting;
  // Searched by CountryId, so their order doesn't matter.
  std::vector<CountryVisual> _countryVisuals;

  Engine::Ref<Engine::Label> _countryUnlockCost, _countryTitle, _description, _balanceLabel;
  Engine::Ref<Engine::Button> _unlockCountryButton;
  Engine::Ref<Engine::Image> _countryFlag, _landmark;
  std::vector<Engine::Ref<ManagerPortrait>> _managers;
  // Pots and plants are paired by index.
  std::vector<Engine::Ref<Engine::Image>> _moneyIcons, _strainPots, _strainPlants;
};

}  // namespace Tovra
