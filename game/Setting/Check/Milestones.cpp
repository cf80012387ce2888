/*
 * Checks that a milestone with a drop names a known kind of drop and a value that fits it. A loot
 * table is looked up among the ids that the caller gives, while the other kinds need an amount.
 */
#include "game/Setting/Check/Milestones.h"

#include "game/Setting/Rewards/MilestoneDropTypes.h"

namespace Tovra::Check {
namespace {

void CheckDrop(const Row<PlotMilestoneSetting>& milestone, const Ids& lootTables) {
  static const Ids amounts = {std::string(MilestoneDropTypes::Tokin), std::string(MilestoneDropTypes::Gear),
                              std::string(MilestoneDropTypes::EventSkillPoint),
                              std::string(MilestoneDropTypes::Gem)};
  // Without a kind there is no drop, so the value is not looked at.
  if (milestone->MilestoneDropType.empty()) return;
  if (milestone->MilestoneDropType == MilestoneDropTypes::LootTable) {
    milestone["mdv"].ExpectAmong(lootTables, milestone->mDropValueString, "loot table");
  } else if (milestone["mdt"].ExpectAmong(amounts, milestone->MilestoneDropType, "kind of drop")) {
    // Reached only for a known kind, so an unknown one gets a single finding.
    milestone["mdv"].Expect(milestone->DropValue() > 0, "must be a whole number above 0");
  }
}

}  // namespace

void CheckMilestoneDrops(const Rows<PlotMilestoneSetting>& milestones, const Ids& lootTables) {
  for (const auto& milestone : milestones) CheckDrop(milestone, lootTables);
}

}  // namespace Tovra::Check
