/*
 * Points an idle player at the next useful action on the tutorial's floor. Step measures the time
 * since the last action; once that exceeds DelayUntilPoint and no tutorial step is active,
 * NextAction picks a target and a text, and otherwise the Action is empty. Point then brings the
 * camera to the target and shows or hides the hand and the message. LeaveWithPlayer destroys the
 * controller when the player is at another location.
 */
#include "game/UI/Tutorial/Aids/TutorialBottleneckPointController.h"

#include <utility>

#include "engine/Core/Clock.h"
#include "engine/Drawing/View.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Purchases/FloorPurchases.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Gameplay/Dispensary/DispensaryController.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/Controls/GrowRoomExpandUI.h"
#include "game/Gameplay/GrowRoom/PlotBasketTouchController.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/PointsOfInterest.h"
#include "game/Gameplay/Processing/ProcessingRoomController.h"
#include "game/Gameplay/Rooms/RoomAutomateButton.h"
#include "game/Setting/LocationIds.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/Aids/TutorialCharacterMessage.h"
#include "game/UI/Tutorial/Aids/TutorialPointController.h"
#include "game/UI/Tutorial/TutorialManager.h"
#include "game/UI/Tutorial/TutorialStepController.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistration<TutorialBottleneckPointController> RegisteredTutorialBottleneckPointController;

// What the HUD covers at either side.
constexpr float HudWidth = 160;

constexpr Language::Text Automate{"hint-automate", "Hire some help here, dear, you have earned it!"};
constexpr Language::Text Upgrade{"hint-upgrade", "You can afford a better one of these, dear."};
constexpr Language::Text Plant{"hint-plant", "There's room for another plant here, dear."};
constexpr Language::Text MoveOn{"hint-move-on", "We have outgrown this garage, so let's move!"};
constexpr Language::Text Sell{"hint-sell", "Somebody is waiting at the counter, dear."};
constexpr Language::Text Bottle{"hint-bottle", "The machine is full of buds, so give it a tap."};
constexpr Language::Text Deliver{"hint-deliver", "That basket wants emptying, dear."};
constexpr Language::Text Trim{"hint-trim", "The plant needs a trim, so tap away!"};

// Of a room, a tap on which works in place of its staff.
struct Work {
  bool IsAutomated = false;
  // Counts from 1 upwards: NextAction passes over a smaller remainder.
  double Stock = 0;
  Ref<SceneObject> Target;
  Language::Text Text{};
};

bool IsOnOffer(const RoomController& room, double cash) {
  return room.AutomateButton->IsRunning() && cash >= room.AutomateButton->AutomateCost();
}

}  // namespace

void TutorialBottleneckPointController::Started() {
  if (!TutorialGates::FirstLesson::IsGiven()) return Object().Destroy();
  _taps.Follow({GameEvents::OnTapBudCreated, GameEvents::OnTapBottleCreated, GameEvents::OnPlotBasketTapped,
                GameEvents::OnPlotUpgraded});
  // Kept apart from the taps, since a sale counts as an action only while the dispensary is not
  // automated.
  _sales.Follow({GameEvents::OnCashAdded});
  GameEvents::OnLocationChanged.Subscribe(*this, &TutorialBottleneckPointController::LeaveWithPlayer);
  // Also at once, for a player who is already elsewhere.
  LeaveWithPlayer();
}

void TutorialBottleneckPointController::Step() {
  const bool hasTapped = _taps.HasChanged();
  const bool hasSold = _sales.HasChanged() && !locationState()->Dispensary->IsAutomated();
  // An open screen holds the clock down, so the wait begins anew when it closes.
  if (hasTapped || hasSold || Screens::IsAnyVisible()) _timeSinceAction = 0;
  // NextAction and NextUpgrade use the scene and plot 1 unchecked, and rely on this.
  if (!TutorialGates::HasReachedStep(TutorialGates::LessonStep::Upgrade) || !GameScene::Instance() ||
      !GameScene::Instance()->FindPlot(1))
    return;
  _timeSinceAction += Clock::Current().FrameSeconds();
  const bool isLost = _timeSinceAction > DelayUntilPoint && !TutorialManager::IsTutorialStepActive;
  // The empty Action is passed on too, as Point needs it to take the hand away after a tap.
  Point(isLost ? NextAction() : Action{});
}

void TutorialBottleneckPointController::Fields(FieldList& f) { f("delayUntilPoint", DelayUntilPoint); }

