/*
 * Presents the next renovation of one location, with its price, its gains and the button that fits
 * the moment. ShowPrestigePopup picks the location and has to set it before the other methods run,
 * as they read it. OnBeforeShow fills the texts and rows, while the action area is also redrawn on
 * changes of cash or power station level. The tutorial location is a special case: its renovation
 * leads to the first location, so the landmark, the stars and the next room count come from
 * Destination. After the last renovation a finished view takes the place of the offer.
 */
#include "game/UI/Popup/Renovation/PopupPrestige.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/PowerStationEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Gameplay/Way.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/State/Destination.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Popup/Renovation/Renovating.h"
#include "game/UI/Popup/Renovation/RenovationStars.h"
#include "game/UI/Widgets/ChangeRow.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupPrestige> RegisteredPopupPrestige;

using Language::Lookup;

// A missing renovation counts as a multiplier of 1 and reads x1.
std::string MultiplierText(const Engine::Ptr<LocationPrestigeSetting>& renovation) {
  return 'x' + EngineExtensions::ReadableWithDecimals(renovation ? renovation->Multiplier() : 1);
}

}  // namespace

void PopupPrestige::ShowPrestigePopup(std::string_view locationId) {
  if (!TutorialGates::HasCompletedTutorial()) return;
  const auto location = GrowLocationManager::Instance()->FindGrowLocationState(locationId);
  // An unknown id or one without settings opens nothing and leaves the previous target in place,
  // since the methods below dereference both.
  if (!location || !location->LocationSetting()) return;
  _targetLocationState = location;
  Show();
}

void PopupPrestige::OnPrestigeButtonClicked() {
  // The tutorial's layout stays behind in any case.
  if (!VIPManager::IsVipUser() || IsTutorial()) return DoLocationPrestige();
  Screens::Show("PopupPrestigeOptions", {.Key = _targetLocationState->LocationId});
}

void PopupPrestige::DoLocationPrestige() {
  Renovating::StartFresh(Showing(), _targetLocationState->LocationId);
}

void PopupPrestige::TravelToLocation() {
  const std::string& id = _targetLocationState->LocationId;
  // The trip carries this popup's name and the id as Key, which is what Open needs to show the
  // same location again.
  Way::Follow({.Place = id, .Screen = "PopupPrestige", .Key = id}, "renovation");
}

void PopupPrestige::LinkToPowerStation() {
  // Key is the country here, unlike in the requests for the options and the info, which take the
  // location.
  Screens::Show("PopupNotEnoughBatteries", {.Key = _targetLocationState->CountryId(), .Source = "prestige"});
}

void PopupPrestige::OnInfoButtonClicked() {
  Screens::Show("PopupPrestigeInfo", {.Key = _targetLocationState->LocationId});
}

void PopupPrestige::ShowVIPOffer() { Screens::Show("PopupVIPOffer", {.Source = "prestige"}); }

void PopupPrestige::OnBeforeShow() {
  ShowLocation();
  ShowImprovements();
  // Of the three parts, the action area is the one that shows cash and the power station's level,
  // so the others need not be built again on these events.
  KeepFresh([this] { ShowAction(); }, {GameEvents::OnCashChanged, GameEvents::OnPowerStationLevelUp});
}

void PopupPrestige::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("titleLabel", _titleLabel);
  f("increasePrestigeLabel", _increasePrestigeLabel);
  f("locationIcon", _locationIcon);
  f("tapInfoLabel", _tapInfoLabel);
  f("KeptLabel", _keptLabel);
  f("prestigeCurrencyIcon", _prestigeCurrencyIcon);
  f("prestigeCurrencyAmount", _prestigeCurrencyAmount);
  f("ProfitRow", _profitRow);
  f("RoomRow", _roomRow);
  f("Stars", _stars);
  f("powerStationLevelRequiredValueLabel", _powerStationLevelRequiredValueLabel);
  f("SavedFill", _savedFill);
  f("SavedLabel", _savedLabel);
  f("prestigeButtonTransformToggle", _prestigeButtonTransformToggle);
  f("Renovation", _renovation);
  f("Advice", _advice);
  f("Finished", _finished);
  f("FinishedProfitLabel", _finishedProfitLabel);
  f("FinishedRoomsLabel", _finishedRoomsLabel);
  f("OnPrestigeButtonClicked", &PopupPrestige::OnPrestigeButtonClicked);
  f("TravelToLocation", &PopupPrestige::TravelToLocation);
  f("LinkToPowerStation", &PopupPrestige::LinkToPowerStation);
  f("OnInfoButtonClicked", &PopupPrestige::OnInfoButtonClicked);
  f("ShowVIPOffer", &PopupPrestige::ShowVIPOffer);
}

