/*
 * Points a TransformFollowTarget at the grow room, the processing room or the dispensary. The base
 * class asks Room() on each Step while there is a GameScene, so a replaced room is picked up, and
 * each subclass names its own room.
 */
#include "game/UI/Tutorial/Aids/RoomFollowers.h"

#include "engine/Scene/Registrations.h"
#include "game/Gameplay/Dispensary/DispensaryController.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/Processing/ProcessingRoomController.h"
#include "game/Util/Followers.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<FollowGrowRoom, FollowProcessingRoom, FollowDispensary>
    RegisteredFollowGrowRoom;

template <class T>
Engine::Ref<Engine::SceneObject> ObjectOf(const Engine::Ref<T>& room) {
  return room ? &room->Object() : nullptr;
}

}  // namespace

void RoomFollower::Created() {
  _followTarget = Engine::FindOn<TransformFollowTarget>(Object());
  // Sets the target first, so that RefreshPosition can go by the current room.
  Step();
  _followTarget->RefreshPosition();
}

void RoomFollower::Step() {
  // The Room() overrides use the scene unchecked and rely on this test. A missing room gives a
  // null target.
  if (GameScene::Instance()) _followTarget->Target = Room();
}

Engine::Ref<Engine::SceneObject> FollowGrowRoom::Room() const {
  return ObjectOf(GameScene::Instance()->GrowRoom);
}
Engine::Ref<Engine::SceneObject> FollowProcessingRoom::Room() const {
  return ObjectOf(GameScene::Instance()->ProcessingRoom);
}
Engine::Ref<Engine::SceneObject> FollowDispensary::Room() const {
  return ObjectOf(GameScene::Instance()->Dispensary);
}

}  // namespace Tovra
