/*
 * Checks ladders of milestones, whose levels must rise from row to row, for two record types
 * through one template. The overloads of TableIndexOf let it treat both alike, with 0 as the table
 * where the type has none.
 */
#pragma once

#include <map>

#include "game/Setting/Check/Rows.h"
#include "game/Setting/PlotMilestoneSetting.h"

namespace Tovra::Check {

inline int TableIndexOf(const MilestoneSetting&) { return 0; }
inline int TableIndexOf(const PlotMilestoneSetting& milestone) { return milestone.PlotIndex; }

// One list holds a ladder for all the locations and others for single ones and tables.
template <class Milestone>
void CheckMilestones(const Rows<Milestone>& milestones, const Ids& locationIds) {
  // The last level of each ladder by location and table, so ladders may be mixed in one list.
  std::map<std::pair<std::string, int>, int> reached;
  for (const auto& milestone : milestones) {
    milestone["lid"].ExpectEmptyOrAmong(locationIds, milestone->LocationId,
                                        "location in this country with the id");
    // A known ladder is left as it is, so ladder->second still holds the level before.
    const auto [ladder, isFirst] =
        reached.try_emplace({milestone->LocationId, TableIndexOf(*milestone.Record)});
    if (isFirst) {
      milestone.Expect(milestone->Level == 1 && milestone->AllBoosts().empty(),
                       "the first milestone must be level 1 without a boost");
    } else {
      milestone["l"].Expect(milestone->Level > ladder->second, "levels must rise");
    }
    ladder->second = milestone->Level;
  }
  const Ids served = milestones.IdsOf(&Milestone::LocationId);
  // An empty id serves all the locations. Otherwise each needs a ladder, and std::ranges::includes
  // relies on both sets being sorted.
  milestones.Expect(served.contains("") || (!served.empty() && std::ranges::includes(served, locationIds)),
                    "without milestones nothing can be upgraded");
}

void CheckMilestoneDrops(const Rows<PlotMilestoneSetting>& milestones, const Ids& lootTables);

}  // namespace Tovra::Check
