#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// One level of one skill.
struct SkillUpgradeLevelSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Key;
  int Level = 0;
  std::string SkillTarget;
  float BoostValue = 0;
  int SkillPointCost = 0;
};

}  // namespace Tovra
