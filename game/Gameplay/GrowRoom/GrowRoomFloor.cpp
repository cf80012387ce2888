/*
 * Stretches a skin's floor and window strips to the room's width plus a fixed surplus, skipping a
 * strip that is not set; a room 3000 wide gets strips of 5000.
 */
#include "game/Gameplay/GrowRoom/GrowRoomFloor.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/SceneObject.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<GrowRoomFloor> RegisteredGrowRoomFloor;

void GrowRoomFloor::RefreshFloor(float roomWidth) {
  for (const Ref<SceneObject>& strip : {_floor, _window}) {
    if (strip) strip->transform().SetWidth(roomWidth + ROOM_WIDTH_PADDING);
  }
}

void GrowRoomFloor::Fields(FieldList& f) {
  f("floor", _floor);
  f("window", _window);
}

}  // namespace Tovra
