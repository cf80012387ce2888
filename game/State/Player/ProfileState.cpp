/*
 * Binds the members of a profile to short keys; the four summaries are held by pointer and list
 * fields of their own under separate keys.
 */
#include "game/State/Player/ProfileState.h"

#include "engine/Records/FieldList.h"
#include "game/State/Player/ProfileSummaries.h"

namespace Tovra {

void ProfileState::Fields(Engine::FieldList& f) {
  f("i", PlayerId);
  f("n", Name);
  f("p", PictureUrl);
  f("pi", ProfileImageName);
  f("hl", HighestLocation);
  f("fc", FriendCode);
  f("avs", AvatarSelection);
  f("tc", UnlockedTableCount);
  f("ts", TotalSkillPoints);
  f("es", EventStrainsCount);
  f("s", StrainSummary);
  f("m", ManagerSummary);
  f("t", TrophySummary);
  f("ps", ProfitSummary);
}

}  // namespace Tovra
