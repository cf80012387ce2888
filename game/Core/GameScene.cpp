/*
 * Answers questions about the view in world units, shakes the scene's root object and notes when
 * the scene started, by the clock of TimeManager.
 */
#include "game/Core/GameScene.h"

#include "engine/Drawing/Camera.h"
#include "engine/Drawing/View.h"
#include "engine/Scene/Registration.h"
#include "engine/Tweens/Tweens.h"
#include "game/Managers/TimeManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GameScene> Registered;

}  // namespace

float GameScene::WorldUnitsPerPixel() const {
  const float pixelsPerUnit = Engine::View::PixelsPerUnit();
  // At 100 pixels per unit a pixel is 0.01 units wide. Zero stands in while the view has no scale,
  // which avoids a division by zero.
  return pixelsPerUnit > 0 ? 1 / pixelsPerUnit : 0;
}

Engine::Vector2 GameScene::ScreenCenter() const { return Engine::View::Center(); }

void GameScene::Shake() { Engine::ShakePosition(Object(), 20, 0.5f, {.Vibrato = 100}); }

void GameScene::Started() { StartTimestamp = TimeManager::Time(); }

void GameScene::Fields(Engine::FieldList& f) {
  f("Camera", camera);
  f("WorldCenter", WorldCenter);
}

}  // namespace Tovra
