/*
 * Fills two panels of the map screen: the figures of the country shown, and the price of the
 * country that comes next. MapCountryInfo remembers the id given to Show, and its refreshes and
 * buttons work from that id, so Show must come before them. NextCountryWidget keeps no id and asks
 * CountryManager anew at each refresh and tap. Both hand taps on to other popups by name, with the
 * country as the key.
 */
#include "game/UI/Popup/Map/MapCountryInfo.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Economy/Purchases/CashAtHand.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Managers/Store/OfferPace.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Language.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Components/Pictures/LocationSprites.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<MapCountryInfo> RegisteredMapCountryInfo;
const Engine::ComponentRegistration<NextCountryWidget> RegisteredNextCountryWidget;

}  // namespace

// An unknown id changes nothing, so the panel keeps the country it had before.
void MapCountryInfo::Show(const std::string& countryId) {
  const auto setting = CountryManager::Instance()->FindCountrySetting(countryId);
  if (!setting) return;
  Object().SetActive(true);
  // Must be set before the two refreshes below, which read it.
  _countryId = countryId;
  _countryFlag->SetSprite(AssetManager::FindSprite(setting->FlagIconName));
  _countryNameLabel->SetText(std::string(setting->Name));
  for (const auto& icon : _cashIcons) icon->SetSprite(CurrencySprite::OfCountry(countryId));
  RefreshCash();
  RefreshIncome();
}

void MapCountryInfo::RefreshCash() {
  // A country without a state yet counts as having no cash.
  const auto country = CountryManager::Instance()->FindCountryState(_countryId);
  _countryCashLabel->SetText(NumberFormat::LetterSuffix(country ? country->Cash() : 0, 1));
}

// Picks between two sums. With enough waiting, the label shows what can be collected and the
// collect button is on; below that it shows the raw uncollected cash beside the disabled look.
void MapCountryInfo::RefreshIncome() {
  const CountryManager& countries = *CountryManager::Instance();
  const bool isWorthATap = countries.HasEnoughUncollectedCash(_countryId);
  const double waiting = isWorthATap ? countries.CalculateCashToCollect(_countryId)
                                     : countries.CalculateUncollectedCashInCountry(_countryId);
  // Both looks carry their own amount label, so all of them get the text, whichever is visible.
  for (const auto& label : _collectAmountLabels) label->SetText(NumberFormat::LetterSuffix(waiting, 1));
  _collectAvailable->SetActive(isWorthATap);
  _collectUnavailable->SetActive(!isWorthATap);
  // The unit is set at three quarters of the number's size, as in 1.5K/s with a smaller "/s" tail.
  _profitPerSecondLabel->SetText(
      NumberFormat::LetterSuffix(countries.CalculateCountryGenerationPerSecond(_countryId), 1) +
      "/<size=75%>" + Language::Lookup("second-abbreviation", "s") + "</size>");
  _boostActive->SetActive(countries.IsAnyLocationInCountryWithAdBoost(_countryId));
  _boostOffer->SetActive(OfferPace::MayOffer());
}

void MapCountryInfo::Fields(Engine::FieldList& f) {
  f("countryFlag", _countryFlag);
  f("cashIcons", _cashIcons);
  f("countryNameLabel", _countryNameLabel);
  f("countryCashLabel", _countryCashLabel);
  f("profitPerSecondLabel", _profitPerSecondLabel);
  // The field name is singular but binds a list.
  f("collectAmountLabel", _collectAmountLabels);
  f("collectAvailable", _collectAvailable);
  f("collectUnavailable", _collectUnavailable);
  f("boostActive", _boostActive);
  f("boostOffer", _boostOffer);
  f("CollectClicked", &MapCountryInfo::CollectClicked);
  f("BoostClicked", &MapCountryInfo::BoostClicked);
}

void MapCountryInfo::CollectClicked() { Screens::Show("PopupIdleIncome", {.Key = _countryId}); }

void MapCountryInfo::BoostClicked() { Screens::Show("PopupAdBoost", {.Key = _countryId, .Source = "map"}); }

void NextCountryWidget::RefreshFor(const std::string& shownCountryId) {
  CountryManager& countries = *CountryManager::Instance();
  // The last unlocked country is looked up only when a next one is due, as the right side is
  // skipped otherwise.
  const bool isDue =
      countries.IsNextCountryDue() && countries.FindLastUnlockedCountry()->CountryId == shownCountryId;
  _root->SetActive(isDue);
  if (!isDue) return;
  const auto next = countries.FindNextCountryToUnlock();
  // The price is in the currency of the country the setting names, so the cash is read there and
  // not from the map on show. The state is created if that country has none.
  const double cash = CashAtHand::In(*countries.FindOrCreateCountryState(next->UnlockCostCountryCurrency));
  const bool isAffordable = cash >= next->UnlockCost();
  _countryFlag->SetSprite(AssetManager::FindSprite(next->FlagIconName));
  _cashIcon->SetSprite(CurrencySprite::OfCountry(next->UnlockCostCountryCurrency));
  _cashAmountLabel->SetText(NumberFormat::LetterSuffix(next->UnlockCost(), 1));
  _unlocked->SetActive(isAffordable);
  _locked->SetActive(!isAffordable);
  // With 250 of 1000 the bar is a quarter full. A price of zero counts as full, which also avoids
  // a division by zero. Cash above the price gives more than 1.
  _progress->SetFillAmount(next->UnlockCost() > 0 ? static_cast<float>(cash / next->UnlockCost()) : 1);
}

void NextCountryWidget::Fields(Engine::FieldList& f) {
  f("Root", _root);
  f("Locked", _locked);
  f("Unlocked", _unlocked);
  f("countryFlag", _countryFlag);
  f("progress", _progress);
  f("cashIcon", _cashIcon);
  f("cashAmountLabel", _cashAmountLabel);
  f("Clicked", &NextCountryWidget::Clicked);
}

// Looks the country up again, so the tap follows the state of the moment and does nothing when
// none is left.
void NextCountryWidget::Clicked() {
  if (const auto next = CountryManager::Instance()->FindNextCountryToUnlock())
    Screens::Show("PopupCountryDetails", {.Key = next->Id});
}

}  // namespace Tovra
