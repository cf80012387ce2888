/*
 * Moves the scenery that an emitter makes and hides it once it has left the outdoor scene.
 * OnEmitted draws a speed deviation for the trip, and Step asks the pace how much time to apply
 * and hands it to MoveByTime. An element out of bounds goes inactive and is not destroyed, and
 * that is the state in which its emitter takes it again. The variant with a named template also
 * hangs its art below itself on its first trip.
 */
#include "game/Gameplay/OutdoorScene/OutdoorSceneElement.h"

#include "engine/Core/Random.h"
#include "engine/Drawing/Drawable.h"
#include "engine/Drawing/View.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/OutdoorScene/OutdoorSceneController.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Skins/AssetManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<OutdoorSceneElement> RegisteredOutdoorSceneElement;
const Engine::ComponentRegistration<MovingOutdoorElement> RegisteredMovingOutdoorElement;
const Engine::ComponentRegistration<DynamicOutdoorElement> RegisteredDynamicOutdoorElement;

}  // namespace

// Compares the object's own position, not the extent of its art. Without an outdoor scene nothing
// counts as out of bounds, so nothing is hidden.
bool OutdoorSceneElement::IsOutOfBounds() const {
  if (!GameScene::Instance() || !GameScene::Instance()->Outdoors) return false;
  const float x = transform().WorldPosition().X;
  return x < GameScene::Instance()->Outdoors->MinX() || x > GameScene::Instance()->Outdoors->MaX();
}

// Drawn anew for each trip, so a reused element changes its speed: 100 with a variance of 20 gives
// 80 to 120.
void MovingOutdoorElement::OnEmitted() { _variation = Engine::Random::Range(-SpeedVariance, SpeedVariance); }

void MovingOutdoorElement::MoveByTime(float seconds) {
  transform().SetPosition(transform().Position() + Engine::Vector2{(Speed + _variation) * seconds, 0});
}

void MovingOutdoorElement::Created() { _picture = Engine::FindOn<Engine::Drawable>(Object()); }

void MovingOutdoorElement::Step() {
  constexpr float ReachOfView = 1800;
  // The pace gets the flag of the step before, since the new one is known only after the move.
  const float seconds = _pace.Take(_isNearView);
  if (seconds == 0) return;
  MoveByTime(seconds);
  // With the view at 1000, the picture shows between -800 and 2800. The object itself stays
  // active, so it goes on moving while unseen.
  _isNearView = std::abs(transform().WorldPosition().X - Engine::View::Center().X) < ReachOfView;
  if (_picture) _picture->SetEnabled(_isNearView);
  if (DestroyWhenOutOfBounds && IsOutOfBounds()) Object().SetActive(false);
}

void MovingOutdoorElement::Fields(Engine::FieldList& f) {
  f("Speed", Speed);
  f("SpeedVariance", SpeedVariance);
  f("DestroyWhenOutOfBounds", DestroyWhenOutOfBounds);
}

void DynamicOutdoorElement::OnEmitted() {
  MovingOutdoorElement::OnEmitted();
  // The flag is set before the search, so a reused element keeps its art, and a name that isn't
  // found is logged once and not tried again.
  if (std::exchange(_isDressed, true)) return;
  Engine::Ref<Engine::SceneObject> art = Engine::Layouts::Current().Find(PrefabName);
  if (!art) art = AssetManager::FindPrefab(PrefabName);
  if (art) {
    Engine::Instantiate(*art, Object());
  } else {
    Quelmar::Dev::LogError("DynamicOutdoorElement -- Failed to find Prefab to Instantiate by name: " +
                           PrefabName);
  }
}

void DynamicOutdoorElement::Fields(Engine::FieldList& f) {
  MovingOutdoorElement::Fields(f);
  f("PrefabName", PrefabName);
}

}  // namespace Tovra
