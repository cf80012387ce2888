#pragma once

#include <array>
#include <string_view>

#include "engine/Forward.h"
#include "engine/Math/Vector2.h"

namespace Tovra {

// A location's own look of the bottling machine. In a layout each part has a field of its name, and one with
// "Pos" after it.
struct BottlerSkinSO {
  struct Part {
    // None keeps the scene's sprite and position.
    const Engine::Sprite* sprite = nullptr;
    Engine::Vector2 Position;
  };

  static constexpr std::array<std::string_view, 17> PartNames{
      "Claw",           "Hopper",        "HopperFront",        "RightFront",        "RightBack",
      "Middle",         "Left",          "RightFrontAnimated", "RightBackAnimated", "MiddleAnimated",
      "LeftAnimated",   "ScreenOnL",     "ScreenOnR",          "ScreenOnMid",       "SirenOn",
      "SirenLightCone", "SirenLightGlow"};

  // In the order of their names.
  std::array<Part, PartNames.size()> Parts;

  void Fields(Engine::FieldList& f);
};

// Of the top belt and the machine's belt.
struct ConveyorSkinSO {
  const Engine::Sprite* ConveyorBase = nullptr;
  const Engine::Sprite* ConveyorEnd = nullptr;
  const Engine::Sprite* ConveyorLine = nullptr;
  Engine::Vector2 ConveyorBasePos;
  Engine::Vector2 ConveyorEndPos;
  Engine::Vector2 ConveyorLinePos;

  void Fields(Engine::FieldList& f);
};

struct TableConveyorSkinSO {
  const Engine::Sprite* TableConveyorBase = nullptr;
  const Engine::Sprite* TableConveyorLine = nullptr;

  void Fields(Engine::FieldList& f);
};

}  // namespace Tovra
