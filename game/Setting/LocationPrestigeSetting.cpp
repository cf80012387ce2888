/*
 * Binds a renovation record to its document fields and decides which multiplier applies.
 */
#include "game/Setting/LocationPrestigeSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Setting/DefaultSettings.h"

namespace Tovra {

void LocationPrestigeSetting::Fields(Engine::FieldList& f) {
  f("l", LocationId);
  f("n", Number);
  f("c", _defaultCost);
  f("m", mMultiplierFromConfig);
  f("mm", ManagerCostMultiplier);
}

// The tunable is read at each call and not stored in the record. Number 1 at location "1" and
// Number 0 at location "2" both give the configured value.
double LocationPrestigeSetting::Multiplier() const {
  return LocationId == "1" && Number == 0 ? defaultSettings().NewFtueRenovation1Multiplier
                                          : mMultiplierFromConfig;
}

}  // namespace Tovra
