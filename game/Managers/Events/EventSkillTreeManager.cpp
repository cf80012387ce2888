/*
 * Keeps a live event's skill tree in step with the player's progress. Lookups start from a node in
 * the settings of the current location and follow its key to the saved record, and either half may
 * be missing. CheckForUnlockedNodes turns met requirements into records. It runs at creation,
 * after level-ups, moves, prestige and a configuration reload, and last in ResetSkillTree, which
 * empties the records and needs it to give the first nodes theirs again.
 */
#include "game/Managers/Events/EventSkillTreeManager.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/RateMarks.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/EventSkillTreeConfig.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<EventSkillTreeManager> RegisteredEventSkillTreeManager;

// Missing where the player stands at no event. The methods that walk all nodes ask HasOwnSkillTree
// before they use it.
const Engine::Ptr<EventBalanceSetting>& Balance() {
  const auto& event = EventSkillTreeManager::eventSetting();
  return event ? event->BalanceSettings() : NoRecord<EventBalanceSetting>;
}

const Engine::Ptr<SkillState>& RecordOf(const Engine::Ptr<SkillTreeSetting>& node) {
  return node ? EventSkillTreeManager::FindSkillState(node->Key) : NoRecord<SkillState>;
}

}  // namespace

const Engine::Ptr<EventState>& EventSkillTreeManager::eventState() {
  return EventManager::ActivePlayerEvent();
}

const Engine::Ptr<EventSetting>& EventSkillTreeManager::eventSetting() {
  return EventManager::CurrentLocationEventSetting();
}

const Engine::Ptr<SkillTreeSetting>& EventSkillTreeManager::FindSkillSettingAtAddress(int row, int column) {
  if (!Balance()) return NoRecord<SkillTreeSetting>;
  return FirstRecord(Balance()->EventSkills,
                     [=](const SkillTreeSetting& node) { return node.Row == row && node.Col == column; });
}

const Engine::Ptr<SkillState>& EventSkillTreeManager::FindSkillStateAtAddress(int row, int column) {
  return RecordOf(FindSkillSettingAtAddress(row, column));
}

const Engine::Ptr<SkillState>& EventSkillTreeManager::FindSkillState(std::string_view key) {
  const auto& event = eventState();
  return event && !key.empty() ? FindRecord(event->AllSkills, key) : NoRecord<SkillState>;
}

const Engine::Ptr<SkillState>& EventSkillTreeManager::FindStateBySkillType(std::string_view skillType,
                                                                           std::string_view skillTarget) {
  return eventState() ? RecordOf(GameSettingsManager::FindEventSkillByType(skillType, skillTarget))
                      : NoRecord<SkillState>;
}

// The reference is to the map's own slot. A record is made only when the slot is empty, so a
// second call with the same key returns the same record, levels included.
const Engine::Ptr<SkillState>& EventSkillTreeManager::FindOrCreateSkillState(std::string_view key) {
  if (!eventState()) return NoRecord<SkillState>;
  Engine::Ptr<SkillState>& record = eventState()->AllSkills.FindOrAdd(key);
  if (!record) record = Engine::MakePtr<SkillState>(key);
  return record;
}

bool EventSkillTreeManager::CanAffordNodeUpgrade() {
  return EventManager::CurrentKind().HasOwnSkillTree &&
         std::ranges::any_of(Balance()->EventSkills, [](const auto& node) {
           // A node without a record is passed over even when its requirements are met:
           // CheckForUnlockedNodes has to give it one first.
           const auto& record = RecordOf(node);
           return record && node->AreUnlockRequirementsMet(true) && record->CanAffordLevelUp();
         });
}

// Points held and points spent both count, so the answer survives spending and a reset: one point
// earned and spent is 0 held and 1 spent, and after the reset 1 held and 0 spent.
bool EventSkillTreeManager::HasEarnedFirstSkillPoint() {
  const auto& event = eventState();
  return event && (event->TotalSkillPointsSpent > 0 || event->SkillPoints > 0);
}

void EventSkillTreeManager::CheckForUnlockedNodes() {
  if (!EventManager::CurrentKind().HasOwnSkillTree) return;
  // A copy of the pointer, not a reference: listeners called in the loop may change which event is
  // current, and the nodes walked here must outlast that.
  const auto balance = Balance();
  for (const auto& node : balance->EventSkills) {
    // A node that has its record is skipped, so repeated checks do not announce it again.
    if (RecordOf(node) || !node->AreUnlockRequirementsMet(true)) continue;
    if (FindOrCreateSkillState(node->Key)) GameEvents::Trigger_OnSkillUnlocked(node);
  }
}

void EventSkillTreeManager::ResetSkillTree() {
  const Engine::Ptr<EventState> event = eventState();
  if (!event) return;

  // Collected before the map is cleared, since the announcements below still need the records.
  // Those not unlocked go without a word.
  std::vector<Engine::Ptr<SkillState>> removed;
  for (const auto& [key, record] : event->AllSkills) {
    if (record && record->IsUnlocked()) removed.push_back(record);
  }
  // With 5 points held and 12 spent, this leaves 17 held and 0 spent. The sum stops at the limit
  // of its type instead of overflowing.
  event->SkillPoints =
      SafeConvert::SaturatingAdd(event->SkillPoints, std::exchange(event->TotalSkillPointsSpent, 0));
  event->AllSkills.Clear();
  // Comes before the announcements, so that a listener asking for rates does not get those
  // reckoned with the removed skills.
  RateMarks::EverythingChanged();
  for (const auto& record : removed) GameEvents::Trigger_OnSkillLevelUp(record);
  CheckForUnlockedNodes();
  AnalyticsManager::Send("event_skill_tree_reset");
}

void EventSkillTreeManager::Created() {
  CheckForUnlockedNodes();
  GameEvents::OnSkillLevelUp.Subscribe(*this, [](const Engine::Ptr<SkillState>& skill) {
    // A reset announces the records that it has removed, and checks once when all have been heard of.
    if (FindSkillState(skill->Key) == skill) CheckForUnlockedNodes();
  });
  GameEvents::OnLocationChanged.Subscribe(*this, [](const auto&...) { CheckForUnlockedNodes(); });
  // A renovation that keeps the layout is no journey.
  GameEvents::OnPrestige.Subscribe(*this, [](const auto&...) { CheckForUnlockedNodes(); });
}

// The fallback serves both where there is no event and where the event has no entry of that name.
// An entry that exists wins, whatever its value.
int EventSkillTreeManager::GetEventSettingInt(std::string_view name, int fallback) {
  if (!Balance()) return fallback;
  const auto& entry =
      FirstRecord(Balance()->EventSkillTreeSettings,
                  [name](const EventSkillTreeConfig& tunable) { return tunable.Key == name; });
  return entry ? entry->ValueInt() : fallback;
}

}  // namespace Tovra
