/*
 * Checks the skill tree of the main game and that of an event by one set of rules, so a change to
 * the shared check touches both. Each entry point bundles skills, levels and requirements with a
 * flag for the event; the walk then goes over the skills for type, position and levels, and after
 * that over levels and requirements for keys that lead nowhere. Nothing is returned: breaches are
 * reported through the places that the rows carry.
 */
#include "game/Setting/Check/Balance.h"
#include "game/Setting/Check/Rules.h"
#include "game/Setting/SkillDependencySetting.h"
#include "game/Setting/SkillTreeSkills.h"

namespace Tovra::Check {
namespace {

using Skill = Row<SkillTreeSetting>;

// That of the main game or of an event.
struct SkillTree {
  Rows<SkillTreeSetting> Skills;
  Rows<SkillUpgradeLevelSetting> Levels;
  Rows<SkillDependencySetting> Requirements;
  // Admits "EventRenoLevel" as a requirement and refuses the skill types that are for the main
  // game only.
  bool IsOfEvent = false;
};

void CheckType(const Document& document, const Skill& skill, bool isOfEvent) {
  static const Ids types(std::begin(SkillTreeSkills::All), std::end(SkillTreeSkills::All));
  const bool isKnown = skill["SkillType"].ExpectAmong(types, skill->SkillType, "type of skill");
  // An unknown type has been reported just above, so it passes here and one mistake does not give
  // two findings.
  skill["SkillType"].Expect(
      !isKnown || !isOfEvent ||
          std::ranges::count(SkillTreeSkills::OfMainGameOnly, std::string_view(skill->SkillType)) == 0,
      "this type of skill does nothing at an event");
  // The two branches below replace this set instead of adding to it, so it counts only for the
  // other types.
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

void CheckPlace(const Rows<SkillTreeSetting>& skills, const Skill& skill) {
  // The skill must come from this same list: it then finds at least itself, which keeps All[0]
  // within bounds. Of three skills in one place the second and third are reported, both naming the
  // first.
  const auto sharers =
      skills.Where(&SkillTreeSetting::Row, skill->Row).Where(&SkillTreeSetting::Col, skill->Col);
  skill.Expect(sharers.All[0].Record == skill.Record,
               "stands in the place of " + Quoted(sharers.All[0]->Key));
  const Place directions = skill["ConnectedNodeDirections"];
  directions.Expect(skill->IsStartingNode() || !skill->ConnectedNodeDirections.empty(),
                    "a skill without a neighbour never opens");
  for (const std::string& direction : skill->ConnectedNodeDirections) {
    // Records are compared by address, so a skill is never its own neighbour, while another row
    // with an equal key still counts.
    const auto neighbours = skills.Where(
        [&](const auto& other) { return &other != skill.Record && skill->LeadsTo(direction, other); });
    directions.Expect(!neighbours.empty(), "there is no skill in the direction " + Quoted(direction));
  }
}

void CheckRequirement(const Document& document, const SkillTree& tree, const Ids& skillIds,
                      const Row<SkillDependencySetting>& requirement) {
  requirement["Key"].ExpectAmong(skillIds, requirement->Key, "skill");
  const Place id = requirement["RequirementId"];
  if (requirement->RequirementType == "Country") {
    id.ExpectAmong(document.CountryIds, requirement->RequirementId, "country");
  } else if (tree.IsOfEvent && requirement->RequirementType == "EventRenoLevel") {
    requirement["RequiredLevel"].Expect(requirement->RequiredLevel > 1, "holds before any renovation");
  } else if (requirement->RequirementType != "Skill") {
    requirement["RequirementType"].Report(R"(must be "Skill", "Country" or, at an event, "EventRenoLevel")");
  } else if (id.ExpectAmong(skillIds, requirement->RequirementId, "skill")) {
    // The number of level rows serves as the top level, which fits because CheckTree wants levels
    // numbered from 1 without gaps. With levels 1, 2 and 3 a required level of 4 is reported and 3
    // passes.
    const auto levels = tree.Levels.Where(&SkillUpgradeLevelSetting::Key, requirement->RequirementId);
    requirement["RequiredLevel"].Expect(requirement->RequiredLevel <= std::ssize(levels.All),
                                        "lies above the top level of that skill");
  }
}

void CheckTree(const Document& document, const SkillTree& tree) {
  const auto& [skills, levels, requirements, isOfEvent] = tree;
  const Ids skillIds = skills.IdsOf(&SkillTreeSetting::Key);
  const Ids withRequirement = requirements.IdsOf(&SkillDependencySetting::Key);
  skills.ExpectUnique("Key", &SkillTreeSetting::Key);
  // A tree without any skills passes, since there is nothing to start.
  skills.Expect(skills.empty() || !skills.Where(&SkillTreeSetting::IsStartingNode).empty(),
                "the tree starts at row 3, column 1, where no skill stands");
  for (const Skill& skill : skills) {
    CheckType(document, skill, isOfEvent);
    CheckPlace(skills, skill);
    skill.Expect(skill->IsStartingNode() || withRequirement.contains(skill->Key),
                 "needs a requirement, or it opens its neighbours from the start");
    // Level 1 must exist and higher ones must follow without a gap: no rows report level 1 as
    // missing, and levels 1 and 3 report level 2.
    levels.Where(&SkillUpgradeLevelSetting::Key, skill->Key)
        .ExpectNumbered("Level", &SkillUpgradeLevelSetting::Level, 1, 1, "level",
                        " of " + Quoted(skill->Key));
  }
  // The loop above only looks up levels by the keys of existing skills, so a level that belongs to
  // none shows up only here.
  for (const auto& level : levels) {
    level["Key"].ExpectAmong(skillIds, level->Key, "skill");
    level["SkillPointCost"].Expect(level->SkillPointCost >= 1, "a level without a price cannot be bought");
  }
  for (const auto& requirement : requirements) CheckRequirement(document, tree, skillIds, requirement);
}

}  // namespace

void CheckSkills(const Document& document) {
  CheckTree(document, {document.Skills, document.SkillLevels,
                       Rows(document["skillDependencies"], document.Settings.SkillDependencies)});
}

// Places come from the balance, so findings point into it, while countries are still looked up in
// the document.
void CheckEventSkills(const Document& document, const Balance& balance) {
  CheckTree(document, {Rows(balance["eventSkills"], balance->EventSkills),
                       Rows(balance["eventSkillLevels"], balance->EventSkillUpgradeLevels),
                       Rows(balance["eventSkillDependencies"], balance->EventSkillDependencies), true});
}

}  // namespace Tovra::Check
