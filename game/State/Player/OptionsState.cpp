/*
 * Gives a field list the key of each option; several keys, such as "noNotifs", differ from the
 * name of their member.
 */
#include "game/State/Player/OptionsState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void OptionsState::Fields(Engine::FieldList& f) {
  f("muteSfx", MuteSfx);
  f("muteMusic", MuteMusic);
  f("noNotifs", SilenceNotifications);
  f("levelUp", LevelUpgradeOption);
  f("useGameCenter", UseGameCenter);
  f("useGoogleGames", UseGooglePlayGames);
  f("allowVibrations", AllowVibrations);
}

}  // namespace Tovra
