/*
 * Runs the floor sign for a location's next room: buying it, waiting while it is built, finishing
 * it, or being held up by power or a renovation. Refresh works out the state once, remembers it,
 * and fills the part of the sign that belongs to it. Step redraws when a followed event has fired,
 * or when cash or time has led to another state than the remembered one. While a room is being
 * built, Step also moves the countdown without a full redraw.
 */
#include "game/Gameplay/GrowRoom/Controls/GrowRoomExpandUI.h"

#include <cmath>

#include "engine/Drawing/ViewCulling.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/GameEvents.h"
#include "game/Economy/Purchases/PlaceOffers.h"
#include "game/Gameplay/GrowRoom/Controls/FloorControl.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Managers/Store/GemsButtonsTestGroupChecker.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/PowerStationMilestones.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/Countdowns.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Widgets/VideoReward.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GrowRoomExpandUI> RegisteredGrowRoomExpandUI;

using Language::Lookup;

// Null until there is a game state with a current location; the callers test for this before using
// it.
const GrowLocationState* Here() {
  return BaseComponent::gameState() ? BaseComponent::gameState()->CurrentLocationState().Get() : nullptr;
}

std::string TimeText(double seconds, int parts) {
  return Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(seconds), parts);
}

// The first room needs no expansion and the one meant here is the next, hence the 2: with no
// expansions yet and 8 rooms possible it reads 2/8.
std::string RoomOfAll(const GrowLocationState& location) {
  return std::to_string(location.ExpansionsAdded + 2) + '/' + std::to_string(location.GetMaxAvailableRooms());
}

}  // namespace

ExpandUIState GrowRoomExpandUI::CalculateUIState() {
  return Here() ? RoomExpansion::StateOf(*Here()) : ExpandUIState::None;
}

bool GrowRoomExpandUI::CanRenovate() { return Here() && PlaceOffers::CanRenovate(*Here()); }

// True in the tutorial's location until as many plots are assigned there as the current room
// holds, or while that room's setting is missing. With 3 of 4 plots assigned the sign is still
// hidden.
bool GrowRoomExpandUI::IsTutorialUnfinished() {
  const auto& room = GameSettingsManager::CurrentPlotGroupSetting();
  return Here() && Here()->LocationId == TutorialLocationId &&
         (!room || Here()->AssignedPlotCount() < room->PlotCount);
}

void GrowRoomExpandUI::Refresh() {
  using enum ExpandUIState;
  // Both results are kept because Step compares them with fresh ones to tell whether a redraw is
  // due.
  _shownState = CalculateUIState();
  _showsAffordableRenovation = CanRenovate();
  const bool isShown = _shownState != None && _shownState != Maxed && !IsTutorialUnfinished();
  _root->SetActive(isShown);
  if (!isShown) return;

  // Here() cannot be null at this point: without a location the state is None, and the method has
  // returned.
  const GrowLocationState& location = *Here();
  _batteryRoot->SetActive(_shownState != BlockedByPowerStation && location.LocationId != TutorialLocationId &&
                          PowerStationManager::DoesCurrentLocationRequireBattery(location.CountryId()));
  if (_shownState == ExpansionReady) {
    _stateToggle->Show("Ready");
    _expandTitle->SetText(Strings::Format(Lookup("expansion-finished", "Room {0} Finished!"),
                                          {std::to_string(location.ExpansionsAdded + 2)}));
  } else if (_shownState == ExpansionStarted) {
    _stateToggle->Show("Wait");
    _expandTitle->SetText(
        Strings::Format(Lookup("expansion-building", "Building Room {0}"), {RoomOfAll(location)}));
    // Forgets the second last shown, so that the timer part is written in full even if the second
    // has not changed. This is how a started video or a new VIP status reaches the buttons there.
    _shownSeconds = -1;
    RefreshExpandTimer(location);
  } else if (_shownState == BlockedByPowerStation) {
    _stateToggle->Show("PowerStationLocked");
    _expandTitle->SetText(Lookup("expansion-increase-power", "Need Power! "));
    // Relies on the state just tested: being blocked by the power station means that there is an
    // unlock to name.
    _powerStationLevelRequiredLabel->SetText(
        std::to_string(RoomExpansion::BlockingUnlock(location)->Setting.Level));
  } else if (_shownState == RenoBlocked) {
    ShowRenovation(location);
  } else {
    // Takes all remaining states, affordable or not; ShowPurchase tells the two apart.
    ShowPurchase(location);
  }
}

