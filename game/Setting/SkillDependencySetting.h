#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// One requirement of one skill.
struct SkillDependencySetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  bool IsRequirementMet() const;
  // In lower case, to stand inside a sentence.
  std::string RequirementDescription() const;

  std::string Key;
  std::string RequirementType;
  std::string RequirementId;
  int RequiredLevel = 0;
  // Counts on the first row of a skill only: "AND" asks for all its rows, anything else for one.
  std::string RequirementOp;
};

}  // namespace Tovra
