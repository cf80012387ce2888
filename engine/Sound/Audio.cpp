/*
 * Turns names into voices of the mixer. Play finds the entry by its number and hands a voice to
 * Begin, which starts it if the clip is there; otherwise the voice waits in the entry while a
 * worker reads the file, and Read begins it afterwards. Step follows the app's pauses, looks for a
 * missing speaker and moves the voices on while nothing is heard. Voices point into the entries'
 * clips, so a clip is freed only when no voice uses it.
 */
#include "engine/Sound/Audio.h"

#include <array>
#include <cmath>

#include "engine/Core/Clock.h"
#include "engine/Core/Log.h"
#include "engine/Platform/Platform.h"
#include "engine/Routines/Workers.h"

namespace Engine {
namespace {

// Copies that start together only make it louder, and more than a dozen a second a rattle.
constexpr double ShortestGapSeconds = 0.07;
// A stop without any fade clicks.
constexpr float ShortestFadeSeconds = 0.01f;
constexpr float LoopFadeSeconds = 0.5f;
constexpr double SecondsBetweenSpeakers = 10;
// In semitones: of a sound on C or G, all of them are white notes, as is the music.
constexpr std::array<float, 5> Steps{-5, -3, 0, 2, 4};

}  // namespace

Audio::Audio(Resources resources) : _resources(std::move(resources)) {
  for (const std::filesystem::path file : _resources.List("sounds")) {
    if (file.extension() != ".flac") continue;
    // The folder decides how a sound plays: one in Loops repeats and fades out, one in Taps varies
    // its pitch, and one in Music gets the settings of a track.
    const std::string category = file.parent_path().filename();
    const bool loops = category == "Loops";
    Add(file.stem(), category == MusicCategory ? Track(file)
                                               : Item{.File = file,
                                                      .Category = category,
                                                      .Loops = loops,
                                                      .FadeOut = loops ? LoopFadeSeconds : 0,
                                                      .IsVaried = category == "Taps"});
  }
  _isHeard = Platform::Exists() && Platform::Current().HasRealClock();
  if (_isHeard) OpenSpeaker();
}

Audio::Item Audio::Track(std::string file, float volume) {
  // After the volume: it loops, fades in over 4 seconds and out over 2.
  return {std::move(file), std::string(MusicCategory), volume, true, 4, 2};
}

bool Audio::IsPlaying(std::string_view name) {
  const auto found = _numbers.find(name);
  if (found == _numbers.end()) return false;
  bool isPlaying = _entries[found->second].Waiting.has_value();
  _mixer.ForEachVoice(
      [&](const Mixer::Voice& voice) { isPlaying |= voice.Item == found->second && voice.FadeSpeed >= 0; });
  return isPlaying;
}

void Audio::Add(std::string name, Item item) {
  // The number is the index that the entry is about to get. Entries are only ever appended, so it
  // stays valid.
  if (_numbers.emplace(std::move(name), _entries.size()).second) _entries.push_back({std::move(item)});
}

bool Audio::Play(std::string_view name, float volume, float pitch) {
  const auto found = _numbers.find(name);
  if (found == _numbers.end()) return false;
  Entry& entry = _entries[found->second];
  const double now = Clock::Current().RealTime();
  if (entry.item.Category != MusicCategory) {
    // True all the same, as the name exists. After a start at 1.00, one at 1.05 is dropped and one
    // at 1.08 plays, because a dropped one leaves LastStart alone.
    if (_areEffectsMuted || now - entry.LastStart < ShortestGapSeconds) return true;
  }
  entry.LastStart = now;

  // A fade-in of 4 seconds starts at 0 and grows by 0.25 a second.
  const bool fades = entry.item.FadeIn > 0;
  Begin(entry, {.Item = found->second,
                .Volume = volume > 0 ? std::min(volume, 1.0f) * entry.item.Volume : 0,
                .Pitch = pitch > 0 ? std::clamp(pitch, 0.1f, 10.0f) : OwnPitch(entry),
                .Loops = entry.item.Loops,
                .Fade = fades ? 0.0f : 1,
                .FadeSpeed = fades ? 1 / entry.item.FadeIn : 0});
  return true;
}

void Audio::Stop(std::string_view name) {
  const auto found = _numbers.find(name);
  if (found != _numbers.end()) Stop(found->second, _entries[found->second].item.FadeOut);
}

bool Audio::PlayMusic(std::string_view name) {
  if (!Has(name)) return false;
  // A paused track gets the shortest fade, or the end of the pause below would bring it back for
  // the length of its fade-out.
  if (_music) Stop(*_music, IsMusicPaused() ? 0 : _entries[*_music].item.FadeOut);
  SetPaused(MusicCategory, false);
  // _music is still the track before, so that one keeps its clip until a later change of music.
  ForgetSilentMusic();
  _music = _numbers.find(name)->second;
  return Play(name);
}

void Audio::SetPaused(std::string_view category, bool isPaused, float fadeSeconds) {
  if (isPaused) {
    _pausedCategories.emplace(category);
  } else {
    _pausedCategories.erase(std::string(category));
  }
  // Voices that start later get their pause from the set, in Begin.
  _mixer.ForEachVoice([&](Mixer::Voice& voice) {
    if (_entries[voice.Item].item.Category != category) return;
    voice.IsPaused = isPaused;
    // The mixer divides by this, so it must not be 0.
    if (isPaused) voice.PauseFadeSeconds = std::max(fadeSeconds, ShortestFadeSeconds);
  });
}

void Audio::SetEffectsMuted(bool areMuted) {
  _areEffectsMuted = areMuted;
  for (int number = 0; areMuted && number < std::ssize(_entries); number++) {
    // This also drops voices that wait for their clip, which would otherwise start in spite of the
    // muting.
    if (_entries[number].item.Category != MusicCategory) Stop(number, 0);
  }
}

void Audio::Step() {
  for (const AppEvent event : Platform::Current().AppEvents()) {
    if (event != AppEvent::Paused && event != AppEvent::Resumed) continue;
    _isHeard = event == AppEvent::Resumed;
    if (_speaker) _speaker->SetPaused(!_isHeard);
  }
  ReviveSpeaker();
  // Or all the sounds of a minimised game would wait for its return.
  if (!_isHeard || !_speaker) _mixer.Skip(Clock::Current().FrameSeconds());
}

// A failure leaves the speaker empty, and the game goes on. Only the constructor's try is logged,
// since ReviveSpeaker sets _nextSpeaker before it calls this.
void Audio::OpenSpeaker() {
  try {
    _speaker.emplace(_mixer);
  } catch (const std::runtime_error& failure) {
    // Later tries are many.
    if (_nextSpeaker > 0) return;
    Log::Write(Log::Level::Information, std::string("playing without sound: ") + failure.what());
  }
}

void Audio::ReviveSpeaker() {
  const double now = Clock::Current().RealTime();
  const bool isMissing = !_speaker || _speaker->IsCutOff();
  if (!isMissing || now < _nextSpeaker || !Platform::Current().HasRealClock()) return;
  // Set before the try, so that a failed one is also followed by ten seconds of rest.
  _nextSpeaker = now + SecondsBetweenSpeakers;
  _speaker.reset();
  if (Speaker::IsAnyListed()) OpenSpeaker();
  // A new speaker knows nothing of a pause that began before it.
  if (_speaker) _speaker->SetPaused(!_isHeard);
}

float Audio::OwnPitch(Entry& entry) {
  if (!entry.item.IsVaried) return 1;
  // From step 3, a draw of 4 leads to (3 + 4) % 5 = 2.
  entry.LastStep = (entry.LastStep + _random.Range(1, std::ssize(Steps))) % std::ssize(Steps);
  // Twelve semitones double the pitch: -5 gives about 0.75, and 4 about 1.26.
  return std::exp2(Steps[entry.LastStep] / 12);
}

void Audio::ForgetSilentMusic() {
  for (int number = 0; number < std::ssize(_entries); number++) {
    Entry& entry = _entries[number];
    bool isHeard = number == _music;
    _mixer.ForEachVoice([&](const Mixer::Voice& voice) { isHeard |= voice.Item == number; });
    // An entry without a clip is passed over, as it may be in the middle of being read.
    if (isHeard || !entry.Clip || entry.item.Category != MusicCategory) continue;
    entry.Clip.reset();
    // Otherwise Begin would wait for a read that nobody starts.
    entry.IsAskedFor = false;
  }
}

void Audio::Read(int number) {
  // The first function works on copies and touches no member. The second stores the clip and
  // begins the voice that waits, unless a Stop has removed it meanwhile.
  Workers::Run(
      _lifetime,
      [resources = _resources, file = _entries[number].item.File] {
        return SoundClip::FromFlac(resources.Read(file));
      },
      [this, number](SoundClip clip) {
        Entry& entry = _entries[number];
        entry.Clip = std::move(clip);
        if (const auto voice = std::exchange(entry.Waiting, {})) Begin(entry, *voice);
      });
}

void Audio::Begin(Entry& entry, Mixer::Voice voice) {
  if (!entry.Clip) {
    // A later Play replaces the voice that waits, so only the last one starts.
    entry.Waiting = voice;
    if (!std::exchange(entry.IsAskedFor, true)) Read(voice.Item);
    return;
  }
  voice.Clip = &*entry.Clip;
  // Looked up only now, because the pause may have changed while the clip was being read.
  voice.IsPaused = _pausedCategories.contains(entry.item.Category);
  _mixer.Start(voice);
}

void Audio::Stop(int number, float fadeSeconds) {
  _entries[number].Waiting.reset();
  _mixer.ForEachVoice([&](Mixer::Voice& voice) {
    // A fade of 2 seconds gives -0.5 a second. The mixer ends the voice once its fade is below 0.
    if (voice.Item == number) voice.FadeSpeed = -1 / std::max(fadeSeconds, ShortestFadeSeconds);
  });
}

}  // namespace Engine
