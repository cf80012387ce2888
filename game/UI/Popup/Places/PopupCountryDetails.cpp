/*
 * Shows what a locked country offers and costs, and carries out its purchase.
 * ShowCountryUnlockPopup, which Open reaches through the country's id, checks the country and
 * keeps it in _popupCountrySetting. The helpers read it from there, so they must not run before it
 * is set. Texts and pictures are set once per opening, while balance, price and button follow the
 * cash through ShowPrice. A successful purchase leads either to the country's map or to its first
 * location.
 */
#include "game/UI/Popup/Places/PopupCountryDetails.h"

#include <algorithm>

#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Economy/Purchases/CashAtHand.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Setting/CountryIds.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Components/Text/PriceColor.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Managers/ManagerPortrait.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupCountryDetails> RegisteredPopupCountryDetails;

using Language::Lookup;

constexpr std::string_view CountryMap = "SingleCountryMapPopup";

}  // namespace

void PopupCountryDetails::ShowCountryUnlockPopup(const Engine::Ptr<CountrySetting>& country) {
  // Nothing opens for a country without locations, or when the settings don't know its first one.
  if (!country || country->Locations.empty() ||
      !GameSettingsManager::FindLocation(country->Locations.front()))
    return;
  // Set before the texts and pictures, because DescriptionText, FirstPlace and ShowVisual take the
  // country from here.
  _popupCountrySetting = country;
  // Without a record, a country counts no managers.
  gameState()->FindOrCreateCountryState(country->Id);
  _countryTitle->SetText(Strings::Format(Lookup("unlock-strain-name", "Unlock {0}"), {country->Name}));
  _description->SetText(DescriptionText());
  if (const auto flag = AssetManager::FindSprite(country->FlagIconName)) _countryFlag->SetSprite(flag);
  _landmark->SetSprite(FirstPlace().LandmarkIcon());
  const auto payer = GameSettingsManager::FindCountry(country->UnlockCostCountryCurrency);
  // The icons show the currency of the country that pays, not of the one on sale. An unknown payer
  // leaves them without a sprite.
  for (const auto& icon : _moneyIcons) icon->SetSprite(payer ? payer->CashIconSprite() : nullptr);
  ShowVisual();
  Show();
}

void PopupCountryDetails::Open(const ScreenRequest& request) {
  ShowCountryUnlockPopup(GameSettingsManager::FindCountry(request.Key));
}

double PopupCountryDetails::Balance() const {
  const auto payer = gameState()->FindCountryState(_popupCountrySetting->UnlockCostCountryCurrency);
  // A paying country that has no state yet counts as having nothing.
  return payer ? CashAtHand::In(*payer) : 0;
}

bool PopupCountryDetails::CanAffordCountry() const {
  return PlaceOffers::IsWithinReach(*_popupCountrySetting);
}

void PopupCountryDetails::PopupCountryPurchase() {
  const CountrySetting& country = *_popupCountrySetting;
  // Asked again at the press, whatever state ShowPrice last gave the button.
  if (!CanAffordCountry()) return;
  CashAtHand::Gather(*gameState()->FindCountryState(country.UnlockCostCountryCurrency), country.UnlockCost());
  // The message, the change of screen and the analytics follow a successful unlock alone.
  if (CountryManager::Instance()->UnlockCountry(country.Id) != ECountryUnlockResult::SUCCESS) return;
  Say("unlocked-exclamation", "{0} Unlocked!", {country.Name});
  // Where power is needed for the first location, too, nothing is open yet.
  const bool hasOpenPlace = gameState()->FindLocationState(country.Locations.front())->IsUnlocked;
  // With the map already up, or the first location still locked, the player is taken to the new
  // country's map, where "unlocked" asks for the opening of its first town. Otherwise he travels
  // straight to that location.
  if (Screens::IsVisible(CountryMap) || !hasOpenPlace) {
    Hide();
    Screens::Show(CountryMap, {.Key = country.Id, .Source = "unlocked"});
  } else {
    TravelManager::Instance()->TravelTo(country.Locations.front(), true);
  }
  // The English name keeps the event the same in whatever language the game is played: "Canada"
  // gives "canada_unlock".
  AnalyticsManager::Send(Strings::ToLower(country.Name.English) + "_unlock", {});
}

