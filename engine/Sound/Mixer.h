#pragma once

#include <array>
#include <mutex>
#include <span>

#include "engine/Core/RandomGenerator.h"
#include "engine/Sound/SoundClip.h"

namespace Engine {

// Adds up the sounds that play. The speaker's thread asks it for samples while the main thread changes it.
class Mixer {
 public:
  static constexpr int SamplesPerSecond = 44100;

  struct Voice {
    // None for a free one. It must outlive the voice.
    const SoundClip* Clip = nullptr;
    // The caller's own number.
    int Item = 0;
    float Volume = 1;
    float Pitch = 1;
    bool Loops = false;
    bool IsPaused = false;
    // A pause comes and goes softly, or it would click.
    float PauseFadeSeconds = 0.01f;
    // From 0 to 1, and its change in a second. A voice that has faded out ends.
    float Fade = 1;
    float FadeSpeed = 0;
    // In the clip's samples, or in those of its part.
    double Position = 0;
    int Part = 0;
    // None at first.
    int PartBefore = -1;
    // Falls to 0 in a pause.
    float Presence = 1;
  };

  // When all voices are busy, it takes the place of the one that is nearest its end; never of a loop.
  void Start(const Voice& voice);
  template <class Visit>
  void ForEachVoice(Visit&& visit) {
    const std::scoped_lock lock(_mutex);
    for (Voice& voice : _voices) {
      if (voice.Clip) visit(voice);
    }
  }
  // Replaces the samples, each from -1 to 1.
  void Mix(std::span<float> samples);
  // For when nobody listens.
  void Skip(double seconds);

 private:
  void Advance(Voice& voice, double seconds);

  std::mutex _mutex;
  RandomGenerator _random = RandomGenerator::Unpredictable();
  std::array<Voice, 24> _voices;
};

}  // namespace Engine
