#pragma once

#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Setting/Forward.h"

namespace Tools::Lab {

// What is learned of that skill does nothing, and costs as much.
void MuteSkill(const std::vector<Engine::Ptr<Tovra::SkillTreeSetting>>& skills,
               const std::vector<Engine::Ptr<Tovra::SkillUpgradeLevelSetting>>& levels, std::string_view key);

}  // namespace Tools::Lab