void PopupCountryDetails::OnBeforeShow() {
  // Tied to changes of cash, so the button can become usable, or stop being so, while the popup is
  // open.
  KeepFresh([this] { ShowPrice(); }, {GameEvents::OnCashChanged});
}

void PopupCountryDetails::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("CountryUnlockCost", _countryUnlockCost);
  f("CountryTitle", _countryTitle);
  f("Description", _description);
  f("UnlockCountryButton", _unlockCountryButton);
  f("CountryFlag", _countryFlag);
  f("MoneyIcon", _moneyIcons);
  f("BalanceLabel", _balanceLabel);
  f("Landmark", _landmark);
  f("Managers", _managers);
  f("StrainPots", _strainPots);
  f("StrainPlants", _strainPlants);
  f("CountryVisuals", _countryVisuals);
  f("Purchase", &PopupCountryDetails::PopupCountryPurchase);
}

const LocationGameSettings& PopupCountryDetails::FirstPlace() const {
  // Reads without checking, and relies on ShowCountryUnlockPopup having turned away countries
  // whose first location is missing.
  return *GameSettingsManager::FindLocation(_popupCountrySetting->Locations.front());
}

std::string PopupCountryDetails::DescriptionText() const {
  const CountrySetting& country = *_popupCountrySetting;
  // Starts a new line for its bullet, so the first bullet below has to bring its own dash. With
  // the default text, four locations give "- 4 new Towns".
  const auto count = [](const std::string& format, int number) {
    return "\n- " + Strings::Format(format, {std::to_string(number)});
  };
  // Canada's first bullet speaks of legendary strains. Other countries name the Tokins that a
  // milestone brings in their first location.
  const std::string first =
      country.Id == CountryIds::Canada
          ? Lookup("legendary-strains", "<color=#FF9C18FF>Legendary</color> Strains!")
          : Strings::Format(Lookup("country-tokins-per-milestone", "{0} Tokins per Milestone"),
                            {std::to_string(FirstPlace().TokinsPerMilestone)});
  return "- " + first +
         count(Lookup("country-new-cities", "{0} new Towns"), static_cast<int>(country.Locations.size())) +
         count(Lookup("country-new-managers", "{0} new Managers"), country.ManagerCount()) +
         count(Lookup("country-new-strains", "{0} new Strains"), country.StrainCount());
}

void PopupCountryDetails::ShowVisual() {
  const auto visual = std::ranges::find(_countryVisuals, _popupCountrySetting->Id, &CountryVisual::CountryId);
  if (visual == _countryVisuals.end()) return;
  // A pot and the plant at the same index show one strain, so _strainPlants needs at least as many
  // entries as _strainPots. With three pots and two strain ids, index 2 has no strain and both its
  // pictures are hidden. The same happens for an id that the settings don't know.
  for (std::size_t index = 0; index < _strainPots.size(); index++) {
    const auto strain = index < visual->StrainIds.size()
                            ? GameSettingsManager::FindStrain(visual->StrainIds[index])
                            : nullptr;
    _strainPots[index]->Object().SetActive(!!strain);
    _strainPlants[index]->Object().SetActive(!!strain);
    if (!strain) continue;
    _strainPots[index]->SetSprite(strain->PotSprite());
    _strainPlants[index]->SetSprite(strain->PlantImageSprite());
  }
  // Stops at the end of the shorter list, so neither is read past its end.
  for (std::size_t index = 0; index < std::min(_managers.size(), visual->ManagerIds.size()); index++) {
    if (const auto manager = GameSettingsManager::FindManager(visual->ManagerIds[index]))
      _managers[index]->Show(*manager);
  }
}

void PopupCountryDetails::ShowPrice() {
  // One answer decides both the colour of the price and the state of the button, so the two agree.
  const bool canAfford = CanAffordCountry();
  _balanceLabel->SetText(EngineExtensions::Readable(Balance()));
  _countryUnlockCost->SetText(Strings::Trim(EngineExtensions::Readable(_popupCountrySetting->UnlockCost())));
  _countryUnlockCost->SetColor(PriceColor(canAfford));
  _unlockCountryButton->SetInteractable(canAfford);
}

}  // namespace Tovra
