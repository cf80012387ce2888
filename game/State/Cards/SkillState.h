#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// One node of a skill tree.
struct SkillState : BaseNonComponent {
  SkillState() = default;
  explicit SkillState(std::string_view key) : Key(key) {}

  void Fields(Engine::FieldList& f);

  std::string Key;
  int Level = 0;
  int LastUpgradeLevelSeen = 0;
};

}  // namespace Tovra
