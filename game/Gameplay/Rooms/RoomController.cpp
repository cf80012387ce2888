/*
 * Keeps a room's objects on the floor in line with its RoomState by two routes. Events and the
 * arrival of a skin run Refresh, which sets the cover, the two buttons and the worker, while
 * FollowState polls what may change without an event. Started subscribes first and then asks for
 * the skin; when that arrives, the subclass's ApplySkin runs and Refresh follows.
 */
#include "game/Gameplay/Rooms/RoomController.h"

#include <algorithm>
#include <utility>

#include "engine/Drawing/ViewCulling.h"
#include "engine/Input/BoxCollider.h"
#include "engine/Records/FieldList.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/SceneTypes.h"
#include "game/Core/GameEvents.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/Rooms/RoomAutomateButton.h"
#include "game/Gameplay/Rooms/RoomUpgradeButton.h"
#include "game/Gameplay/Rooms/RoomWorker.h"
#include "game/Input/TouchController.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/FeatureManager.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/RoomState.h"
#include "game/UI/Components/Text/UILabel.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

using namespace Engine;

namespace {

constexpr float MostRestockIcons = 15;

}  // namespace

bool RoomController::IsInView() const { return !_culling || _culling->IsInView(); }

void RoomController::Refresh() {
  const RoomState& room = roomState();
  LockedRoomRoot->SetActive(!room.HasTappedToOpenRoom());
  // A room whose first level is also its last has nothing to upgrade, so its button stays hidden.
  // One that reaches its maximum at level 5, say, keeps it.
  UpgradeButton->Object().SetActive(room.IsAutomated() && !(room.Level == 1 && room.MaxLevelReached()));
  // Offered only between opening and automation, and not before the grow room is automated.
  // OnGrowRoomAutomate brings this condition up again.
  AutomateButton->Object().SetActive(!room.IsAutomated() && room.HasTappedToOpenRoom() &&
                                     locationState()->GrowRoom->IsAutomated());
  RefreshWorker();
}

void RoomController::RefreshSkin() {
  // The objects follow the new location's state at once. The skin may come later, and the second
  // Refresh then shows a worker that was put in inactive.
  Refresh();
  LocationSkinManager::GetCurrentLocationSkinAsync(*this, [this](LocationSkin& skin) {
    ApplySkin(skin);
    Refresh();
  });
}

void RoomController::OnOpenPressed() {
  // The release at the end of a drag must not open the room, hence the look at DidScrollLastTouch.
  if (TouchController::DidScrollLastTouch || roomState().HasTappedToOpenRoom() || !CanBeOpened()) return;
  roomState().SetHasTappedToOpenRoom(true);
  Refresh();
  if (OpenRoomAnimationPrefab) {
    // It hangs from the room and not from the cover, which Refresh has just hidden.
    SceneObject& effect = Instantiate(*OpenRoomAnimationPrefab, Object());
    effect.SetName("ExpandAnim");
    effect.transform().SetWorldPosition(_openButton->transform().WorldPosition());
    effect.SetActive(true);
  }
  SoundManager::Play("ExpandArea");
  if (GameScene::Instance()) GameScene::Instance()->Shake();
}

void RoomController::Started() {
  _culling = FindOn<ViewCulling>(Object());
  GameEvents::OnLocationChanged.Subscribe(*this, &RoomController::RefreshSkin);
  GameEvents::OnGrowRoomAutomate.Subscribe(*this, &RoomController::Refresh);
  GameEvents::OnTutorialStepAdvance.Subscribe(*this, &RoomController::Refresh);
  RefreshSkin();
}

void RoomController::Fields(FieldList& f) {
  f("BalanceLabel", BalanceLabel);
  f("UpgradeButton", UpgradeButton);
  f("AutomateButton", AutomateButton);
  f("Manager", Manager);
  f("ManagerWalkArea", ManagerWalkArea);
  f("RestockDooberTarget", RestockDooberTarget);
  f("RoomArtContainer", RoomArtContainer);
  f("LockedRoomRoot", LockedRoomRoot);
  f("OpenRoomAnimationPrefab", OpenRoomAnimationPrefab, FieldOption::MayBeAbsent);
  f("HandPointUpgrade", HandPointUpgrade);
  f("openButton", _openButton);
  f("workerPlace", _workerPlace);
  f("OnOpenPressed", &RoomController::OnOpenPressed);
}

void RoomController::FollowState() {
  const RoomState& room = roomState();
  // No event tells of all that a room may wait for.
  if (LockedRoomRoot->IsActive()) _openButton->SetActive(CanBeOpened());
  // The exchange happens only in view, so a balance that changed out of view still differs on
  // return and is written then. The initial -1 makes a stock of 0 get its text too.
  if (IsInView() && std::exchange(_balanceLastUpdate, room.Balance) != room.Balance)
    BalanceLabel->SetText(EngineExtensions::Readable(room.Balance));
  Manager->SetActive(room.IsAutomated() && FeatureManager::IsOpen(Feature::Managers));
}

void RoomController::ReplaceWorker(Ref<SceneObject> worker) {
  if (!worker) return;
  if (_worker) _worker->Object().Destroy();
  std::unique_ptr<SceneObject> copy = Copy(*worker);
  // RefreshWorker acts only where activity and automation differ, so a copy that began active in
  // an automated room would never be told to idle or drop.
  copy->SetActive(false);
  // DropIn lands on the position it finds, so this must be set before the worker is shown.
  copy->transform().SetPosition(_workerPlace->transform().Position());
  _worker = FindOn<RoomWorker>(Object().Adopt(std::move(copy)));
}

void RoomController::ReplaceArt(Ref<SceneObject> art) {
  if (_roomArt) _roomArt->Destroy();
  if (!art) return;
  _roomArt = Instantiate(*art, *RoomArtContainer);
  _roomArt->SetActive(true);
}

// Restock boosts are not added up. The last one in the list counts, so 10 followed by 20 gives 20.
float RoomController::RestockEffect(const ManagerLocationState& manager) const {
  if (manager.Role() != Role() || !manager.IsBoostActive()) return 0;
  float effect = 0;
  for (const Booster& boost : manager.AllBoosts()) {
    if (boost.BoosterType == BoosterTypes::Restock) effect = boost.BoosterEffect;
  }
  return effect;
}

// Limits the icons and not the effect itself: 40 shows 15 icons, 6 shows 6.
int RoomController::RestockIconCount(float effect) {
  return SafeConvert::ToInt(std::min(effect, MostRestockIcons));
}

void RoomController::RefreshWorker() {
  RoomState& room = roomState();
  // Equal flags mean that nothing has changed, so repeated refreshes do not start the worker anew.
  if (!_worker || _worker->Object().IsActive() == room.IsAutomated()) return;
  _worker->Object().SetActive(room.IsAutomated());
  if (!room.IsAutomated()) return;
  // The drop plays once for a room's state. The flag is set before the fall begins, so a worker
  // that replaces this one goes straight to idle.
  if (room.HasWorkerPlayedStartAnimation()) return _worker->ChangeStateToIdle();
  room.SetHasWorkerPlayedStartAnimation(true);
  _worker->DropIn();
}

}  // namespace Tovra
