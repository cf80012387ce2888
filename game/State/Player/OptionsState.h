#pragma once

#include "engine/Forward.h"
#include "game/State/Player/LevelUpgradeOptions.h"

namespace Tovra {

// What the player has chosen in the options.
struct OptionsState {
  LevelUpgradeOptions GrowRoomUpgradeOption() const { return LevelUpgradeOption; }

  void Fields(Engine::FieldList& f);

  bool MuteSfx = false;
  bool MuteMusic = false;
  bool SilenceNotifications = false;
  // The three rooms share it.
  LevelUpgradeOptions LevelUpgradeOption = LevelUpgradeOptions::x1;
  bool UseGameCenter = false;
  bool UseGooglePlayGames = false;
  bool AllowVibrations = false;
};

}  // namespace Tovra
