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
    segment["xMin"].Expect(curve[i].xMin <= curve[i - 1].xMax + 1LL, "leaves a gap after the segment before");
  }
}

// Each formula only rises or only falls, so the ends of the segments tell all.
void CheckValues(const Place& place, std::span<const CurveSetting> curve, int topLevel) {
  std::set<int> levels = {1, topLevel};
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

void CheckRoom(const Document& document, const std::string& locationId,
               std::initializer_list<const char*> prefixes,
               const std::vector<Engine::Ptr<MilestoneSetting>>& milestones) {
  int topLevel = 1;
  for (const auto& milestone : milestones) {
    if (milestone && (milestone->LocationId.empty() || milestone->LocationId == locationId))
      topLevel = std::max(topLevel, milestone->Level);
  }
  for (const char* prefix : prefixes) {
    const Place place = document["curves"][prefix + locationId];
    const auto* curve = document.Settings.Curves.Find(prefix + locationId);
    place.Expect(curve, "is missing, which makes rates and prices negative");
    if (curve && !curve->empty()) CheckValues(place, *curve, topLevel);
  }
}

}  // namespace

void CheckCurves(const Document& document) {
  for (const auto& [id, curve] : document.Settings.Curves) CheckSegments(document["curves"][id], curve);
  for (const auto& country : document.Countries) {
    for (const auto& location : document.Locations.Where(&LocationGameSettings::CountryId, country->Id)) {
      CheckRoom(document, location->LocationId, {"bottlingProduction_", "bottlingLevel_"},
                country->ProcessingMilestones);
      CheckRoom(document, location->LocationId, {"dispensaryProfit_", "dispensaryLevel_"},
                country->DispensaryMilestones);
    }
  }
}

}  // namespace Tovra::Check
