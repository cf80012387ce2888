/*
 * Builds the lists and id sets that the rules share, and answers how strong a skill or manager
 * boost can get. The constructor wraps the lists of the settings with the places where findings
 * belong and draws the ids from them. Both lookups first collect the keys that fit and then scan
 * the level or upgrade rows for those keys.
 */
#include "game/Setting/Check/Document.h"

#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"

namespace Tovra::Check {

// Members are initialised in the order the struct declares them, so the lists have to stay
// declared ahead of the ids drawn from them, and StrainIds ahead of CardIds. Defaults is a copy,
// which lets missing settings fall back to a default object.
Document::Document(const Place& root, const GameSettings& settings)
    : Place(root),
      Settings(settings),
      Defaults(settings.Defaults ? *settings.Defaults : DefaultSettings()),
      Countries(root["countries"], settings.Countries),
      Locations(root["locationSettings"], settings.LocationSettings),
      Strains(root["strains"], settings.Strains),
      Managers(root["managers"], settings.Managers),
      ManagerUpgrades(root["managerUpgrades"], settings.ManagerUpgrades),
      Skills(root["skills"], settings.Skills),
      SkillLevels(root["skillLevels"], settings.SkillUpgradeLevels),
      CountryIds(Countries.IdsOf(&CountrySetting::Id)),
      LocationIds(Locations.IdsOf(&LocationGameSettings::LocationId)),
      StrainIds(Strains.IdsOf(&StrainSetting::Key)),
      ManagerIds(Managers.IdsOf(&ManagerSetting::Key)),
      CardIds(StrainIds),
      BoostIds(Rows(root["consumableBoosts"], settings.ConsumableBoosts).IdsOf(&ConsumableBoostSetting::Key)),
      LootTableIds(Rows(root["lootTables"], settings.LootTables).IdsOf(&LootTableEntrySetting::TableId)),
      LootBoxIds(Rows(root["lootBoxes"], settings.LootBoxes).IdsOf(&LootBoxEntrySetting::BoxId)) {
  CardIds.insert(ManagerIds.begin(), ManagerIds.end());
}

float Document::BestSkill(std::string_view type) const {
  const Ids keys = Skills.Where(&SkillTreeSetting::SkillType, type).IdsOf(&SkillTreeSetting::Key);
  float best = 0;
  for (const auto& level : SkillLevels) {
    // Levels are separate rows tied to a skill by its key. Starting from 0 makes 0 the answer when
    // none match.
    if (keys.contains(level->Key)) best = std::max(best, level->BoostValue);
  }
  return best;
}

float Document::BestManagerBoost(std::string_view countryId, ManagerRoles role, BoosterTypes type) const {
  const Ids keys = Managers.Where(&ManagerSetting::CountryId, countryId)
                       .Where(&ManagerSetting::Role, role)
                       .IdsOf(&ManagerSetting::Key);
  float best = 0;
  for (const auto& upgrade : ManagerUpgrades) {
    if (!keys.contains(upgrade->ManagerId)) continue;
    // An upgrade carries two boosts, and either may be null or of another type.
    for (const auto& boost : {upgrade->Boost, upgrade->Boost2}) {
      if (boost && boost->BoosterType == type) best = std::max(best, boost->BoosterEffect);
    }
  }
  return best;
}

}  // namespace Tovra::Check
