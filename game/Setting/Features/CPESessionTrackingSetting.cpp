/*
 * Binds the short document keys of one tracked session number to the fields of its record.
 */
#include "game/Setting/Features/CPESessionTrackingSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void CPESessionTrackingSetting::Fields(Engine::FieldList& f) {
  f("e", AnalyticsEventName);
  f("s", SessionNumber);
  f("mt", MaxTimeSinceInstall);
  f("ac", AttributionEventCode);
}

}  // namespace Tovra