TutorialBottleneckPointController::Action TutorialBottleneckPointController::NextAction() {
  const GrowLocationState& location = *gameState()->CurrentLocationState();
  const GameScene& scene = *GameScene::Instance();
  const PlotComponent& table = *GameScene::Instance()->FindPlot(1);
  const double cash = location.countryState()->Cash();
  const bool isGrowing = location.GrowRoom->IsAutomated();
  if (location.IsAutomated()) {
    // Another table would earn nothing while a later room is too slow for those that are there.
    const bool isHeldUp = GameStateQuery::Instance()->LowestProducingRole() != ManagerRoles::GrowRoom;
    // Each choice falls back on the other. With the processing room slowest, an affordable upgrade
    // goes before a table to plant; with the grow room slowest, the table goes first.
    const Action first = isHeldUp ? NextUpgrade() : NextAim();
    return first.Target ? first : isHeldUp ? NextAim() : NextUpgrade();
  }
  if (table.AutomateButtonRoot->IsActive() &&
      cash >= FloorPurchases::AutomationPrice(location, ManagerRoles::GrowRoom)) {
    return {table.AutomateButtonRoot, Automate};
  }
  // The processing room's help is offered before the dispensary's if both are affordable.
  for (const RoomController* room :
       std::initializer_list<const RoomController*>{&*scene.ProcessingRoom, &*scene.Dispensary}) {
    if (IsOnOffer(*room, cash)) return {&room->AutomateButton->Object(), Automate};
  }
  const auto basket = FindBelow<PlotBasketTouchController>(table.Object());
  // From the counter backwards, so that finished goods go out before more are made. With 3 in the
  // dispensary and 5 in the processing room, neither automated, Sell wins; once the dispensary is
  // automated, it is Bottle.
  const Work line[] = {
      {location.Dispensary->IsAutomated(), location.Dispensary->Balance, scene.Dispensary->HandPointCounter,
       Sell},
      {location.ProcessingRoom->IsAutomated(), location.ProcessingRoom->Balance,
       scene.ProcessingRoom->HandPointBottler, Bottle},
      {isGrowing, table.plotState()->ProductionAmount, basket ? &basket->Object() : nullptr, Deliver},
  };
  for (const Work& work : line) {
    // The target may be null, for instance without a basket; Point then shows nothing.
    if (!work.IsAutomated && work.Stock >= 1) return {work.Target, work.Text};
  }
  // With no stock to move, the plant itself is the work left, unless the grow room is automated.
  return isGrowing ? Action{} : Action{table.PlantsRoot, Trim};
}

// The way out of the garage, which nothing else shows here.
TutorialBottleneckPointController::Action TutorialBottleneckPointController::NextAim() {
  if (const auto table = PointsOfInterest::FirstTableToPlant()) return {table, Plant};
  const auto station = GrowRoomExpandUI::Instance();
  const bool isDone = station && !GrowRoomExpandUI::IsTutorialUnfinished() && GrowRoomExpandUI::CanRenovate();
  return isDone ? Action{station->ReadyToRenovateActionMarkerTarget, MoveOn} : Action{};
}

// Of the slowest room, and only to its first milestone.
TutorialBottleneckPointController::Action TutorialBottleneckPointController::NextUpgrade() {
  const GrowLocationState& location = *gameState()->CurrentLocationState();
  const auto country = location.countryState();
  const ManagerRoles slowest = GameStateQuery::Instance()->LowestProducingRole();
  if (slowest == ManagerRoles::GrowRoom) {
    const PlotComponent& table = *GameScene::Instance()->FindPlot(1);
    const PlotState& state = *table.plotState();
    // Both the milestone and the price of a single level must allow it; otherwise the empty Action
    // lets NextAction try its other choice.
    const bool isWanted =
        state.MilestoneCount() == 1 && country->HasCash(state.GetUpgradePriceForNextLevels(1));
    return isWanted ? Action{table.UpgradeButtonRoot, Upgrade} : Action{};
  }
  // The grow room has returned above, so whatever is not the dispensary is taken for the
  // processing room. The cast gives both branches one type.
  const RoomController& room = slowest == ManagerRoles::Dispensary
                                   ? static_cast<const RoomController&>(*GameScene::Instance()->Dispensary)
                                   : *GameScene::Instance()->ProcessingRoom;
  const RoomState& state = room.roomState();
  const bool isWanted = state.MilestoneCount() == 1 && country->HasCash(state.GetUpgradeCost());
  return isWanted ? Action{room.HandPointUpgrade, Upgrade} : Action{};
}

void TutorialBottleneckPointController::LeaveWithPlayer() {
  if (!gameState() || gameState()->CurrentLocationId == TutorialLocationId) return;
  _target = nullptr;
  Object().Destroy();
}

void TutorialBottleneckPointController::Point(const Action& action) {
  const auto hand = TutorialPointController::Instance();
  const auto grandma = TutorialCharacterMessage::Instance();
  if (!hand || !grandma) return;
  // Stored before LeadToTarget, which reads _target.
  const bool isNew = std::exchange(_target, action.Target) != action.Target;
  // Starts the wait as if it were over, so that LeadToTarget scrolls at once to a new target that
  // is not in the free area.
  if (isNew) _timeAway = DelayUntilPoint;
  // A screen may have hidden the hand meanwhile.
  const bool isShown = hand->IsShowing();
  // Called even while the hand is shown, to notice a target that has moved under the HUD or out of
  // view.
  if (LeadToTarget()) {
    if (isShown && !isNew) return;
    hand->Show(*_target, {});
    grandma->Show(action.Text);
  } else if (isShown) {
    hand->Hide();
    grandma->Hide();
  }
}

// At once, and again when the player has strayed for a while. True as soon as nothing of the HUD lies over
// it.
bool TutorialBottleneckPointController::LeadToTarget() {
  const auto camera = TutorialStepController::SceneCamera();
  if (!_target || !camera) return false;
  const Vector2 place = _target->transform().WorldPosition();
  // A safe area from 0 to 1280 across leaves 160 to 1120 free.
  const bool isFree = View::SafeArea().Inset({HudWidth, 0, HudWidth, 0}).Contains(place);
  // Grows only while the target is not free. With a delay of 5 seconds, the camera scrolls at once
  // for a new target, then again after 5 more seconds out of place.
  _timeAway = isFree ? 0 : _timeAway + Clock::Current().FrameSeconds();
  if (_timeAway >= DelayUntilPoint) {
    _timeAway = 0;
    camera->ScrollToTransform(_target->transform(), TutorialStepController::CameraScrollSpeed());
  }
  return isFree;
}

}  // namespace Tovra
