/*
 * Swaps the outdoor art with the location and moves two markers to the ends of the scene. A
 * location change runs RefreshSkin, which resizes first and then asks for the skin; a grow room
 * expansion changes only the width, so it runs Resize alone. Started does the first full pass
 * itself.
 */
#include "game/Gameplay/OutdoorScene/OutdoorSceneController.h"

#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/LocationSkinManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<OutdoorSceneController> RegisteredOutdoorSceneController;

}  // namespace

void OutdoorSceneController::RefreshSkin() {
  Resize();
  LocationSkinManager::GetCurrentLocationSkinAsync(*this, [this](const LocationSkin& skin) {
    // The old art goes only when the skin has arrived. A skin without outdoor art leaves the root
    // empty.
    Quelmar::QuelmarTransformExtensions::DestroyChildrenImmediate(*LocationOutdoorArtRoot);
    if (skin.OutdoorSceneArt)
      Engine::Instantiate(*skin.OutdoorSceneArt, *LocationOutdoorArtRoot).SetActive(true);
  });
}

void OutdoorSceneController::Resize() {
  const bool hasRoom = GameScene::Instance() && GameScene::Instance()->GrowRoom;
  // Set before the markers are moved, because MaX reads it through SceneWidth. Without a grow room
  // it is 0, and the padding alone makes up the width.
  _roomWidth =
      hasRoom ? GameScene::Instance()->GrowRoom->GetGrowRoomWidth() + GrowRoomController::HORIZONTAL_PADDING
              : 0;
  const float y = MinPositionMarker->transform().WorldPosition().Y;
  MinPositionMarker->transform().SetWorldPosition({MinX(), y});
  // Both markers get the height of the minimum one.
  MaxPositionMarker->transform().SetWorldPosition({MaX(), y});
}

void OutdoorSceneController::Started() {
  GameEvents::OnLocationChanged.Subscribe(*this, &OutdoorSceneController::RefreshSkin);
  GameEvents::OnGrowRoomExpanded.Subscribe(*this, &OutdoorSceneController::Resize);
  RefreshSkin();
}

void OutdoorSceneController::Fields(Engine::FieldList& f) {
  f("SceneWidthPadding", SceneWidthPadding);
  f("MinMaxPositionExtra", MinMaxPositionExtra);
  f("MinPositionMarker", MinPositionMarker);
  f("MaxPositionMarker", MaxPositionMarker);
  f("LocationOutdoorArtRoot", LocationOutdoorArtRoot);
}

}  // namespace Tovra
