/*
 * Sorts a country's table milestones into one bucket per location id, so that a place's milestones
 * are found by key instead of by a walk through the list.
 */
#include "game/Setting/Index/PlotMilestoneIndex.h"

#include "game/Setting/PlotMilestoneSetting.h"

namespace Tovra {

void LocationMilestones::Add(const Engine::Ptr<PlotMilestoneSetting>& milestone) {
  All.push_back(milestone);
  ByTable.Add(milestone, milestone->PlotIndex);
  ByTableAndPlace.Add(milestone, milestone->PlotIndex, milestone->LocationId, milestone->Country);
  if (milestone->LocationId.empty()) CountryWide.Add(milestone, milestone->Country);
}

PlotMilestoneIndex::PlotMilestoneIndex(RecordSpan<PlotMilestoneSetting> milestones) {
  for (const auto& milestone : milestones) _locations.FindOrAdd(milestone->LocationId).Add(milestone);
}

// A location with even one milestone of its own gets none of those without a location, because the
// two buckets are never merged.
const LocationMilestones* PlotMilestoneIndex::Find(std::string_view locationId) const {
  const LocationMilestones* own = _locations.Find(locationId);
  return own ? own : _locations.Find("");
}

}  // namespace Tovra
