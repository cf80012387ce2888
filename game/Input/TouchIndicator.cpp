/*
 * Shows a pooled ripple at a touched point and gives it back once its time is up. ShowAtPosition
 * pulls an object and starts it, and Step then ages it by smoothed frame time until Duration has
 * passed.
 */
#include "game/Input/TouchIndicator.h"

#include "engine/Core/Clock.h"
#include "engine/Scene/Registration.h"
#include "game/Gameplay/GameScene.h"
#include "game/Util/PoolManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TouchIndicator> RegisteredTouchIndicator;

}  // namespace

void TouchIndicator::ShowAtPosition(Engine::Vector2 worldPosition) {
  if (!GameScene::Instance() || !GameScene::Instance()->ObjectPooling.TapIndicator) return;
  const Engine::Ref<Engine::SceneObject> object = GameScene::Instance()->ObjectPooling.TapIndicator->Pull();
  if (!object) return;
  // A pooled object keeps the age of its last showing, and without this reset it could go back in
  // its first Step.
  Engine::FindOn<TouchIndicator>(*object)->_elapsed = 0;
  object->transform().SetWorldPosition(worldPosition);
  object->SetActive(true);
}

void TouchIndicator::Step() {
  _elapsed += Engine::Clock::Current().SmoothFrameSeconds();
  if (_elapsed > Duration) GameScene::Instance()->ObjectPooling.TapIndicator->Put(Object());
}

void TouchIndicator::Fields(Engine::FieldList& f) { f("Duration", Duration); }

}  // namespace Tovra
