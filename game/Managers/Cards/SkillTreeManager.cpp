/*
 * Keeps the main game's skill tree as records in the saved business and finds them by key, by
 * address or by type. CheckForUnlockedNodes adds the records that are due at start, after boot, on
 * a config reload, after a level-up and on a change of location. ResetSkillTree refunds the
 * points, clears the records and then runs that same check. Spare points are exchanged for tokins
 * after boot and after a level-up, but not as part of a reset.
 */
#include "game/Managers/Cards/SkillTreeManager.h"

#include <algorithm>
#include <vector>

#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/RateMarks.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventSkillTreeManager.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/SpareResearch.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"
#include "game/Util/SafeConvert.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<SkillTreeManager> RegisteredSkillTreeManager;

// Lets the lookups chain: a setting that was not found gives the same empty result as a node
// without a record.
const Engine::Ptr<SkillState>& RecordOf(const Engine::Ptr<SkillTreeSetting>& node) {
  return node ? SkillTreeManager::FindSkillState(node->Key) : NoRecord<SkillState>;
}

}  // namespace

const Engine::Ptr<SkillTreeSetting>& SkillTreeManager::FindSkillSettingAtAddress(int row, int column) {
  return FirstRecord(GameSettingsManager::Settings().Skills,
                     [=](const SkillTreeSetting& node) { return node.Row == row && node.Col == column; });
}

const Engine::Ptr<SkillState>& SkillTreeManager::FindSkillStateAtAddress(int row, int column) {
  return RecordOf(FindSkillSettingAtAddress(row, column));
}

const Engine::Ptr<SkillState>& SkillTreeManager::FindSkillState(std::string_view key) {
  const auto& game = gameState();
  return game && !key.empty() ? FindRecord(game->Business->AllSkills, key) : NoRecord<SkillState>;
}

const Engine::Ptr<SkillState>& SkillTreeManager::FindStateBySkillType(std::string_view skillType,
                                                                      std::string_view skillTarget) {
  return RecordOf(GameSettingsManager::FindSkillByType(skillType, skillTarget));
}

const Engine::Ptr<SkillState>& SkillTreeManager::FindOrCreateSkillState(std::string_view key) {
  if (!gameState() || key.empty()) return NoRecord<SkillState>;
  // This is the slot in the saved collection itself, so assigning to it stores the record. A slot
  // that was just added is still null.
  Engine::Ptr<SkillState>& record = gameState()->Business->AllSkills.FindOrAdd(key);
  if (!record) record = Engine::MakePtr<SkillState>(key);
  return record;
}

// Spent points count as well, so the answer stays true once the last free one has been used.
bool SkillTreeManager::HasEarnedFirstSkillPoint() {
  return gameState() &&
         (gameState()->Totals->TotalSkillPointsSpent > 0 || gameState()->Business->SkillPoints > 0);
}

void SkillTreeManager::AddSkillPoints(int amount, std::string_view source) {
  if (gameState()) gameState()->AddSkillPoints(amount, source);
}

void SkillTreeManager::CheckForUnlockedNodes() {
  // An event with its own tree suspends the check. Nodes that become due meanwhile are picked up
  // by the OnLocationChanged listener on the way out.
  if (!gameState() || EventManager::CurrentKind().HasOwnSkillTree) return;
  for (const auto& node : GameSettingsManager::Settings().Skills) {
    // A node that has a record is skipped, so it is announced once and not again until a reset
    // clears the records. The record is made before the event, so listeners can already find it.
    if (RecordOf(node) || !node->AreUnlockRequirementsMet(true)) continue;
    if (FindOrCreateSkillState(node->Key)) GameEvents::Trigger_OnSkillUnlocked(node);
  }
}

void SkillTreeManager::ResetSkillTree() {
  const Engine::Ptr<GameState> game = gameState();
  if (!game) return;

  // Clear drops the records from the state, yet the events further down still have to name them,
  // so the unlocked ones are held here.
  std::vector<Engine::Ptr<SkillState>> removed;
  for (const auto& [key, record] : game->Business->AllSkills) {
    if (record && record->IsUnlocked()) removed.push_back(record);
  }
  // The spent total is zeroed in the same step that refunds it, so no point comes back twice. With
  // 4 free and 11 spent, 15 are free and 0 spent. The sum stops at the limit of int instead of
  // wrapping.
  game->Business->SkillPoints = SafeConvert::SaturatingAdd(
      game->Business->SkillPoints, std::exchange(game->Totals->TotalSkillPointsSpent, 0));
  game->Business->AllSkills.Clear();
  RateMarks::EverythingChanged();
  // Sent only after points and records have been changed, so listeners see the tree as already
  // reset. The listener in Started no longer finds these records and returns, so it neither checks
  // nor exchanges anything for them.
  for (const auto& record : removed) GameEvents::Trigger_OnSkillLevelUp(record);
  // Brings back fresh records for the nodes whose requirements are met with nothing learned.
  CheckForUnlockedNodes();
  AnalyticsManager::Send("skill_tree_reset");
}

void SkillTreeManager::ExchangeSparePoints() {
  if (!gameState()) return;
  const int tokins = SpareResearch::InTokins(gameState()->Business->SkillPoints, FirstLocationId);
  // Where the points come to less than one tokin they are kept.
  if (tokins < 1) return;
  // Emptied before the reward is given, so that a listener leading back here finds nothing left to
  // pay out a second time.
  gameState()->Business->SkillPoints = 0;
  RewardManager::GiveRewards(
      RewardsSource(ERewardSourceType::UNKNOWN, "spare-research", ERewardDisplayType::DOOBER, FirstLocationId)
          .Add(ERewardType::Tokins, tokins));
  Presentation::Current().ShowMessage(Strings::Format(
      Language::Lookup("spare-research", "All research is done! The points left over are now {0} tokins."),
      {std::to_string(tokins)}));
}

void SkillTreeManager::OnBootupCompleted() {
  CheckForUnlockedNodes();
  ExchangeSparePoints();
}

void SkillTreeManager::Started() {
  BaseGameManager::Started();
  GameEvents::OnSkillLevelUp.Subscribe(*this, [](const Engine::Ptr<SkillState>& skill) {
    // A reset announces the records that it has removed, and checks once when all have been heard of.
    if (FindSkillState(skill->Key) != skill) return;
    CheckForUnlockedNodes();
    ExchangeSparePoints();
  });
  // The way out of an event, where nothing is checked.
  GameEvents::OnLocationChanged.Subscribe(*this, [] { CheckForUnlockedNodes(); });
  CheckForUnlockedNodes();
}

}  // namespace Tovra
