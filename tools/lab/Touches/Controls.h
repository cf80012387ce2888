#pragma once

#include <string>
#include <vector>

#include "engine/Math/Vector2.h"
#include "engine/Scene/SceneObject.h"

namespace Tools::Lab {

// Something that answers a tap now, and where.
struct Control {
  std::string Name;
  Engine::Vector2 Place;
};

// All that a finger can reach of the screens, the HUD and the floor, or of one branch.
std::vector<Control> FindControls(Engine::SceneObject& branch);

// To which the arrow on the floor leads the player; null while it leads nowhere.
Engine::Ref<Engine::SceneObject> FindMarkedControl();

// Nothing but the HUD stands before the floor.
bool IsFloorOpen();

}  // namespace Tools::Lab
