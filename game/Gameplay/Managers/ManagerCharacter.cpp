/*
 * Runs the figure of one manager as a small state machine: it arrives, rests, walks to a random
 * point and rests again until the boost is over, then leaves and is destroyed. Started picks the
 * area for the manager's role, places and dresses the figure, and only then starts the machine.
 * Step drives the machine, unless the manager now belongs to another area; then the controller
 * makes a new figure in place of this one. Manager must be set before Started runs.
 */
#include "game/Gameplay/Managers/ManagerCharacter.h"

#include "engine/Clips/Animator.h"
#include "engine/Core/Clock.h"
#include "engine/Core/Random.h"
#include "engine/Drawing/SortingGroup.h"
#include "engine/Input/BoxCollider.h"
#include "engine/Math/Movement.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Gameplay/Dispensary/DispensaryController.h"
#include "game/Gameplay/Figures/Gait.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Gameplay/Managers/ManagerCharacterController.h"
#include "game/Gameplay/Processing/ProcessingRoomController.h"
#include "game/Gameplay/Rooms/Jolt.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Cards/ManagerBoostQuery.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/Util/BoxCollider2DExtensions.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ManagerCharacter> RegisteredManagerCharacter;

using enum ManagerCharacter::ManagerCharacterState;
using BoxCollider2DExtensions::RandomPointInside;

constexpr float ArrivalSeconds = 0.7f;
constexpr float LongestRest = 3;
constexpr float LeavingSeconds = 5;
constexpr int TriesForAFarTarget = 10;

}  // namespace

Engine::Ref<Engine::BoxCollider> ManagerCharacter::WalkArea() const {
  if (!Manager || !GameScene::Instance()) return nullptr;
  const ManagerRoles role = Manager->Role();
  if (role == ManagerRoles::Dispensary) return GameScene::Instance()->Dispensary->ManagerWalkArea;
  // Whatever is neither dispensary nor grow room uses the processing room's area.
  if (role != ManagerRoles::GrowRoom) return GameScene::Instance()->ProcessingRoom->ManagerWalkArea;
  // A grow manager's area is that of the row he is assigned to, so it changes when he is moved.
  // Without such a row, or a component for it, the result is null.
  const auto row = ManagerBoostQuery::GetPlotGroupForGrowManager(*locationState(), Manager->ManagerId, role);
  const auto room = row ? GameScene::Instance()->GrowRoom->FindPlotGroup(row->PlotGroupId) : nullptr;
  return room ? room->ManagerWalkArea : nullptr;
}

void ManagerCharacter::Bounce() { Engine::FindOn<Jolt>(*CharacterRoot)->Hop(); }

void ManagerCharacter::Started() {
  _area = WalkArea();
  // With nowhere to stand it would show up in the wrong room.
  if (!_area) return Object().Destroy();
  transform().SetWorldPosition(RandomPointInside(*_area));
  // The tables' workers are smaller than those of the other rooms.
  CharacterRoot->transform().SetScale(_area->transform().Scale());
  // The figure takes over the area's sorting, so that it is drawn in the same layer and order as
  // the room it walks in.
  if (const auto areaGroup = Engine::FindOn<Engine::SortingGroup>(_area->Object()))
    Engine::FindOrAdd<Engine::SortingGroup>(*CharacterRoot).sorting() = areaGroup->sorting();

  if (const auto outfit =
          Manager->Setting() ? AssetManager::FindPrefab(Manager->Setting()->PrefabName) : nullptr) {
    Engine::SceneObject& art = Engine::Instantiate(*outfit, *CharacterRoot);
    _animator = Engine::FindOn<Engine::Animator>(art);
    // The gait learns the speed at which Walking_Update moves the figure, so that both work from
    // one value.
    if (const auto gait = Engine::FindOn<Gait>(art)) gait->SetWalkSpeed(WalkSpeed);
  }
  // None has no enter method, so its clip is triggered here, once the animator is known. Without
  // an outfit there is no animator, and Trigger does nothing.
  Trigger("Hire");
  _machine.Initialize(*this)
      .Add(None, nullptr, &ManagerCharacter::Hired_Update)
      .Add(Idle, &ManagerCharacter::Idle_Enter, &ManagerCharacter::Idle_Update)
      .Add(Walking, &ManagerCharacter::Walking_Enter, &ManagerCharacter::Walking_Update)
      .Add(Finished, &ManagerCharacter::Finished_Enter)
      .ChangeState(None);
}

void ManagerCharacter::Step() {
  // One who is moved to another row goes on with his shift, so no event tells of it.
  if (_rates.HasChanged() && Manager->IsBoostActive() && WalkArea() != _area)
    return ManagerCharacterController::Instance()->SpawnManager(Manager);
  _machine.Update();
}

void ManagerCharacter::Fields(Engine::FieldList& f) {
  f("CharacterRoot", CharacterRoot);
  f("WalkSpeed", WalkSpeed);
  f("Bounce", &ManagerCharacter::Bounce);
}

void ManagerCharacter::Trigger(std::string_view name) {
  if (_animator) _animator->SetTrigger(name);
}

void ManagerCharacter::Hired_Update() {
  if (_machine.TimeInState() >= ArrivalSeconds) _machine.ChangeState(Idle);
}

void ManagerCharacter::Idle_Enter() {
  _idleWaitTime = Engine::Random::Range(0.0f, LongestRest);
  Trigger("Idle");
}

void ManagerCharacter::Idle_Update() {
  // The boost is checked here and not while walking, so a figure whose boost ends on the way still
  // reaches its target before it leaves.
  if (!Manager || !Manager->IsBoostActive()) return _machine.ChangeState(Finished);
  if (_machine.TimeInState() <= _idleWaitTime || !_area || !_area->Object().IsActiveInTree()) return;
  // Half the diagonal of the area: in one of 600 by 800 the diagonal is 1000, so a target should
  // be at least 500 away.
  const float farEnough = _area->WorldBounds().Size().Length() / 2;
  const Engine::Vector2 here = transform().WorldPosition();
  _target = RandomPointInside(*_area);
  // At most ten more draws. If all fall too near, as they may from the middle of the area, the
  // last one is taken anyway.
  for (int tries = 0; tries < TriesForAFarTarget && (_target - here).Length() < farEnough; tries++)
    _target = RandomPointInside(*_area);
  _machine.ChangeState(Walking);
}

void ManagerCharacter::Walking_Enter() {
  // Mirrored when the target lies to the left. The root is turned and not this object, whose
  // position does the walking.
  CharacterRoot->transform().SetMirrored(_target.X < transform().WorldPosition().X);
  Trigger("Walk");
}

void ManagerCharacter::Walking_Update() {
  const float stride = WalkSpeed * Engine::Clock::Current().SmoothFrameSeconds();
  const Engine::Vector2 place = Engine::MoveTowards(transform().WorldPosition(), _target, stride);
  transform().SetWorldPosition(place);
  // The comparison can be exact because MoveTowards stops on the target instead of passing it. At
  // speed 200 and a frame of 0.02 seconds a step is 4 units, and a shorter rest is covered in one.
  if (place == _target) _machine.ChangeState(Idle);
}

void ManagerCharacter::Finished_Enter() {
  Trigger("Leave");
  // Nothing leads out of Finished, so the object stays for these seconds while the clip plays and
  // is then destroyed.
  Object().DestroyAfter(LeavingSeconds);
}

}  // namespace Tovra
