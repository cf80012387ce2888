/*
 * Presents one location with its multipliers, strains and price, and turns a press of its button
 * into one of three actions. ShowFor looks the location up and stores it with its state and the
 * power level it lacks. Refresh, tied to changes of cash, writes balance, price and action text
 * from these. PopupPurchase reads them too, and leads to the power station, to renovation or to
 * buying the location, after which Enter returns to the map or travels there. ShowFor must
 * therefore come first.
 */
#include "game/UI/Popup/Places/PopupMapDetails.h"

#include <algorithm>

#include "engine/Core/NumberText.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/Purchases/CashAtHand.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Components/Pictures/LocationSprites.h"
#include "game/UI/Components/Text/PriceColor.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Places/StrainCardRow.h"
#include "game/UI/Popup/Places/TownPurchase.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupMapDetails> RegisteredPopupMapDetails;

using Language::Lookup;

constexpr std::string_view CountryMap = "SingleCountryMapPopup";
// Strains beyond this number go to the second row.
constexpr std::ptrdiff_t StrainsInFirstRow = 3;
constexpr float FewStrainsScale = 1.5f;
constexpr float ManyStrainsScale = 0.92f;

// Canada's first location, where the tutorial of countries waits.
constexpr int CountryTutorialLocationId = 6;

// Puts the factor on a second line in green: "Grow Multiplier" and "2" give "2x" below the name.
std::string Multiplier(const std::string& name, const std::string& factor) {
  return name + "\n<color=#2f9349>" + factor + "x</color>";
}

}  // namespace

void PopupMapDetails::ShowFor(std::string_view locationId, bool showUnlockButton) {
  // While the country tutorial is unfinished and its location is the highest one visited, the
  // popup stays shut, whichever location is asked for.
  if (!TutorialGates::HasCompleted(gameState()->Guidance->HasCompletedCountryUnlockTutorial) &&
      gameState()->GetHighestVisitedLocationId() == CountryTutorialLocationId)
    return;
  _location = GameSettingsManager::FindLocation(locationId);
  if (!_location) return;
  // Created when missing, because the profit line below and Refresh read the state of locations
  // still locked, too.
  _tileLocationState = gameState()->FindOrCreateLocationState(locationId);

  _locationTitle->SetText(std::string(_location->Name));
  _locationIconImage->SetSprite(AssetManager::FindSprite(_location->IconName));
  const PowerStationUnlock* gate = nullptr;
  const bool isDark =
      PowerStationManager::IsLocationBlockedByPowerStation(_location->CountryId, locationId, &gate);
  // Zero means that no power is lacking, and PopupPurchase and Refresh choose their course by it.
  // The gate starts as null, so it is read for a dark location alone.
  _powerNeeded = isDark ? gate->Setting.Level : 0;
  for (const auto& icon : _cashIcons) {
    // A dark location asks for power instead of cash, so a battery stands beside its price.
    icon->SetSprite(isDark ? AssetManager::FindSprite("Icon-Battery")
                           : CurrencySprite::OfCountry(_location->CountryId));
  }
  _multiplierLabel->SetText(Multiplier(Lookup("location-grow-multiplier", "Grow Multiplier"),
                                       Engine::FloatText(_location->GrowMultiplier)));
  _profitLabel->SetText(Multiplier(Lookup("location-profit-multiplier", "Profit Multiplier"),
                                   Engine::ShortestText(_tileLocationState->PrestigeProfitMultiplier())));
  const auto strains = GameSettingsManager::FindStrainsByLocation(locationId);
  // Capped at the number of strains, so the split can't pass the end. Five strains make rows of
  // three and two; with two, the second row is empty and gets hidden.
  const auto second = strains.begin() + std::min(StrainsInFirstRow, std::ssize(strains));
  _strainsRow1->Show({strains.begin(), second});
  _strainsRow2->Show({second, strains.end()});
  _strainsRow2->Object().SetActive(second != strains.end());
  // Fewer than three strains are drawn at 1.5, exactly three at 1, and four or more at 0.92, with
  // both rows alike.
  const float scale = std::ssize(strains) < StrainsInFirstRow ? FewStrainsScale
                      : second != strains.end()               ? ManyStrainsScale
                                                              : 1;
  for (const auto& row : {_strainsRow1, _strainsRow2}) row->transform().SetScale({scale, scale});
  _balanceIcon->SetSprite(CurrencySprite::OfCountry(_location->CountryId));
  // Wherever there is something to press.
  const bool hasButton = showUnlockButton || isDark ||
                         GrowLocationManager::Instance()->IsLocationNextToUnlockInItsCountry(locationId);
  // Exactly one of the two shows: the button, or the plain price.
  _unlockButton->SetActive(hasButton);
  _pricePlate->SetActive(!hasButton);
  Show();
}

