#pragma once

#include "game/Setting/Index/RecordIndex.h"

namespace Tovra {

// The table milestones that hold at one location, by the table and the place that they name.
struct LocationMilestones {
  void Add(const Engine::Ptr<PlotMilestoneSetting>& milestone);

  std::vector<Engine::Ptr<PlotMilestoneSetting>> All;
  GroupIndex<PlotMilestoneSetting, int> ByTable;
  // By table, location and country.
  GroupIndex<PlotMilestoneSetting, int, std::string_view, std::string_view> ByTableAndPlace;
  // Those that name no location, by country.
  AllByKey<PlotMilestoneSetting> CountryWide;
};

// The table milestones of one country, by location.
class PlotMilestoneIndex {
 public:
  PlotMilestoneIndex() = default;
  explicit PlotMilestoneIndex(RecordSpan<PlotMilestoneSetting> milestones);

  // The location's own, else those that name no location, else null.
  const LocationMilestones* Find(std::string_view locationId) const;

 private:
  KeyTable<LocationMilestones, std::string_view> _locations;
};

}  // namespace Tovra
