#include "game/Setting/Features/TournamentEventSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void TournamentEventSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("n", Name);
  f("tgg", GoalGroup);
  f("sts", StartTimestamp);
  f("ets", EndTimestamp);
  f("gsf", GoalSlotFormat);
  f("sct", SlotCooldownTime);
  f("erg", RewardGroup);
  f("sk", SkinId);
}

}  // namespace Tovra
