/*
 * Names the keys under which a saved game holds the player's progress; the records within
 * Locations, Countries, the cards and Trophies name their own.
 */
#include "server/People/SavedProgress.h"

namespace Server {

void SavedProgress::Location::Fields(Engine::FieldList& f) {
  f("u", IsOpen);
  f("p", Tables);
}

void SavedProgress::Fields(Engine::FieldList& f) {
  f("tts", Saved);
  f("sits", Installed);
  f("pname", Name);
  f("avs", Avatar);
  f("skPts", SkillPoints);
  f("skPtss", SkillPointsSpent);
  f("gs", Locations);
  f("cty", Countries);
  f("strains", Strains);
  f("mgrs", Managers);
  f("evcs", Trophies);
}

}  // namespace Server
