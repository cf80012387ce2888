#pragma once

#include <string_view>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Plays effects by name and the music of the current location, as far as the player's options allow.
class SoundManager final : public BaseGameManager<SoundManager> {
 public:
  // These three are silent while there is no manager. The volume is a share of the sound's own.
  static void Play(std::string_view id, float volumePercent = 1) { PlayWithPitch(id, volumePercent, 0); }
  // Without a pitch the sound has its own.
  static void PlayWithPitch(std::string_view id, float volumePercent, float pitch);
  // For what climbs towards an aim: it reaches it at 1, and every second count lies a note higher, as in a
  // trill.
  static void PlayRising(std::string_view id, float progress, int count);
  static void Stop(std::string_view id);

  // Paused music goes on where it was.
  void PlayMusic();
  // Pauses it.
  void MuteMusic();
  // A sound that stands in for the music, unless that is muted. The music goes on after the last of them.
  void BeginInterlude(std::string_view id);
  void EndInterlude(std::string_view id);
  void MuteSfx(bool shouldMute);

  void OnBootupCompleted() override;

 private:
  int _interludes = 0;
};

}  // namespace Tovra
