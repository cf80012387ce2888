/*
 * Gives the counts and earnings in a profile their short keys. Strain and manager summaries add no
 * fields of their own, so both use the list of RaritySummary and its four keys.
 */
#include "game/State/Player/ProfileSummaries.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void RaritySummary::Fields(Engine::FieldList& f) {
  f("cc", CommonsUnlockedCount);
  f("rc", RaresUnlockedCount);
  f("ec", EpicsUnlockedCount);
  f("lc", LegendariesUnlockedCount);
}

void TrophyStateSummary::Fields(Engine::FieldList& f) {
  f("bc", BronzeCount);
  f("sc", SilverCount);
  f("gc", GoldCount);
  f("dc", DiamondCount);
}

void ProfitStateSummary::Fields(Engine::FieldList& f) {
  f("us", USApps);
  f("ca", CApps);
  f("eu", EUpps);
  f("mo", MOpps);
  f("uki", UKIpps);
  f("aus", AUSpps);
  f("mar", MARpps);
}

}  // namespace Tovra
