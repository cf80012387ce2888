/*
 * Finds a skill node's neighbours, requirements and top level by scanning whole tables and
 * matching on position or Key. CurrentList picks the table anew on each call, so one node can
 * answer differently once the current location changes. AreUnlockRequirementsMet joins the parts:
 * it asks the neighbours first and then the node's own dependency rows.
 */
#include "game/Setting/SkillTreeSetting.h"

#include <algorithm>
#include <cstdint>

#include "engine/Records/FieldList.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/SkillDependencySetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"

namespace Tovra {
namespace {

// Takes a pointer to the matching list in both settings types, so a single rule chooses the tree
// for nodes, dependencies and levels alike. An event that has its own skill tree must also have
// balance settings, as they are dereferenced here.
template <class List>
const List& CurrentList(List GameSettings::*inMainGame, List EventBalanceSetting::*inEvent) {
  const auto& event = GameSettingsManager::CurrentLocationEventSetting();
  return event && event->Kind().HasOwnSkillTree ? (*event->BalanceSettings()).*inEvent
                                                : GameSettingsManager::Settings().*inMainGame;
}

}  // namespace

void SkillTreeSetting::Fields(Engine::FieldList& f) {
  f("Key", Key);
  f("Row", Row);
  f("Col", Col);
  f("ConnectedNodeDirections", ConnectedNodeDirections);
  f("Name", Name);
  f("Description", Description);
  f("EffectDescription", EffectDescription);
  f("Icon", Icon);
  f("SkillType", SkillType);
  f("SkillTarget", SkillTarget);
}

bool SkillTreeSetting::LeadsTo(std::string_view direction, const SkillTreeSetting& other) const {
  // Three by three around the node; rows count downwards.
  constexpr std::string_view Directions[] = {"NW", "N", "NE", "W", "", "E", "SW", "S", "SE"};
  const auto* found = std::ranges::find(Directions, direction);
  // The index splits into a row and a column step: "NE" is 2, so 2 / 3 - 1 = -1 row and 2 % 3 - 1
  // = +1 column. Unknown text falls to 4, the centre, where both steps are 0.
  const std::int64_t cell = found != std::end(Directions) ? found - Directions : 4;
  return other.Row == Row + cell / 3 - 1 && other.Col == Col + cell % 3 - 1;
}

Engine::Ptr<SkillTreeSetting> SkillTreeSetting::GetNodeInDirection(std::string_view direction) const {
  for (const auto& node : CurrentList(&GameSettings::Skills, &EventBalanceSetting::EventSkills)) {
    if (LeadsTo(direction, *node)) return node;
  }
  return {};
}

std::vector<Engine::Ptr<SkillTreeSetting>> SkillTreeSetting::GetConnectedNodes() const {
  std::vector<Engine::Ptr<SkillTreeSetting>> nodes;
  for (const std::string& direction : ConnectedNodeDirections) {
    // A direction with no node in that cell drops out, so the result can be shorter than the list
    // of directions.
    if (auto node = GetNodeInDirection(direction)) nodes.push_back(std::move(node));
  }
  return nodes;
}

std::vector<Engine::Ptr<SkillDependencySetting>> SkillTreeSetting::GetDependencies() const {
  std::vector<Engine::Ptr<SkillDependencySetting>> own;
  for (const auto& row :
       CurrentList(&GameSettings::SkillDependencies, &EventBalanceSetting::EventSkillDependencies)) {
    // Table order is kept, because the operator is later read from the front row.
    if (row->Key == Key) own.push_back(row);
  }
  return own;
}

int SkillTreeSetting::MaxUpgradeLevel() const {
  int top = 0;
  for (const auto& row :
       CurrentList(&GameSettings::SkillUpgradeLevels, &EventBalanceSetting::EventSkillUpgradeLevels)) {
    if (row->Key == Key) top = std::max(top, row->Level);
  }
  return top;
}

bool SkillTreeSetting::AreUnlockRequirementsMet(bool checkNeighbours) const {
  if (IsStartingNode()) return true;
  // Passing false stops the walk after one step; two nodes that point at each other would
  // otherwise recurse without end.
  const auto isOpen = [](const auto& neighbour) { return neighbour->AreUnlockRequirementsMet(false); };
  // A node with no neighbours at all stays locked here, since none_of holds for an empty list.
  if (checkNeighbours && std::ranges::none_of(GetConnectedNodes(), isOpen)) return false;

  const auto rows = GetDependencies();
  const auto holds = [](const auto& row) { return row->IsRequirementMet(); };
  // No rows means no requirements: 0 == 0 is true, while any_of would give false. With two of
  // three rows met, "AND" fails and any other operator passes.
  if (rows.empty() || rows.front()->RequirementOp == "AND")
    return std::ranges::count_if(rows, holds) == std::ssize(rows);
  return std::ranges::any_of(rows, holds);
}

}  // namespace Tovra
