/*
 * Fits the box that bounds the camera to the width of the floor and leads a player with nothing
 * planted to a table. Events only note that something has changed; LateStep then measures the
 * rooms once, hands the box to the camera and, if need be, starts the ride. GameScene, its grow
 * room, LeftEnd and draggableCamera must be in place by then.
 */
#include "game/Gameplay/Camera/GameScrollingArea.h"

#include "engine/Drawing/Drawable.h"
#include "engine/Input/BoxCollider.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GameScrollingArea> RegisteredGameScrollingArea;

// The last controls can be brought out from under them.
constexpr float WidthOfHudButtons = 130;
constexpr float NarrowerWhileReplanting = 100;
constexpr float LeadingSpeed = 900;
constexpr int TableInTheMiddle = 2;

}  // namespace

// Asks for the table by a fixed number, and only while the location has no assigned plot at all.
Engine::Ref<PlotComponent> GameScrollingArea::FirstEmptyTable() const {
  return locationState()->AssignedPlotCount() == 0 ? GameScene::Instance()->FindPlot(TableInTheMiddle)
                                                   : nullptr;
}

void GameScrollingArea::RefreshSize() {
  const GrowRoomController& room = *GameScene::Instance()->GrowRoom;
  const bool isReplanting =
      ReplantingModeManager::Instance() && ReplantingModeManager::Instance()->IsReplanting();
  // Offset and size of the box are local to this object, so each edge is brought from world into
  // local coordinates first.
  const float roomStart = transform().ToLocal(room.transform().WorldPosition()).X;
  const float left = isReplanting ? roomStart : transform().ToLocal(LeftEnd->transform().WorldPosition()).X;
  const float right =
      roomStart + room.GetGrowRoomWidth() + GrowRoomController::HORIZONTAL_PADDING + WidthOfHudButtons;

  Engine::BoxCollider& box = Engine::FindOrAdd<Engine::BoxCollider>(Object());
  // The box is laid out from its middle: edges at -400 and 1000 give an offset of 300 and a width
  // of 1400, before Offset and Padding.
  box.Offset = Offset + Engine::Vector2{(left + right) / 2, 0};
  // The middle stays put, so while replanting each side gives up 50.
  box.Size.X = right - left + Padding.X - (isReplanting ? NarrowerWhileReplanting : 0);
  // Must be set before the next line, which measures the view against it. The view then springs
  // into the new bounds instead of jumping.
  draggableCamera->rootBoundsCollider = box;
  draggableCamera->ConstrainToBounds(false);
}

// The rooms hear of the same events, some after this one.
void GameScrollingArea::Started() {
  // Measuring right in the event could read a room that has not yet taken in its new size.
  _changes.Follow(
      {GameEvents::OnGrowRoomExpanded, GameEvents::OnLocationChanged, GameEvents::OnReplantingModeChanged});
}

void GameScrollingArea::LateStep() {
  if (!_changes.HasChanged()) return;
  // Goes before the ride, whose goal is limited by the new bounds. The ride also drops the spring
  // that the refresh may have set.
  RefreshSize();
  // A newcomer would otherwise see only the grow room's wall.
  if (const Engine::Ref<PlotComponent> table = FirstEmptyTable())
    draggableCamera->ScrollToTransform(table->transform(), LeadingSpeed);
}

void GameScrollingArea::Fields(Engine::FieldList& f) {
  f("DraggableCamera", draggableCamera);
  f("LeftEnd", LeftEnd);
  f("Padding", Padding);
  f("Offset", Offset);
}

}  // namespace Tovra