void PopupMapDetails::PopupPurchase() {
  const std::string id = _location->LocationId;
  // Power is asked about first, so a dark location leads to the power station of its country,
  // however much cash there is.
  if (_powerNeeded > 0) {
    Hide();
    Screens::Show("PowerStationPopup", {.Key = _location->CountryId, .Source = id});
    return;
  }
  if (_tileLocationState->IsUnlocked) {
    Hide();
    Screens::Show("PopupPrestige", {.Key = id});
    return;
  }
  // Enter goes along as a callback, so hiding the popup and travelling are left to the purchase.
  TownPurchase::Buy(Showing(), id, [this] { Enter(); });
}

void PopupMapDetails::Enter() {
  const std::string id = _location->LocationId;
  Hide();
  // With the map open the player stays on it, and the map learns from Text which location was
  // unlocked. Sound, message and travel belong to the other case.
  if (Screens::IsVisible(CountryMap)) {
    Screens::Show(CountryMap, {.Key = _location->CountryId, .Source = "location-unlocked", .Text = id});
    return;
  }
  SoundManager::Play("Store-Collect-Reward");
  Say("location-unlocked", "Unlocked {0}!", {_location->Name});
  TravelManager::Instance()->TravelTo(id, true);
}

void PopupMapDetails::OnBeforeShow() {
  // ShowFor doesn't set the balance, price and action texts; they come from Refresh.
  KeepFresh([this] { Refresh(); }, {GameEvents::OnCashChanged});
}

void PopupMapDetails::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("LocationTitle", _locationTitle);
  f("LocationCostLabels", _locationCostLabels);
  f("MultiplierLabel", _multiplierLabel);
  f("ProfitLabel", _profitLabel);
  f("ActionLabels", _actionLabels);
  f("LocationIconImage", _locationIconImage);
  f("CashIcons", _cashIcons);
  f("BalanceIcon", _balanceIcon);
  f("BalanceLabel", _balanceLabel);
  f("LockedIcon", _lockedIcon);
  f("UnlockButton", _unlockButton);
  f("PricePlate", _pricePlate);
  f("StrainsRow1", _strainsRow1);
  f("StrainsRow2", _strainsRow2);
  f("Purchase", &PopupMapDetails::PopupPurchase);
}

void PopupMapDetails::Refresh() {
  const bool isUnlocked = _tileLocationState->IsUnlocked;
  const CountryState& country = *_tileLocationState->countryState();
  // For a locked location this is the amount its price is compared with below, so the balance
  // shown and the colour of the price agree.
  const double cash = isUnlocked ? country.Cash() : CashAtHand::In(country);
  _balanceLabel->SetText(EngineExtensions::Readable(cash, 1));
  // Comes after the balance, which a dark location shows as well, and replaces the rest.
  if (_powerNeeded > 0) return ShowPowerNeeded();
  const auto& next = _tileLocationState->NextPrestige();
  // Without a next prestige the cost is 0, but the price then reads "Max" instead.
  const double cost = isUnlocked ? (next ? next->Cost() : 0) : _location->UnlockCost();
  const std::string price = isUnlocked && !next ? Lookup("max", "Max") : EngineExtensions::Readable(cost);
  // An unlocked location is not marked as too dear here, whatever its next prestige costs. For a
  // locked one priced at 1000, cash of 800 is too little and 1000 is enough.
  const bool canAfford = isUnlocked || cash >= _location->UnlockCost();
  _lockedIcon->SetActive(!isUnlocked);
  for (const auto& label : _actionLabels)
    label->SetText(isUnlocked ? Lookup("reno", "Renovate") : Lookup("unlock", "Unlock"));
  for (const auto& label : _locationCostLabels) {
    label->SetText(Strings::Trim(price));
    label->SetColor(PriceColor(canAfford));
  }
}

void PopupMapDetails::ShowPowerNeeded() {
  _lockedIcon->SetActive(true);
  for (const auto& label : _actionLabels) label->SetText(Lookup("location-power-station", "Power station"));
  for (const auto& label : _locationCostLabels) {
    label->SetText(std::to_string(_powerNeeded));
    // The number is a power level and is not compared with cash, so it takes the colour of an
    // affordable price.
    label->SetColor(PriceColor(true));
  }
}

}  // namespace Tovra
