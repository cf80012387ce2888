#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// One node of a skill tree.
struct SkillTreeSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  bool IsStartingNode() const { return Row == 3 && Col == 1; }
  // Whether the other node lies one step "N", "SE" and so on from here. Any other text leads nowhere.
  bool LeadsTo(std::string_view direction, const SkillTreeSetting& other) const;

  std::string Key;
  int Row = 0;
  int Col = 0;
  std::vector<std::string> ConnectedNodeDirections;
  std::string Name;
  std::string Description;
  std::string EffectDescription;
  std::string Icon;
  std::string SkillType;
  // "All", a country or a role, and empty for a type that needs none.
  std::string SkillTarget;
};

}  // namespace Tovra