void PopupPrestige::ShowLocation() {
  const LocationGameSettings& place = *_targetLocationState->LocationSetting();
  const auto text = [&place](const std::string& format) { return Strings::Format(format, {place.Name}); };
  const bool isLast = _targetLocationState->IsMaxPrestigeLevel();
  _titleLabel->SetText(isLast ? std::string(place.Name) : text(Lookup("renovate-location", "Renovate {0}")));
  const auto& next = _targetLocationState->NextPrestige();
  const std::string price(Strings::Trim(next ? EngineExtensions::Readable(next->Cost()) : ""));
  _increasePrestigeLabel->SetText(
      IsTutorial()
          // Nothing is taken.
          ? Strings::Format(
                Lookup("reno-confirm-tutorial",
                       "Show that you have {0}, and a larger place is yours. You keep all your cash."),
                {price})
          : text(Lookup("increase-location-prestige",
                        "Increase {0}'s Prestige to permanently boost its base profits.")));
  _tapInfoLabel->SetText(text(Lookup(
      "renovation-tap-info",
      "{0} will start fresh after renovation, the rest of your cash is kept. Tap info for more details")));
  _keptLabel->SetText(IsTutorial() ? Lookup("renovation-keep-what", "Cash, cards, managers")
                                   : Lookup("renovation-keep-rest", "Cards, managers and leftover cash"));
  for (const auto& icon : _locationIcon) icon->SetSprite(Destination().LocationSetting()->LandmarkIcon());
  // In the tutorial the stars are those of the first location, so the tutorial's own count would
  // not fit. PopupPrestigeCelebration likewise passes -1 for a count of 0.
  for (const auto& stars : _stars)
    stars->Show(Destination(), IsTutorial() ? -1 : _targetLocationState->PrestigeCount);

  const auto country = place.countrySetting();
  for (const auto& icon : _prestigeCurrencyIcon)
    icon->SetSprite(country ? country->CashIconSprite() : nullptr);
  for (const auto& amount : _prestigeCurrencyAmount) amount->SetText(price);

  // One of the two views is on and the other off, so a reopened popup does not keep the view of an
  // earlier location.
  _renovation->SetActive(!isLast);
  _finished->SetActive(isLast);
  _advice->SetActive(!IsTutorial());
}

void PopupPrestige::ShowImprovements() {
  const GrowLocationState& location = *_targetLocationState;
  const std::string profit = MultiplierText(location.CurrentPrestige());
  const int rooms = location.GetMaxAvailableRooms();
  // After the last level only the finished labels are filled, as the rows compare with a next
  // level that no longer exists.
  if (location.IsMaxPrestigeLevel()) {
    _finishedProfitLabel->SetText(profit);
    return _finishedRoomsLabel->SetText(std::to_string(rooms));
  }

  _profitRow->Show(
      {.Now = profit,
       .Next = MultiplierText(location.NextPrestige()),
       .Meaning = Lookup("renovation-profit-info", "Everything you earn here is multiplied by this."),
       .Caption = Lookup("current-profit", "Base Profit:")});
  // Moving out of the tutorial multiplies nothing.
  _profitRow->Object().SetActive(!IsTutorial());

  // The tutorial compares with the rooms of the first location, as the player moves there instead
  // of raising a level here.
  const int nextRooms =
      IsTutorial() ? Destination().GetMaxAvailableRooms() : location.GetNextPrestigeMaxAvailableRooms();
  _roomRow->Show({.Now = std::to_string(rooms),
                  .Next = std::to_string(nextRooms),
                  .Meaning = Lookup("renovation-rooms-info", "How many grow rooms you can build here."),
                  .Caption = Lookup("renovation-room-count", "Rooms:")});
  // A renovation that adds no rooms hides the row: 4 to 6 shows it, 4 to 4 does not.
  _roomRow->Object().SetActive(rooms < nextRooms);
}

void PopupPrestige::ShowAction() {
  const auto& next = _targetLocationState->NextPrestige();
  if (!next) return;
  _powerStationLevelRequiredValueLabel->SetText(RequiredPowerStationLevel());
  _prestigeButtonTransformToggle->Show(ActionName());
  // A price of 0 would mean a division by zero, so the bar and its label are left as they were.
  // The required level and the button are already set by then.
  if (!(next->Cost() > 0)) return;
  const double cash = _targetLocationState->countryState()->Cash();
  // With 250 of 1000 the bar is a quarter full. Cash above the price stops at 1, while the label
  // tells the real sum.
  _savedFill->SetFillAmount(static_cast<float>(std::clamp(cash / next->Cost(), 0.0, 1.0)));
  _savedLabel->SetText(Strings::Format(
      Lookup("renovation-saved", "{0} of {1}"),
      {EngineExtensions::Readable(cash, 1, false), EngineExtensions::Readable(next->Cost(), 1, false)}));
}

// The order of the tests is the order of precedence. A power station that blocks the renovation
// comes first, even when the player is elsewhere, then the trip, and cash matters only on the
// spot. Whatever outlook remains shows the button to renovate.
std::string_view PopupPrestige::ActionName() const {
  using enum EPrestigeGrowLocationResult;
  const std::string& id = _targetLocationState->LocationId;
  const auto outlook = GrowLocationManager::Instance()->CanPrestigeLocation(id);
  if (outlook == BLOCKED_BY_POWER_STATION) return "PowerStation";
  if (id != gameState()->CurrentLocationId) return "Travel";
  return outlook == NOT_ENOUGH_CASH ? "NotEnoughCash" : "Prestige";
}

std::string PopupPrestige::RequiredPowerStationLevel() const {
  const GrowLocationState& location = *_targetLocationState;
  const auto& next = location.NextPrestige();
  const PowerStationUnlock* unlock = nullptr;
  // Without a next renovation the call is skipped, and unlock is read only when a block is
  // reported. Otherwise the level shown is 0.
  const bool isBlocked =
      next && PowerStationManager::IsRenovationBlockedByPowerStation(
                  location.CountryId(), location.LocationId, std::to_string(next->Number), &unlock);
  return std::to_string(isBlocked ? unlock->Setting.Level : 0);
}

bool PopupPrestige::IsTutorial() const { return _targetLocationState->LocationId == TutorialLocationId; }

const GrowLocationState& PopupPrestige::Destination() const {
  return IsTutorial() ? *gameState()->FindOrCreateLocationState(FirstLocationId) : *_targetLocationState;
}

}  // namespace Tovra
