#pragma once

#include <string>

#include "engine/Core/Ref.h"
#include "engine/Math/Vector2.h"
#include "engine/Scene/SceneObject.h"
#include "tools/panels/Panel.h"

namespace Tools::Panels {

// Tells where an object of the scene is, and puts it elsewhere on the screen unless it only reads.
class ScreenPositionInspector final : public Panel {
 public:
  bool ReadOnly = true;

  // By its name or a path. False, and nothing is inspected, where there is none.
  bool Inspect(std::string_view path);
  // In pixels, and at most a screen away from it.
  void MoveTo(Engine::Vector2 screenPosition);

  const char* Title() const override { return "Positions"; }
  void Draw() override;

 private:
  char _path[128] = "";
  Engine::Ref<Engine::SceneObject> _object;
};

}  // namespace Tools::Panels
