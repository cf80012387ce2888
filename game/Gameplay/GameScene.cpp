/*
 * Gives other code access to the parts of the floor and to the measures of the view, and holds the
 * floor still while its location is not played. The parts are filled in through Fields, and the
 * plot lookups answer with nothing where there is no grow room.
 */
#include "game/Gameplay/GameScene.h"

#include "engine/Drawing/Camera.h"
#include "engine/Drawing/View.h"
#include "engine/Scene/Registration.h"
#include "engine/Tweens/Tweens.h"
#include "game/Gameplay/Dispensary/DispensaryController.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/OutdoorScene/OutdoorSceneController.h"
#include "game/Gameplay/Processing/ProcessingRoomController.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/Util/PoolManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GameScene> RegisteredGameScene;

}  // namespace

void GameScene::PoolSettings::Fields(Engine::FieldList& f) {
  f("FloatingText", FloatingText);
  f("TapIndicator", TapIndicator);
}

float GameScene::WorldUnitsPerPixel() const {
  const float pixelsPerUnit = Engine::View::PixelsPerUnit();
  // A view without a size gives 0 instead of a division by zero; at 4 pixels a unit the result is
  // 0.25.
  return pixelsPerUnit > 0 ? 1 / pixelsPerUnit : 0;
}

Engine::Vector2 GameScene::ScreenCenter() const { return Engine::View::Center(); }

Engine::Ref<PlotComponent> GameScene::FindPlot(int index) {
  return GrowRoom ? GrowRoom->FindPlot(index) : nullptr;
}

std::vector<Engine::Ref<PlotComponent>> GameScene::GetPlotComponents() const {
  if (!GrowRoom) return {};
  return Engine::FindAllBelow<PlotComponent>(*GrowRoom->PlotsRoot, Engine::Among::All);
}

void GameScene::Shake() {
  // A shake that began during another would end where that one had left the scene.
  Engine::Tweens::Complete(Object());
  Engine::ShakePosition(Object(), 20, 0.5f, {.Vibrato = 100});
}

void GameScene::Started() { StartTimestamp = TimeManager::Time(); }

void GameScene::Step() {
  // Without a game state the floor counts as moving.
  const bool isStill = gameState() && !locationState()->IsPlayed();
  if (std::exchange(_isStill, isStill) == isStill) return;
  // Reached only when the answer has changed, and done for the children alone, because this Step
  // has to go on in order to release them.
  Object().ForEachChild([=](Engine::SceneObject& part) { part.SetStill(isStill); });
}

void GameScene::Fields(Engine::FieldList& f) {
  f("Camera", camera);
  f("GrowRoom", GrowRoom);
  f("ProcessingRoom", ProcessingRoom);
  f("Dispensary", Dispensary);
  f("Outdoors", Outdoors);
  f("ObjectPooling", ObjectPooling);
  f("WorldCenter", WorldCenter);
}

}  // namespace Tovra
