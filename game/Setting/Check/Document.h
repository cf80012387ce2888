#pragma once

#include "game/Setting/Check/Rows.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/Setting/StrainSetting.h"

namespace Tovra::Check {

// The configuration under check, with the lists and ids that several rules refer to.
struct Document : Place {
  Document(const Place& root, const GameSettings& settings);

  // The strongest that a skill of the type gets, or that one of the country's managers gives; 0 without any.
  float BestSkill(std::string_view type) const;
  float BestManagerBoost(std::string_view countryId, ManagerRoles role, BoosterTypes type) const;

  const GameSettings& Settings;
  DefaultSettings Defaults;
  Rows<CountrySetting> Countries;
  Rows<LocationGameSettings> Locations;
  Rows<StrainSetting> Strains;
  Rows<ManagerSetting> Managers;
  Rows<ManagerUpgradeSettings> ManagerUpgrades;
  Rows<SkillTreeSetting> Skills;
  Rows<SkillUpgradeLevelSetting> SkillLevels;

  Ids CountryIds;
  Ids LocationIds;
  Ids StrainIds;
  Ids ManagerIds;
  Ids CardIds;
  Ids BoostIds;
  Ids LootTableIds;
  Ids LootBoxIds;
};

}  // namespace Tovra::Check
