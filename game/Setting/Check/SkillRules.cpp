#include "game/Setting/Check/Rules.h"
#include "game/Setting/SkillDependencySetting.h"
#include "game/Setting/SkillTreeSkills.h"

namespace Tovra::Check {
namespace {

using Skill = Row<SkillTreeSetting>;

void CheckType(const Document& document, const Skill& skill) {
  static const Ids types(std::begin(SkillTreeSkills::All), std::end(SkillTreeSkills::All));
  skill["SkillType"].ExpectAmong(types, skill->SkillType, "type of skill");
  Ids targets = {""};
  if (skill->SkillType == SkillTreeSkills::ManagerCooldown) targets = {"Common", "Rare", "Epic", "Legendary"};
  if (skill->SkillType == SkillTreeSkills::Profit) {
    targets = document.CountryIds;
    targets.insert("All");
  }
  skill["SkillTarget"].Expect(
      targets.contains(skill->SkillTarget),
      "the game never asks for this type with the target " + Quoted(skill->SkillTarget));
}

void CheckPlace(const Document& document, const Skill& skill) {
  const auto sharers =
      document.Skills.Where(&SkillTreeSetting::Row, skill->Row).Where(&SkillTreeSetting::Col, skill->Col);
  skill.Expect(sharers.All[0].Record == skill.Record,
               "stands in the place of " + Quoted(sharers.All[0]->Key));
  const Place directions = skill["ConnectedNodeDirections"];
  directions.Expect(skill->IsStartingNode() || !skill->ConnectedNodeDirections.empty(),
                    "a skill without a neighbour never opens");
  for (const std::string& direction : skill->ConnectedNodeDirections) {
    const auto neighbours = document.Skills.Where(
        [&](const auto& other) { return &other != skill.Record && skill->LeadsTo(direction, other); });
    directions.Expect(!neighbours.empty(), "there is no skill in the direction " + Quoted(direction));
  }
}

void CheckRequirement(const Document& document, const Ids& skillIds,
                      const Row<SkillDependencySetting>& requirement) {
  requirement["Key"].ExpectAmong(skillIds, requirement->Key, "skill");
  const Place id = requirement["RequirementId"];
  if (requirement->RequirementType == "Country") {
    id.ExpectAmong(document.CountryIds, requirement->RequirementId, "country");
  } else if (requirement->RequirementType != "Skill") {
    requirement["RequirementType"].Report(R"(must be "Skill" or "Country")");
  } else if (id.ExpectAmong(skillIds, requirement->RequirementId, "skill")) {
    const auto levels =
        document.SkillLevels.Where(&SkillUpgradeLevelSetting::Key, requirement->RequirementId);
    requirement["RequiredLevel"].Expect(requirement->RequiredLevel <= std::ssize(levels.All),
                                        "lies above the top level of that skill");
  }
}

}  // namespace

void CheckSkills(const Document& document) {
  const auto& skills = document.Skills;
  const Ids skillIds = skills.IdsOf(&SkillTreeSetting::Key);
  const Rows requirements(document["skillDependencies"], document.Settings.SkillDependencies);
  const Ids withRequirement = requirements.IdsOf(&SkillDependencySetting::Key);
  skills.ExpectUnique("Key", &SkillTreeSetting::Key);
  skills.Expect(skills.empty() || !skills.Where(&SkillTreeSetting::IsStartingNode).empty(),
                "the tree starts at row 3, column 1, where no skill stands");
  for (const Skill& skill : skills) {
    CheckType(document, skill);
    CheckPlace(document, skill);
    skill.Expect(skill->IsStartingNode() || withRequirement.contains(skill->Key),
                 "needs a requirement, or it opens its neighbours from the start");
    document.SkillLevels.Where(&SkillUpgradeLevelSetting::Key, skill->Key)
        .ExpectNumbered("Level", &SkillUpgradeLevelSetting::Level, 1, 1, "level",
                        " of " + Quoted(skill->Key));
  }
  for (const auto& level : document.SkillLevels) {
    level["Key"].ExpectAmong(skillIds, level->Key, "skill");
    level["SkillPointCost"].Expect(level->SkillPointCost >= 1, "a level without a price cannot be bought");
  }
  for (const auto& requirement : requirements) CheckRequirement(document, skillIds, requirement);
}

}  // namespace Tovra::Check
