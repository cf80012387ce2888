/*
 * Answers the taps on the station at the end of the grow room: buying the next room, cutting its
 * wait short, opening it and going on to renovation. A tap that ended a scroll or fell into a
 * journey is dropped first. Buying and skipping then work out the state afresh, since the one on
 * the screen may be out of date. Popups hand control back through callbacks, and a purchase
 * retried that way runs through its checks again. The finish button and the paid skip both end in
 * OpenRoom.
 */
#include "engine/Interface/Image.h"
#include "engine/Scene/Copy.h"
#include "game/Ads/AdRewardManager.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/Controls/FloorControl.h"
#include "game/Gameplay/GrowRoom/Controls/GrowRoomExpandUI.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Input/TouchController.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/ConfirmPurchase.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Shortfall.h"
#include "game/UI/Widgets/VideoReward.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

// Called once HasMetRequirements has failed, and finds out which half of it to name. In an event
// the required item and its level come first, and the renovation is blamed only when those are
// met. Outside events it is the renovation in any case.
std::string MissingRequirement(const GrowLocationState& location) {
  const PlotGroupSetting& room = *location.NextPlotGroupSetting();
  const auto& event = EventManager::CurrentLocationEventSetting();
  if (!event || RoomExpansion::HasRequiredItemAndLevel(location)) {
    const auto& required = GameSettingsManager::FindLocation(room.LocationUnlockReq);
    // An event's own name goes before that of the location, and an id without a setting is shown
    // as it stands.
    const std::string& name = event ? event->Name : required ? required->Name : room.LocationUnlockReq;
    return Strings::Format(
        Lookup("expand-needs-renovation", "You must unlock {0} renovation level {1} first!"),
        {name, std::to_string(room.RenoUnlockReq)});
  }
  // The id does not tell whether it means a manager or a strain, so managers are searched first
  // and strains after them. An id found in neither is printed raw.
  const std::string level = std::to_string(room.RequiredItemLevel);
  if (const auto& manager = GameSettingsManager::FindManager(room.RequiredItemId))
    return Strings::Format(Lookup("expand-needs-manager", "Requires level {0} {1} grow room manager."),
                           {level, manager->Name});
  const auto strain = GameSettingsManager::FindStrain(room.RequiredItemId);
  return Strings::Format(Lookup("expand-needs-strain", "Requires level {0} {1} strain."),
                         {level, strain ? std::string(strain->Name) : room.RequiredItemId});
}

}  // namespace

void GrowRoomExpandUI::OnPurchaseClicked() {
  if (IsClickMeant()) TryToBuy();
}

void GrowRoomExpandUI::OnFinishExpansionClick() {
  if (IsClickMeant()) OpenRoom();
}

void GrowRoomExpandUI::OnSkipWaitClick() {
  if (!IsClickMeant() || _video->IsPlaying() || CalculateUIState() != ExpandUIState::ExpansionStarted) return;
  const auto location = locationState();
  const int gems = RoomExpansion::GemCost(*location);
  // The offer holds for the room that was being built at the tap. If ExpansionsAdded was 2 then
  // and is 3 now, the offer lapses, even when the following room has seconds left of its own.
  const auto isStillBuilding = [location, room = location->ExpansionsAdded] {
    return location->ExpansionsAdded == room && RoomExpansion::SecondsLeft(*location) > 0;
  };
  GemPurchase skip{.Gems = gems,
                   .Description = Strings::Format(
                       Lookup("popup-expand-confirm-purchase", "Spend {0} Gems to expand instantly?"),
                       {std::to_string(gems)}),
                   .Icon = _confirmationIcon->sprite(),
                   .SpentOn = "Skip-Grow-Expand",
                   .SpendCategory = "TimeSkipExansion",
                   .IsStillOnOffer = isStillBuilding};
  // Time has gone by in the popup, so the seconds left are read again here. Taking off exactly
  // that many ends the wait before OpenRoom asks for the room.
  ConfirmPurchase::Ask(*this, std::move(skip), [this, location] {
    RoomExpansion::Shorten(*location, RoomExpansion::SecondsLeft(*location));
    SoundManager::Play("Skip-Cooldown");
    OpenRoom();
  });
}

void GrowRoomExpandUI::OnVideoClick() {
  if (IsClickMeant()) _video->Play();
}

