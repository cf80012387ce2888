/*
 * Finds the milestones of a table, from the narrowest set that has any to the widest. MilestonesAt
 * first picks the set for the table's location, from an event's balance or from the main game's
 * index by country. FindPlotMilestoneSettings then searches that set through its indexes, while
 * the last two methods apply similar rules to a list that the caller passes in. Whether the player
 * is in the reward test group, and whether they stand in an event, decides if location and country
 * count.
 */
#include "game/Setting/Lookups/MilestoneLookups.h"

#include <algorithm>
#include <iterator>

#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Lookups/EventLookups.h"
#include "game/Setting/Lookups/PlaceLookups.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/PlotSetting.h"

namespace Tovra {

using namespace Sources;

namespace {

using Milestones = std::vector<Engine::Ptr<PlotMilestoneSetting>>;

bool IsMilestoneRewardGroup() { return Player().IsInGroup(MilestoneLookups::RewardGroup); }

// In an event the place is left out of the key, even for players in the test group.
bool GoesByPlace() {
  return IsMilestoneRewardGroup() && !EventLookups::IsEventId(Player().CurrentLocationId());
}

const LocationMilestones* MilestonesAt(std::string_view locationId) {
  if (const auto& event = EventAt(locationId)) {
    // A card event has a single set for all its locations, so the location id is not needed beyond
    // finding the event.
    if (const EventBalanceIndex* balance = CardBalanceOf(event)) return &balance->CardPlotMilestones;
    return FindIn(BalanceOf(event), &EventBalanceIndex::PlotMilestones, locationId);
  }
  const auto& location = PlaceLookups::FindLocation(locationId);
  // The index is nested, first by country and then by location, so the location's record is needed
  // to learn its country. Null at either step means no milestones.
  const PlotMilestoneIndex* country =
      location ? Main().PlotMilestonesByCountry.Find(location->CountryId) : nullptr;
  return country ? country->Find(locationId) : nullptr;
}

}  // namespace

RecordSpan<PlotMilestoneSetting> MilestoneLookups::FindPlotMilestoneSettings(
    std::string_view plotKey, const Engine::Ptr<PlotSetting>& plotSetting) {
  const auto& plot = plotSetting ? plotSetting : PlaceLookups::FindPlot(plotKey);
  const LocationMilestones* milestones = plot ? MilestonesAt(plot->LocationId) : nullptr;
  if (!milestones) return {};

  // The place is the player's current one, whereas the set itself was chosen by the table's
  // location.
  RecordSpan<PlotMilestoneSetting> found =
      GoesByPlace() ? milestones->ByTableAndPlace.Find(plot->Index, Player().CurrentLocationId(),
                                                       Player().CurrentCountryId())
                    : milestones->ByTable.Find(plot->Index);
  // Players in the test group get the rows for their whole country before the step to all rows.
  if (found.empty() && IsMilestoneRewardGroup())
    found = milestones->CountryWide.Find(Player().CurrentCountryId());
  // The widest set is the last resort, so the result is empty only if the location has no
  // milestones at all.
  return found.empty() ? milestones->All : found;
}

RecordSpan<PlotMilestoneSetting> MilestoneLookups::GetPlotLocationMilestoneSettings(
    const Engine::Ptr<PlotSetting>& plotSetting) {
  const LocationMilestones* milestones = plotSetting ? MilestonesAt(plotSetting->LocationId) : nullptr;
  return milestones ? milestones->All : RecordSpan<PlotMilestoneSetting>();
}

Milestones MilestoneLookups::GetPlotMilestoneSettings(
    const Engine::Ptr<PlotSetting>& plotSetting, RecordSpan<PlotMilestoneSetting> locationPlotMilestones) {
  Milestones found;
  if (!plotSetting) return found;
  const bool goesByPlace = GoesByPlace();
  const std::string_view locationId = Player().CurrentLocationId();
  const std::string_view countryId = Player().CurrentCountryId();
  std::ranges::copy_if(locationPlotMilestones, std::back_inserter(found), [&](const auto& milestone) {
    // The table index must match in either case; location and country are compared only when the
    // player's place counts.
    return milestone->PlotIndex == plotSetting->Index &&
           (!goesByPlace || (milestone->LocationId == locationId && milestone->Country == countryId));
  });
  return found;
}

Milestones MilestoneLookups::GetMilestoneRewardGroupMilestones(
    const Engine::Ptr<PlotSetting>& plotSetting, RecordSpan<PlotMilestoneSetting> locationPlotMilestones) {
  Milestones found;
  if (!plotSetting) return found;
  const std::string_view countryId = Player().CurrentCountryId();
  std::ranges::copy_if(locationPlotMilestones, std::back_inserter(found), [&](const auto& milestone) {
    // An empty LocationId marks a row that holds for the whole country. The table's index is not
    // compared.
    return milestone->Country == countryId && milestone->LocationId.empty();
  });
  // Without a row for the country the caller gets the full list back.
  if (found.empty()) found.assign(locationPlotMilestones.begin(), locationPlotMilestones.end());
  return found;
}

}  // namespace Tovra
