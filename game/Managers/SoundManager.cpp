/*
 * Plays sounds by id, and the music that belongs to the skin of the player's location. Music is
 * paused as a whole category rather than stopped, so it can go on where it was. Interludes are
 * counted: the first one silences the music and the last one to end brings it back.
 */
#include "game/Managers/SoundManager.h"

#include "engine/Scene/Registration.h"
#include "engine/Sound/Audio.h"
#include "game/Managers/LocationSkinManager.h"
#include "game/Managers/Skins/LocationSkin.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/State/GameState.h"
#include "game/State/Player/OptionsState.h"

namespace Tovra {
namespace {

using Engine::Audio;

const Engine::ComponentRegistration<SoundManager> RegisteredSoundManager;

constexpr std::string_view DefaultTrack = "USA-Music";

// False as long as there is no game state or no options in it, so nothing counts as muted then.
bool IsSet(bool OptionsState::*option) {
  const auto& state = BaseComponent::gameState();
  return state && state->Options && (*state->Options).*option;
}

void PlayTrackOf(const LocationSkin& skin) {
  if (IsSet(&OptionsState::MuteMusic)) return;
  Audio& audio = Audio::Current();
  // The skin gives its volume in percent, so 80 becomes 0.8 here.
  if (!skin.MusicClip.empty()) audio.Add(skin.MusicId, Audio::Track(skin.MusicClip, skin.MusicVolume / 100));
  // A skin without a usable track of its own falls back to the default one.
  const std::string_view track = audio.Has(skin.MusicId) ? skin.MusicId : DefaultTrack;
  if (audio.IsPlaying(track)) {
    // The same track may still be there, only paused; lifting the pause avoids starting it over.
    audio.SetPaused(Audio::MusicCategory, false);
  } else {
    audio.PlayMusic(track);
  }
}

}  // namespace

void SoundManager::PlayWithPitch(std::string_view id, float volumePercent, float pitch) {
  if (!Instance() || Audio::Current().AreEffectsMuted()) return;
  if (Audio::Current().Play(id, volumePercent, pitch)) return;
  Quelmar::Dev::LogWarning("Failed to find sound by id: '" + std::string(id) + "'");
}

void SoundManager::Stop(std::string_view id) {
  if (Instance()) Audio::Current().Stop(id);
}

// The skin is asked after a pause too, as the player may have travelled meanwhile.
void SoundManager::PlayMusic() {
  LocationSkinManager::GetCurrentLocationSkinAsync(*this, [this](const LocationSkin& skin) {
    // Tested when the skin arrives, not when it is asked for, as an interlude may have begun in
    // between.
    if (_interludes == 0) PlayTrackOf(skin);
  });
}

void SoundManager::MuteMusic() { Audio::Current().SetPaused(Audio::MusicCategory, true); }

void SoundManager::BeginInterlude(std::string_view id) {
  // One goes on into the next: from an offer, say, to what it brings.
  if (_interludes++ > 0) return;
  MuteMusic();
  if (!IsSet(&OptionsState::MuteMusic)) Play(id);
}

void SoundManager::EndInterlude(std::string_view id) {
  // With two interludes begun the count goes 2, 1, 0, and only the step to 0 goes on. The id given
  // at that step is the one stopped, so it must be the one that the first begin played.
  if (--_interludes > 0) return;
  Stop(id);
  PlayMusic();
}

void SoundManager::MuteSfx(bool shouldMute) { Audio::Current().SetEffectsMuted(shouldMute); }

void SoundManager::OnBootupCompleted() {
  PlayMusic();
  MuteSfx(IsSet(&OptionsState::MuteSfx));
}

}  // namespace Tovra