void GrowRoomExpandUI::Started() {
  using namespace GameEvents;
  _culling = Engine::FindAbove<Engine::ViewCulling>(Object());
  OfferVideo();
  // Each of these leads to a redraw in the next Step in view. The last entry is a condition
  // instead of an event, and catches the video's start and end.
  _changes.Follow({OnGameConfigReloaded, OnLocationChanged, OnGrowRoomExpanded, OnPrestige, OnPlotAssigned,
                   OnSkillLevelUp, OnStrainUpgraded, OnManagerUpgraded, OnPowerStationLevelUp,
                   OnVIPSubscriptionChanged, [this] { return _video->IsPlaying(); }});
  // Kept apart from the changes above, because cash alone calls for a comparison and not for a
  // redraw.
  _cash.Follow({OnCashChanged});
  Refresh();
}

void GrowRoomExpandUI::Step() {
  if ((_culling && !_culling->IsInView()) || !Here()) return;
  // A build that has started can finish by the clock alone, with no event to announce it, so it is
  // compared in each step.
  const bool mayDiffer = _cash.HasChanged() || RoomExpansion::HasStarted(*Here());
  // Cash that rises without crossing a price changes neither value, and so costs no redraw.
  if (mayDiffer && (CalculateUIState() != _shownState || CanRenovate() != _showsAffordableRenovation))
    InvalidateDisplay();
  if (_changes.HasChanged()) return Refresh();
  // Reached only without a redraw, which would have brought the timer up to date itself.
  if (_shownState == ExpandUIState::ExpansionStarted) RefreshExpandTimer(*Here());
}

void GrowRoomExpandUI::Fields(Engine::FieldList& f) {
  f("Root", _root);
  f("StateToggle", _stateToggle);
  f("PresetExpandedAnimation", _presetExpandedAnimation);
  f("BatteryRoot", _batteryRoot);
  f("CanAffordExpansionRoot", _canAffordExpansionRoot);
  f("CannotAffordExpansionRoot", _cannotAffordExpansionRoot);
  f("GemSkipButton", _gemSkipButton);
  f("VIPButton", _vipButton);
  f("AdViewToggle", _adViewToggle);
  f("Video", _video);
  f("RenoButtonToggle", _renoButtonToggle);
  f("PurchaseTypeToggle", _purchaseTypeToggle);
  f("ReqItemAffordToggle", _reqItemAffordToggle);
  f("ExpandTitle", _expandTitle);
  f("TimeLeftLabel", _timeLeftLabel);
  f("GemCostLabel", _gemCostLabel);
  f("CoinCostLabel", _coinCostLabel);
  f("TimeCostLabel", _timeCostLabel);
  f("AdViewTimeLabel", _adViewTimeLabel);
  f("FreeAdViewTimeLabel", _freeAdViewTimeLabel);
  f("RenoCost", _renoCost);
  f("RenoDescription", _renoDescription);
  f("ReqBtnText", _reqBtnText);
  f("PowerStationLevelRequiredLabel", _powerStationLevelRequiredLabel);
  f("ConfirmationIcon", _confirmationIcon);
  f("ReqIcon", _reqIcon);
  f("BuildProgress", _buildProgress);
  f("ReadyToExpandActionMarkerTarget", ReadyToExpandActionMarkerTarget);
  f("ReadyToRenovateActionMarkerTarget", ReadyToRenovateActionMarkerTarget);
  f("CanAffordExpansionActionMarkerTarget", CanAffordExpansionActionMarkerTarget);
  f("OnPurchaseClicked", &GrowRoomExpandUI::OnPurchaseClicked);
  f("OnFinishExpansionClick", &GrowRoomExpandUI::OnFinishExpansionClick);
  f("OnSkipWaitClick", &GrowRoomExpandUI::OnSkipWaitClick);
  f("OnVideoClick", &GrowRoomExpandUI::OnVideoClick);
  f("OnVIPClick", &GrowRoomExpandUI::OnVIPClick);
  f("OnPowerLevelClicked", &GrowRoomExpandUI::OnPowerLevelClicked);
  f("OnRenovationClicked", &GrowRoomExpandUI::OnRenovationClicked);
}

void GrowRoomExpandUI::ShowPurchase(const GrowLocationState& location) {
  const bool isAffordable = _shownState == ExpandUIState::PurchaseCanAfford;
  _stateToggle->Show("Purchase");
  _expandTitle->SetText(Strings::Format(Lookup("expansion", "Expansion {0}"), {RoomOfAll(location)}));
  _coinCostLabel->SetText(FloorControl::PriceText(RoomExpansion::Price(location)));
  // Rounded up, so that a build of 59.2 seconds is announced as 60.
  _timeCostLabel->SetText(TimeText(std::ceil(RoomExpansion::BuildSeconds(location)), 2));
  _canAffordExpansionRoot->SetActive(isAffordable);
  _cannotAffordExpansionRoot->SetActive(!isAffordable);
  // An empty item id means that the room costs only cash.
  const bool needsItem = !location.NextPlotGroupSetting()->RequiredItemId.empty();
  _purchaseTypeToggle->Show(needsItem ? "ReqItem" : "Default");
  if (needsItem) ShowRequiredItem(location);
}

