/*
 * Hands effects and music to the audio engine by id and applies the saved mute options. The track
 * comes from the current location's skin, which may arrive later, so the interlude count and the
 * mute option are looked at when it does. Interludes are counted: the first pauses the music and
 * the end of the last asks for it again, so each begin needs its end.
 */
#include "game/Managers/Device/SoundManager.h"

#include <array>
#include <cmath>

#include "engine/Scene/Registration.h"
#include "engine/Sound/Audio.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/GameState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

using Engine::Audio;

const Engine::ComponentRegistration<SoundManager> RegisteredSoundManager;

constexpr std::string_view DefaultTrack = "USA-Music";
constexpr float InterludeFadeSeconds = 1;

// Without a saved game or options the answer is no, and nothing counts as muted.
bool IsSet(bool OptionsState::*option) {
  const auto& state = BaseComponent::gameState();
  return state && state->Account->Options && (*state->Account->Options).*option;
}

void PlayTrackOf(const LocationSkin& skin) {
  if (IsSet(&OptionsState::MuteMusic)) return;
  Audio& audio = Audio::Current();
  if (!skin.MusicClip.empty()) audio.Add(skin.MusicId, Audio::Track(skin.MusicClip, skin.MusicVolume / 100));
  // The default track stands in when the skin's id is unknown to the audio engine, as when the
  // skin names no clip and nobody added one. A track that is already playing is just resumed
  // below, since starting it again would lose its place.
  const std::string_view track = audio.Has(skin.MusicId) ? skin.MusicId : DefaultTrack;
  if (audio.IsPlaying(track)) {
    audio.SetPaused(Audio::MusicCategory, false);
  } else {
    audio.PlayMusic(track);
  }
}

}  // namespace

void SoundManager::PlayWithPitch(std::string_view id, float volumePercent, float pitch) {
  // Muted effects return before the lookup, so an unknown id is not logged while they are muted.
  if (!Instance() || Audio::Current().AreEffectsMuted()) return;
  if (Audio::Current().Play(id, volumePercent, pitch)) return;
  Quelmar::Dev::LogWarning("Failed to find sound by id: '" + std::string(id) + "'");
}

void SoundManager::PlayRising(std::string_view id, float progress, int count) {
  // In semitones from C: white notes, as in all sounds and music.
  constexpr std::array<float, 7> Scale{-5, -3, 0, 2, 4, 7, 9};
  // Progress picks note 0 to 5 and an odd count adds one, which stays within the seven. Progress
  // 0.5 with count 3 gives 2 + 1 = 3, two semitones up, a pitch of about 1.12.
  const int note = static_cast<int>(std::clamp(progress, 0.0f, 1.0f) * (Scale.size() - 2)) + count % 2;
  PlayWithPitch(id, 1, std::exp2(Scale[note] / 12));
}

void SoundManager::Stop(std::string_view id) {
  if (Instance()) Audio::Current().Stop(id);
}

// The skin is asked after a pause too, as the player may have travelled meanwhile.
void SoundManager::PlayMusic() {
  LocationSkinManager::GetCurrentLocationSkinAsync(*this, [this](const LocationSkin& skin) {
    if (_interludes == 0) PlayTrackOf(skin);
  });
}

void SoundManager::MuteMusic() { Audio::Current().SetPaused(Audio::MusicCategory, true); }

// The count rises before the early returns, so that EndInterlude stays in balance even when the
// effects are muted and the music was left playing.
void SoundManager::BeginInterlude(std::string_view id) {
  // One goes on into the next: from an offer, say, to what it brings.
  if (_interludes++ > 0) return;
  // Who has muted the effects would hear nothing at all.
  if (Audio::Current().AreEffectsMuted()) return;
  Audio::Current().SetPaused(Audio::MusicCategory, true, InterludeFadeSeconds);
  if (!IsSet(&OptionsState::MuteMusic)) Play(id);
}

void SoundManager::EndInterlude(std::string_view id) {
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
