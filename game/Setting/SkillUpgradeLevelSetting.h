#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// One level of one skill.
struct SkillUpgradeLevelSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  // "1.5x" or "12%", as suits the skill's type. A colour makes it rich text.
  std::string BoostValueFormatted(std::string_view colorHex = {}) const;
  std::string GetDescription() const;
  std::string GetEffectDescription(std::string_view colorHex = {}) const;

  std::string Key;
  int Level = 0;
  std::string SkillTarget;
  float BoostValue = 0;
  int SkillPointCost = 0;
};

}  // namespace Tovra
