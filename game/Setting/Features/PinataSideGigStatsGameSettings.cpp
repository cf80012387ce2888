/*
 * Binds one pinata's look, hit points, candy and collecting limits to its document keys, along
 * with its list of bust rewards.
 */
#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void PinataSideGigStatsGameSettings::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("as", ArtSkin);
  f("hp", HitPoints);
  f("cb", CandyBust);
  f("br", BustRewardPool, Engine::FieldOption::FlexibleArray);
  f("cs", CollectSlots);
  f("cc", CollectCap);
  f("apc", AmountPerCollect);
}

}  // namespace Tovra
