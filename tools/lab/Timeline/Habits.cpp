/*
 * Keeps one set for the whole program of the habits a scripted player goes without: LeaveOut adds
 * to it by name, and Has is true for whatever is not in it.
 */
#include "tools/lab/Timeline/Habits.h"

#include <algorithm>
#include <iterator>
#include <set>
#include <stdexcept>
#include <string>

namespace Tools::Lab::Habits {
namespace {

// In the order of Habit.
constexpr std::string_view Names[] = {
    "renovations", "golden-tables", "manager-levels", "shifts", "replanting", "strain-levels", "research",
    "crates",      "goals",         "gems",           "boosts", "deals",      "power",         "cube-price"};

std::set<Habit>& LeftOut() {
  static std::set<Habit> habits;
  return habits;
}

}  // namespace

std::span<const std::string_view> All() { return Names; }

void LeaveOut(std::string_view names) {
  while (!names.empty()) {
    // For "goals,gems" this takes "goals" and drops six characters with the comma, then takes
    // "gems" and drops the last four.
    const std::string_view name = names.substr(0, names.find(','));
    const auto found = std::ranges::find(Names, name);
    if (found == std::end(Names)) {
      std::string known;
      for (const std::string_view one : Names) known.append(known.empty() ? "" : ", ").append(one);
      throw std::invalid_argument("--without takes " + known);
    }
    // The position in Names becomes the enum value, so both lists must keep the same order.
    LeftOut().insert(static_cast<Habit>(found - std::begin(Names)));
    names.remove_prefix(std::min(names.size(), name.size() + 1));
  }
}

bool Has(Habit habit) { return !LeftOut().contains(habit); }

}  // namespace Tools::Lab::Habits
