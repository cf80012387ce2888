/*
 * Looks up a goal's kind by type in an index built from both tables on first use.
 */
#include "game/Managers/Goals/GoalKind.h"

#include <unordered_map>

namespace Tovra {

const GoalKind* GoalKind::Find(std::string_view type) {
  static const auto kinds = [] {
    std::unordered_map<std::string_view, const GoalKind*> byType;
    for (const auto table : {MainGoalKinds(), EventGoalKinds()}) {
      // For a repeated type the first row wins.
      for (const GoalKind& kind : table) byType.emplace(kind.Type, &kind);
    }
    return byType;
  }();
  const auto kind = kinds.find(type);
  return kind == kinds.end() ? nullptr : kind->second;
}

}  // namespace Tovra
