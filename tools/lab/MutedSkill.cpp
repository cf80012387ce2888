/*
 * Changes the settings it is given in place: the boost at each level of one skill becomes the
 * value without effect, and prices stay untouched. A key that no skill bears changes nothing.
 */
#include "tools/lab/MutedSkill.h"

#include <algorithm>

#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"

namespace Tools::Lab {

void MuteSkill(const std::vector<Engine::Ptr<Tovra::SkillTreeSetting>>& skills,
               const std::vector<Engine::Ptr<Tovra::SkillUpgradeLevelSetting>>& levels,
               std::string_view key) {
  using namespace Tovra::SkillTreeSkills;
  // The boost of all others is a share or a number.
  constexpr std::string_view Factors[] = {TapPower,  TrimmerSpeed,   BottlerSpeed,     CustomerRate,
                                          BeltSpeed, CollectorSpeed, AdViewDuration2x, RoomUnlockPower};
  const auto skill = std::ranges::find_if(skills, [&](const auto& one) { return one->Key == key; });
  if (skill == skills.end()) return;
  // A factor is neutral at 1, since 0 would wipe out what it multiplies. A share or number is
  // neutral at 0, since 1 would still add something.
  const bool isFactor = std::ranges::count(Factors, (*skill)->SkillType) > 0;
  for (const auto& level : levels) {
    if (level->Key == key) level->BoostValue = isFactor ? 1 : 0;
  }
}

}  // namespace Tools::Lab
