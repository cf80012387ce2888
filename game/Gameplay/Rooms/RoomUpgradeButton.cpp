/*
 * Shows a room's level and two signs on a floor button, and opens the screen named in its fields
 * when tapped. Started finds the RoomController above it, which supplies the state and the role,
 * and lists the events on which to refresh. The label is written only when the level differs from
 * the last one shown.
 */
#include "game/Gameplay/Rooms/RoomUpgradeButton.h"

#include <utility>

#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/GameEvents.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Gameplay/ActionMarkerInScene.h"
#include "game/Gameplay/Rooms/RoomController.h"
#include "game/Setting/Language.h"
#include "game/Setting/MilestoneSetting.h"
#include "game/State/Locations/RoomState.h"
#include "game/UI/Components/Text/UILabel.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/Strings.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<RoomUpgradeButton> RegisteredRoomUpgradeButton;

void RoomUpgradeButton::Refresh() {
  const RoomState& room = _room->roomState();
  const auto& milestone = room.NextLevelMilestone();
  // The exchange stores the level as it compares. After ForgetTexts the stored -1 differs from a
  // level of 1 or more, so the text is written again.
  if (std::exchange(_levelLastRefresh, room.Level) != room.Level) {
    _levelLabel->SetText(milestone ? Strings::Format(Language::Lookup("level-number", "Level {0}"),
                                                     {std::to_string(room.Level)})
                                   : Language::Lookup("maxed-non-capital", "Maxed"));
  }
  _affordMilestoneRoot->SetActive(room.CanAffordNextMilestone());
  // A room without a next level cannot be helped by an upgrade, and a marker already shown at this
  // button takes the sign's place.
  _isBottleneckRoot->SetActive(milestone &&
                               GameStateQuery::Instance()->LowestProducingRole() == _room->Role() &&
                               !ActionMarkerInScene::IsShownAt(Object()));
}

void RoomUpgradeButton::Tapped() {
  if (!IsClickMeant()) return;
  // Two passes of 0.05 seconds, out and back, leave the button at scale 1.
  TweenScale(*this, {1.15f, 1.2f}, 0.05f).From(1).WithEase(Ease::OutSine).Loop(2, Looping::BackAndForth);
  Screens::Show(_detailsScreen);
}

void RoomUpgradeButton::Started() {
  // Refresh uses the room without a check, so it is found before anything can ask for one.
  _room = FindAbove<RoomController>(Object());
  RefreshOn({GameEvents::OnManagerActivated, GameEvents::OnManagerDeactivated,
             GameEvents::OnPopupStateChanged, GameEvents::OnLocationChanged,
             ActionMarkerInScene::OnCalloutItemChanged});
  // Level 5 may be the last in one location and not in the next, so an equal level does not mean
  // an equal text.
  GameEvents::OnLocationChanged.Subscribe(*this, [this] { ForgetTexts(); });
  FloorControl::Started();
}

void RoomUpgradeButton::Fields(FieldList& f) {
  f("detailsScreen", _detailsScreen);
  f("LevelLabel", _levelLabel);
  f("AffordMilestoneRoot", _affordMilestoneRoot);
  f("IsBottleneckRoot", _isBottleneckRoot);
  f("Tapped", &RoomUpgradeButton::Tapped);
}

}  // namespace Tovra
