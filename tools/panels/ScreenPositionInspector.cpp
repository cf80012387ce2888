/*
 * Finds a scene object by name or path, shows its world and screen position and lets a drag move
 * it. Inspect chooses the object, which Draw then reads anew at each drawing, so movement by the
 * game shows too. ReadOnly both greys out the drag field and stops MoveTo.
 */
#include "tools/panels/ScreenPositionInspector.h"

#include <imgui.h>

#include <algorithm>

#include "engine/Drawing/View.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "tools/panels/MarkedText.h"

namespace Tools::Panels {

using namespace Engine;

bool ScreenPositionInspector::Inspect(std::string_view path) {
  _object = path.empty() ? nullptr : FindByPath(World::Current().Root(), path);
  return static_cast<bool>(_object);
}

void ScreenPositionInspector::MoveTo(Vector2 screenPosition) {
  if (!_object || ReadOnly) return;
  const auto [width, height] = Platform::Current().ScreenSize();
  const auto bound = [](float value, int size) {
    const auto length = static_cast<float>(size);
    // On a screen 1000 pixels wide the range is -1000 to 2000. The comparison is false for a value
    // that is not a number, which therefore becomes the lower bound.
    return value >= -length ? std::min(value, 2 * length) : -length;
  };
  _object->transform().SetWorldPosition(
      View::PixelToWorld({bound(screenPosition.X, width), bound(screenPosition.Y, height)}));
}

void ScreenPositionInspector::Draw() {
  if (ImGui::InputTextWithHint("##Path", "An object's name, or a path: HUD/Store", _path, sizeof _path))
    Inspect(_path);
  ImGui::Checkbox("Only read", &ReadOnly);
  if (!_object) return ImGui::TextUnformatted("No active object has that name.");
  const Vector2 world = _object->transform().WorldPosition();
  Vector2 screen = View::WorldToPixel(world);
  DrawMarkedText(_object->Path());
  DrawMarkedText(Format("In the world: {0}, ", world.X) + Format("{0}", world.Y));
  ImGui::BeginDisabled(ReadOnly);
  // ImGui writes two floats from this address on, so Y must directly follow X in Vector2.
  if (ImGui::DragFloat2("On the screen", &screen.X, 1, 0, 0, "%.1f")) MoveTo(screen);
  ImGui::EndDisabled();
}

}  // namespace Tools::Panels