// Does nothing for a player who still sees ads. For the others it takes the same path as the video
// button, click check included.
void GrowRoomExpandUI::OnVIPClick() {
  if (VIPManager::AdsFree()) OnVideoClick();
}

void GrowRoomExpandUI::OnPowerLevelClicked() {
  if (!IsClickMeant()) return;
  // Show tells whether the screen came up, and the player gets a message instead of silence when
  // it did not.
  if (!Screens::Show("PopupNotEnoughBatteries", {.Key = locationState()->CountryId(), .Source = "expansion"}))
    FloorControl::SayUnavailable();
}

void GrowRoomExpandUI::OnRenovationClicked() {
  if (!IsClickMeant()) return;
  const auto location = locationState();
  // In the first location a renovation that is out of reach is answered with its price. Elsewhere
  // the popup opens whether or not the player can renovate.
  if (location->LocationId == TutorialLocationId && !CanRenovate()) {
    return Say("renovation-needs-cash", "You need {0} Cash first!",
               {FloorControl::PriceText(location->NextPrestige()->Cost())});
  }
  Screens::Show("PopupPrestige", {.Key = location->LocationId});
}

// Lifting the finger after dragging the room also arrives as a click. Without a TravelManager
// nobody counts as travelling.
bool GrowRoomExpandUI::IsClickMeant() const {
  const auto travel = TravelManager::Instance();
  return !TouchController::DidScrollLastTouch && !(travel && travel->IsTraveling());
}

void GrowRoomExpandUI::OfferVideo() {
  const auto show = [this](const Engine::Mortal& owner, AdManager::Callback callback) {
    AdRewardManager::ShowGrowRoomExpandAd(locationState(), owner, std::move(callback));
  };
  // The answer itself shortens the wait.
  const auto reward = [](bool isSkipped) {
    if (isSkipped) SoundManager::Play("Skip-Cooldown");
  };
  // Asked anew by the widget, so that the video is on offer only while a room is being built.
  const auto isOpen = [] { return CalculateUIState() == ExpandUIState::ExpansionStarted; };
  _video->Begin(*this, {.Show = show, .Reward = reward, .IsOpen = isOpen});
}

void GrowRoomExpandUI::TryToBuy() {
  GrowLocationState& location = *locationState();
  const ExpandUIState state = CalculateUIState();
  // Being short of cash does not stop here, so the player hears about unplanted tables and missing
  // requirements before being offered gems.
  if (state != ExpandUIState::PurchaseCanAfford && state != ExpandUIState::PurchaseCannotAfford) return;
  if (!RoomExpansion::IsEveryAvailableTablePlanted(location))
    return Say(Lookup("expand-plant-error", "Add a plant to every table before you expand!"));
  if (!RoomExpansion::HasMetRequirements(location)) return Say(MissingRequirement(location));
  if (RoomExpansion::Buy(location)) return SoundManager::Play("Store-Collect-Reward");
  // The other obstacles are ruled out above, so a failed Buy is taken for a lack of cash. The
  // retry starts from the top, as the state may have changed meanwhile.
  Shortfall::Offer(*this, Shortfall::Currency::Cash, RoomExpansion::Price(location), [this] { TryToBuy(); });
}

void GrowRoomExpandUI::OpenRoom() {
  const auto location = locationState();
  // Fetched before Open, after which the location's next room may be a different one.
  const Engine::Ptr<PlotGroupSetting> room = location->NextPlotGroupSetting();
  if (!RoomExpansion::Open(*location)) return;
  InvalidateDisplay();

  // The station moves on to the new end, and the effect stays behind.
  GrowRoomController& growRoom = *GameScene::Instance()->GrowRoom;
  Engine::SceneObject& effect = Engine::Instantiate(*_presetExpandedAnimation, growRoom.Object());
  effect.SetName("ExpandAnim");
  // Copied before the new tables are added, so that the effect plays where the station stood. Its
  // parent is the grow room, so it does not move along with the station.
  effect.transform().SetWorldPosition(transform().WorldPosition());
  growRoom.AddPlotsDependingOnGameType(*room);
  SoundManager::Play("ExpandArea");
  GameScene::Instance()->Shake();
}

}  // namespace Tovra
