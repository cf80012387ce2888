/*
 * Runs the upgrade screens of the dispensary and the processing room on shared code. Role, given
 * by the derived popup, decides which RoomState Room returns, and standing, prices, progress and
 * purchases all go through it. The derived ShowStats calls the shared one first, then sets
 * NumberOfLevels on its stats component and refreshes it.
 */
#include "game/UI/Popup/Details/RoomDetails.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Prospect.h"
#include "game/Economy/Purchases/LevelPurchase.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/MilestoneSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/UI/Components/Records/DispensaryStatsUI.h"
#include "game/UI/Popup/Details/ProcessingRoomStatsUI.h"
#include "game/Util/Strings.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistrations<PopupDispensaryDetails, PopupProcessingRoomDetails>
    RegisteredPopupDispensaryDetails;

void RoomDetails::OnShow() {
  UpgradeScreen::OnShow();
  // Follows popup changes so that the content hides and returns as PopupManagers opens and closes
  // over this screen.
  KeepFresh([this] { MakeWayForManagers(); }, {GameEvents::OnPopupStateChanged});
}

void RoomDetails::Fields(FieldList& f) {
  UpgradeScreen::Fields(f);
  f("ContentToHideIfManagersOpen", _contentToHideIfManagersOpen);
  f("IsBottleneckRoot", _isBottleneckRoot);
  f("Tip", _tip);
}

// Looks the room up afresh on each call, so nothing here holds on to the room of an earlier
// location. Any role but Dispensary gives the processing room.
RoomState& RoomDetails::Room() const {
  const GrowLocationState& location = *gameState()->CurrentLocationState();
  if (Role() == ManagerRoles::Dispensary) return *location.Dispensary;
  return *location.ProcessingRoom;
}

void RoomDetails::ShowStats(int) {
  _tip->SetText(BuysMax() ? Language::Lookup("upgrade-tip-max", "Max buys up to the next milestone")
                          : Language::Lookup("upgrade-tip", "Hold Upgrade to buy faster"));
  _isBottleneckRoot->SetActive(GameStateQuery::Instance()->LowestProducingRole() == Role());
}

UpgradeScreen::Standing RoomDetails::standing() const {
  const RoomState& room = Room();
  const auto& active = room.ActiveMilestone();
  return {room.Level, active ? active->Level : room.Level, room.NextLevelMilestone().Get()};
}

int RoomDetails::LevelsOfMax() const { return LevelPurchase::LevelsOfMax(Room()); }

// The room expects a target level and not a count: at level 10, 5 levels ask for the cost up to
// 15.
double RoomDetails::PriceOf(int levels) const { return Room().GetUpgradeCostToLevel(Room().Level + levels); }

float RoomDetails::ProgressAt(int level) const { return Room().GetNextLevelUpgradeProgress(level); }

Prospect RoomDetails::ProspectOf(int levels) const {
  return Prospect::OfRoomLevels(*locationState(), Role(), levels);
}

bool RoomDetails::Buy(int levels) {
  // The next milestone has to be read before the purchase, which may move the room past it. With
  // the milestone at 25, a purchase from 20 to 24 ends quietly, while one from 24 to 25 plays the
  // sound and shows the toasts. Both return true, since the result tells only whether the levels
  // were bought.
  const Ptr<MilestoneSetting> next = Room().NextLevelMilestone();
  if (!LevelPurchase::OfRoom(*locationState(), Role(), levels)) return false;
  if (Room().Level < next->Level) return true;
  SoundManager::Play("Milestone-Reached");
  ShowMilestoneToasts(*next);
  return true;
}

void RoomDetails::MakeWayForManagers() {
  _contentToHideIfManagersOpen->SetActive(!Screens::IsVisible("PopupManagers"));
}

void PopupDispensaryDetails::Fields(FieldList& f) {
  RoomDetails::Fields(f);
  f("StatsUI", _statsUI);
}

void PopupDispensaryDetails::ShowStats(int levels) {
  RoomDetails::ShowStats(levels);
  _statsUI->NumberOfLevels = levels;
  _statsUI->Refresh();
}

void PopupProcessingRoomDetails::Fields(FieldList& f) {
  RoomDetails::Fields(f);
  f("TitleLabel", _titleLabel);
  f("StatsUI", _statsUI);
}

void PopupProcessingRoomDetails::ShowStats(int levels) {
  RoomDetails::ShowStats(levels);
  _titleLabel->SetText(Strings::Format(Language::Lookup("popup-bottler-title", "Bottler Level {0}"),
                                       {std::to_string(Room().Level)}));
  // The count has to be set before Refresh, which reads it to work out the gains.
  _statsUI->NumberOfLevels = levels;
  _statsUI->Refresh();
}

}  // namespace Tovra
