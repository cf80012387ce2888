#pragma once

#include <deque>
#include <optional>
#include <set>
#include <string>

#include "engine/Core/Event.h"
#include "engine/Core/Sole.h"
#include "engine/Core/StringMap.h"
#include "engine/Sound/Mixer.h"
#include "engine/Sound/Speaker.h"
#include "engine/Storage/Resources.h"

namespace Engine {

// Plays sounds by name, and one track of music at a time. The resource "sounds/<Category>/<Name>.flac" is the
// item of that name; a worker reads it when it is first asked for. Without a real clock nothing is heard, but
// everything plays.
class Audio : public Sole<Audio> {
 public:
  static constexpr std::string_view MusicCategory = "Music";

  struct Item {
    std::string File;
    std::string Category;
    float Volume = 1;
    bool Loops = false;
    // In seconds.
    float FadeIn = 0;
    float FadeOut = 0;
    // Each time on another note, as for what is heard again and again.
    bool IsVaried = false;
  };

  explicit Audio(Resources resources);

  // As all music is: it loops, and fades in and out.
  static Item Track(std::string file, float volume = 1);
  bool Has(std::string_view name) const { return _numbers.contains(name); }
  // Also while it is being read or is paused, but not while it fades out.
  bool IsPlaying(std::string_view name);
  bool IsMusicPaused() const { return _pausedCategories.contains(MusicCategory); }
  Mixer& mixer() { return _mixer; }

  // A name that is taken stays as it is.
  void Add(std::string name, Item item);
  // False when there is no such item. One that has only just begun is not started again. Without a pitch the
  // sound has its own.
  bool Play(std::string_view name, float volume = 1, float pitch = 0);
  void Stop(std::string_view name);
  // The track before fades out. Ends a pause.
  bool PlayMusic(std::string_view name);
  // Also for what starts meanwhile. It comes back as softly as it went.
  void SetPaused(std::string_view category, bool isPaused, float fadeSeconds = 0);
  // Of all but the music. What plays is cut off.
  void SetEffectsMuted(bool areMuted);
  bool AreEffectsMuted() const { return _areEffectsMuted; }

  void Step();

 private:
  struct Entry {
    Item item;
    std::optional<SoundClip> Clip;
    bool IsAskedFor = false;
    // Starts when the clip has come.
    std::optional<Mixer::Voice> Waiting;
    double LastStart = -1;
    int LastStep = 0;
  };

  void OpenSpeaker();
  // Sound servers restart, and may come later than the game.
  void ReviveSpeaker();
  float OwnPitch(Entry& entry);
  // Frees the tracks of places that the player has left.
  void ForgetSilentMusic();
  void Read(int number);
  void Begin(Entry& entry, Mixer::Voice voice);
  void Stop(int number, float fadeSeconds);

  Resources _resources;
  std::deque<Entry> _entries;
  StringMap<int> _numbers;
  std::set<std::string, std::less<>> _pausedCategories;
  std::optional<int> _music;
  bool _areEffectsMuted = false;
  // Not the game's, which a seed decides.
  RandomGenerator _random = RandomGenerator::Unpredictable();
  Mixer _mixer;
  std::optional<Speaker> _speaker;
  // In real time.
  double _nextSpeaker = 0;
  bool _isHeard = false;
  Lifetime _lifetime;
};

}  // namespace Engine
