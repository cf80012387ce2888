/*
 * Adds the voices up into one channel of samples. Start fills a slot, Mix adds each voice's
 * samples and advances it, and Skip advances the voices without sound, so that they end on time
 * even when unheard. All three hold the mutex, and Advance relies on that. A slot is free when its
 * clip is null, which Advance sets at a voice's end.
 */
#include "engine/Sound/Mixer.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Engine {
namespace {

// Ranks the slots for Start: free ones come first and loops last. The pitch is not counted.
double SecondsLeft(const Mixer::Voice& voice) {
  if (!voice.Clip) return -1;
  if (voice.Loops) return std::numeric_limits<double>::infinity();
  return (voice.Clip->Samples.size() - voice.Position) / voice.Clip->SamplesPerSecond;
}

// Between two samples.
float SampleAt(const SoundClip& clip, double place, float afterLast = 0) {
  // Place 2.25 between samples of 100 and 200 gives 125.
  const auto index = static_cast<std::size_t>(place);
  const float next = index + 1 < clip.Samples.size() ? clip.Samples[index + 1] : afterLast;
  return clip.Samples[index] + (next - clip.Samples[index]) * static_cast<float>(place - index);
}

float SampleOf(const Mixer::Voice& voice) {
  const SoundClip& clip = *voice.Clip;
  if (clip.PartCount == 0) return SampleAt(clip, voice.Position, voice.Loops ? clip.Samples[0] : 0);
  const float sample = SampleAt(clip, clip.PartStart(voice.Part) + voice.Position);
  // What follows a part's length is its ringing, which sounds over the start of the next part.
  // With a PartLength of 1000 and PartStart(1) at 1500, position 100 adds place 1100 of the part
  // before, and from 499 on nothing is added.
  const double place = clip.PartLength + voice.Position;
  const bool isRinging = voice.PartBefore >= 0 && place + 1 < clip.PartStart(1);
  return isRinging ? sample + SampleAt(clip, clip.PartStart(voice.PartBefore) + place) : sample;
}

// Leaves quiet sound nearly as it is, and rounds off many at once instead of cutting them.
float Limited(float sample) {
  // The curve peaks at 1.5, where it gives 1.5 - 0.5 = 1, so the result stays within -1 and 1. A
  // sample of 0.3 becomes about 0.296.
  sample = std::clamp(sample, -1.5f, 1.5f);
  return sample - sample * sample * sample * (4.0f / 27);
}

}  // namespace

void Mixer::Start(const Voice& voice) {
  const std::scoped_lock lock(_mutex);
  Voice& least = *std::ranges::min_element(_voices, {}, SecondsLeft);
  // The least is a loop only when all slots hold loops. The new voice is then dropped.
  if (least.Clip && least.Loops) return;
  least = voice;
  // It has not been heard yet, so there is nothing to fade out.
  if (voice.IsPaused) least.Presence = 0;
}

void Mixer::Mix(std::span<float> samples) {
  std::ranges::fill(samples, 0);
  ForEachVoice([&](Voice& voice) {
    for (float& sample : samples) {
      // Checked at each sample, since Advance may free the voice midway. A paused voice moves on
      // until it is silent, and then keeps its position.
      if (!voice.Clip || (voice.IsPaused && voice.Presence <= 0)) break;
      sample += SampleOf(voice) / 32768 * voice.Volume * voice.Fade * voice.Presence;
      Advance(voice, 1.0 / SamplesPerSecond);
    }
  });
  for (float& sample : samples) sample = Limited(sample);
}

void Mixer::Skip(double seconds) {
  ForEachVoice([&](Voice& voice) {
    if (voice.IsPaused) {
      voice.Presence = 0;
    } else {
      Advance(voice, seconds);
    }
  });
}

void Mixer::Advance(Voice& voice, double seconds) {
  const SoundClip& clip = *voice.Clip;
  const double length = clip.PartCount > 0 ? clip.PartLength : clip.Samples.size();
  voice.Position += seconds * voice.Pitch * clip.SamplesPerSecond;
  voice.Fade = std::min(voice.Fade + voice.FadeSpeed * static_cast<float>(seconds), 1.0f);
  const float change = static_cast<float>(seconds) / voice.PauseFadeSeconds;
  voice.Presence = std::clamp(voice.Presence + (voice.IsPaused ? -change : change), 0.0f, 1.0f);
  if (voice.Position >= length && voice.Loops) {
    // The remainder keeps the loop in time: 1030 in a length of 1000 goes on at 30.
    voice.Position = std::fmod(voice.Position, length);
    voice.PartBefore = voice.Part;
    // Never the same twice in a row.
    if (clip.PartCount > 1) voice.Part = (voice.Part + _random.Range(1, clip.PartCount)) % clip.PartCount;
  }
  // A fade of exactly 0 does not end a voice, because a fade-in starts there.
  if (voice.Position >= length || voice.Fade < 0) voice.Clip = nullptr;
}

}  // namespace Engine
