/*
 * Checks the curves that give rooms their rates and prices by level. Segments are checked for
 * shape over the whole table, then the four curves of a location for their values, up to the
 * highest level that its milestones reach. CheckCurves does both for the main game; events call
 * CheckSegments and CheckRooms with their own table and milestones.
 */
#include <cmath>

#include "game/Setting/Check/Rules.h"
#include "game/Setting/CurveValue.h"

namespace Tovra::Check {
namespace {

void CheckSegments(const Place& place, std::span<const CurveSetting> curve) {
  place.Expect(!curve.empty(), "a curve needs a segment");
  for (std::size_t i = 0; i < curve.size(); i++) {
    const Place segment = place.Element(i);
    segment["xMax"].Expect(curve[i].xMin <= curve[i].xMax, "must not be below xMin");
    if (i == 0) continue;
    segment["xMin"].Expect(curve[i].xMin > curve[i - 1].xMax, "overlaps the segment before");
    // Segments are closed ranges of whole levels: after 1 to 10 the next has to begin at 11, as 10
    // overlaps and 12 leaves a gap. The sum is done in long long because xMax + 1 would overflow
    // at the largest int.
    segment["xMin"].Expect(curve[i].xMin <= curve[i - 1].xMax + 1LL, "leaves a gap after the segment before");
  }
}

// Each formula only rises or only falls, so the ends of the segments tell all.
void CheckValues(const Place& place, std::span<const CurveSetting> curve, int topLevel) {
  std::set<int> levels = {1, topLevel};
  // With segments 1 to 10 and 11 to 50 and a top level of 30, the levels tried are 1, 10, 11 and
  // 30. The clamp needs a topLevel of at least 1, which is where CheckRoom starts.
  for (const CurveSetting& segment : curve)
    levels.insert({std::clamp(segment.xMin, 1, topLevel), std::clamp(segment.xMax, 1, topLevel)});
  for (const int level : levels) {
    const double value = CurveValue::Eval(curve, level);
    if (!std::isfinite(value) || value < 1) {
      return place.Report("must give a finite value of at least 1 at level " + std::to_string(level) +
                          ", since cash and bottles are whole");
    }
  }
}

void CheckRoom(const Place& place, const CurveTable& curves, const std::string& ownerId,
               std::initializer_list<const char*> prefixes, const MilestoneList& milestones) {
  int topLevel = 1;
  for (const auto& milestone : milestones) {
    // A milestone without a location id counts for whichever room is being checked.
    if (milestone && (milestone->LocationId.empty() || milestone->LocationId == ownerId))
      topLevel = std::max(topLevel, milestone->Level);
  }
  for (const char* prefix : prefixes) {
    const auto* curve = curves.Find(prefix + ownerId);
    place[prefix + ownerId].Expect(curve, "is missing, which makes rates and prices negative");
    // An empty curve is left to CheckSegments, which reports it.
    if (curve && !curve->empty()) CheckValues(place[prefix + ownerId], *curve, topLevel);
  }
}

}  // namespace

void CheckSegments(const Place& place, const CurveTable& curves) {
  for (const auto& [id, curve] : curves) CheckSegments(place[id], curve);
}

void CheckRooms(const Place& place, const CurveTable& curves, const std::string& ownerId,
                const MilestoneList& processing, const MilestoneList& dispensary) {
  CheckRoom(place, curves, ownerId, {"bottlingProduction_", "bottlingLevel_"}, processing);
  CheckRoom(place, curves, ownerId, {"dispensaryProfit_", "dispensaryLevel_"}, dispensary);
}

void CheckCurves(const Document& document) {
  const Place place = document["curves"];
  CheckSegments(place, document.Settings.Curves);
  for (const auto& country : document.Countries) {
    for (const auto& location : document.Locations.Where(&LocationGameSettings::CountryId, country->Id)) {
      CheckRooms(place, document.Settings.Curves, location->LocationId, country->ProcessingMilestones,
                 country->DispensaryMilestones);
    }
  }
}

}  // namespace Tovra::Check
