/*
 * Recording verbs for single skills and for research as a whole. The first sets and shows the
 * level of one skill, the second can learn everything or hand out points and then shows the points
 * and the earnings. Both work on the state directly and print after the change, so the numbers and
 * the checks include it.
 */
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Cards/SkillState.h"
#include "tools/lab/GameStages.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

void Skill(Session&, Engine::Arguments& arguments) {
  const auto expected = arguments.TakeText("--level");
  const auto given = arguments.TakeText("--set");
  const auto setting = GameSettingsManager::FindEventOrMainSkill(arguments.TakeWord("skill"));
  if (!setting) throw std::invalid_argument("there is no such skill");
  // There may be no state for a skill that exists in the settings. Then --set does nothing, and
  // the skill shows as locked at level 0.
  const auto& record = SkillTreeManager::FindEventOrMainSkillState(setting->Key);
  // Written as given, without comparing it to the highest level.
  if (record && given) record->Level = std::stoi(*given);
  const int level = record ? record->Level : 0;
  std::printf("    %s is %s, at level %d of %d\n", setting->Name.c_str(),
              record && record->IsUnlocked() ? "open" : "locked", level, setting->MaxUpgradeLevel());
  if (expected && std::stoi(*expected) != level) throw std::runtime_error("the skill is not at that level");
}

// Prints what research changes.
void Research(Session&, Engine::Arguments& arguments) {
  // Learning comes before the giving, so points from --give are added on top of what learning
  // leaves.
  if (arguments.TakeFlag("--all")) LearnEverything();
  // The number is passed on as it stands, with no test for being above 0.
  if (const auto points = arguments.TakeText("--give"))
    CurrentSkillTree::AddPoints(std::stoi(*points), "lab");
  const auto expected = arguments.TakeText("--points");
  std::printf("    %d points, %d spent; the business earns %s a second\n", CurrentSkillTree::Points(),
              CurrentSkillTree::PointsSpent(), Amount(GameStateQuery::Instance()->ProfitPerSecond()).c_str());
  // Compared after --give: the expected number must include the points just handed out.
  if (expected && std::stoi(*expected) != CurrentSkillTree::Points())
    throw std::runtime_error("there are other points");
}

const Session::Registration RegisteredSkillVerb{"skill", Skill};
const Session::Registration RegisteredResearchVerb{"research", Research};

}  // namespace
}  // namespace Tools::Lab