void GrowRoomExpandUI::ShowRequiredItem(const GrowLocationState& location) {
  const PlotGroupSetting& room = *location.NextPlotGroupSetting();
  const bool isMet = RoomExpansion::HasRequiredItemAndLevel(location);
  _reqItemAffordToggle->Show(isMet ? "Can-Afford" : "Cannot-Afford");
  _reqIcon->SetSprite(room.RequiredItemSprite());
  // The type of requirement picks the wording and isMet the ending. Whatever is not a manager is
  // worded as a strain.
  const std::string text = room.RequirementType() == PlotGroupSetting::RequiredItemType::Manager
                               ? isMet ? Lookup("event-reqItem-mgrUnlocked", "MGR LVL {0} Unlocked!")
                                       : Lookup("event-reqItem-mgrLocked", "MGR LVL {0} Required!")
                           : isMet ? Lookup("event-reqItem-strainUnlocked", "Strain LVL {0} Unlocked!")
                                   : Lookup("event-reqItem-strainLocked", "Strain LVL {0} Required!");
  _reqBtnText->SetText(Strings::Format(text, {std::to_string(room.RequiredItemLevel)}));
}

void GrowRoomExpandUI::ShowRenovation(const GrowLocationState& location) {
  // Dereferenced unchecked: this may be called only in a state where a next renovation exists.
  const LocationPrestigeSetting& renovation = *location.NextPrestige();
  _stateToggle->Show("Renovate");
  _expandTitle->SetText(Lookup("reno", "Renovate"));
  _renoCost->SetText(FloorControl::PriceText(renovation.Cost()));
  _renoButtonToggle->Show(_showsAffordableRenovation ? "CanAfford" : "CanNotAfford");
  // The order matters: being able to renovate outranks the hint about more space, and the profit
  // is named only when no further room is left and this is not the tutorial's location.
  if (_showsAffordableRenovation) {
    _renoDescription->SetText(Lookup("reno-available", "Renovation Available!"));
  } else if (location.NextPlotGroupSetting() || location.LocationId == TutorialLocationId) {
    // The first location's renovation multiplies nothing: it leads to a larger place.
    _renoDescription->SetText(Lookup("reno-expand", "Renovate to Expand!"));
  } else {
    _renoDescription->SetText(
        Strings::Format(Lookup("reno-profit", "Renovate for {0}x Profit in all"),
                        {NumberFormat::LetterSuffix(renovation.Multiplier(), 0, false)}));
  }
}

void GrowRoomExpandUI::RefreshExpandTimer(const GrowLocationState& location) {
  // Rounded up, so that the last fraction of a second still reads as 1 and not as 0.
  const double seconds = std::ceil(RoomExpansion::SecondsLeft(location));
  // Stores the new second and compares it with the old in one go. Step calls this every frame, yet
  // the texts below are written only when the whole second changes.
  if (std::exchange(_shownSeconds, seconds) == seconds) return;
  _timeLeftLabel->SetText(TimeText(seconds, 4));
  const double whole = RoomExpansion::BuildSeconds(location);
  // With 90 of 360 seconds left the bar stands at 0.75. A build time of 0 would divide by zero,
  // and counts as complete.
  _buildProgress->SetFillAmount(whole > 0 ? static_cast<float>(1 - seconds / whole) : 1);

  const double cut = RoomExpansion::AdCutSeconds(location);
  // An ad that cuts 1800 seconds is offered as that gain while 2400 are left; at 1800 or fewer it
  // ends the wait, so the text says that instead.
  const std::string gain = seconds > cut ? '-' + TimeText(std::round(cut), 2)
                                         : Lookup("expansion-ad-time-decrease", "Finish Room");
  _adViewTimeLabel->SetText(gain);
  _freeAdViewTimeLabel->SetText(gain);
  // Players without ads get this button and never the ad toggle below, which demands the opposite.
  _vipButton->SetActive(VIPManager::AdsFree());
  // A playing video keeps its toggle visible as "Loading" even when the time left falls below the
  // limit meanwhile.
  const bool isWorthSkipping = _video->IsPlaying() || seconds > Countdowns::LeastSecondsToSkip;
  _adViewToggle->Object().SetActive(isWorthSkipping && !VIPManager::AdsFree());
  _adViewToggle->Show(_video->IsPlaying() ? "Loading" : "Watch");

  // Hidden during a video, so that gems are not spent on a wait that the video is about to
  // shorten. The next room's setting can also rule gems out.
  _gemSkipButton->SetActive(isWorthSkipping && !_video->IsPlaying() &&
                            !location.NextPlotGroupSetting()->HideGems &&
                            GemsButtonsTestGroupChecker::ShouldShowGemButton());
  _gemCostLabel->SetText(std::to_string(RoomExpansion::GemCost(location)));
}

}  // namespace Tovra
