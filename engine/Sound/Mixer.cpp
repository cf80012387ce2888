#include "engine/Sound/Mixer.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Engine {
namespace {

double SecondsLeft(const Mixer::Voice& voice) {
  if (!voice.Clip) return -1;
  if (voice.Loops) return std::numeric_limits<double>::infinity();
  return (voice.Clip->Samples.size() - voice.Position) / voice.Clip->SamplesPerSecond;
}

float SampleOf(const Mixer::Voice& voice) {
  const std::vector<std::int16_t>& samples = voice.Clip->Samples;
  const auto index = static_cast<std::size_t>(voice.Position);
  const float next = index + 1 < samples.size() ? samples[index + 1] : voice.Loops ? samples[0] : 0;
  return (samples[index] + (next - samples[index]) * static_cast<float>(voice.Position - index)) / 32768;
}

// Leaves quiet sound nearly as it is, and rounds off many at once instead of cutting them.
float Limited(float sample) {
  sample = std::clamp(sample, -1.5f, 1.5f);
  return sample - sample * sample * sample * (4.0f / 27);
}

}  // namespace

void Mixer::Start(const Voice& voice) {
  const std::scoped_lock lock(_mutex);
  Voice& least = *std::ranges::min_element(_voices, {}, SecondsLeft);
  if (!least.Clip || !least.Loops) least = voice;
}

void Mixer::Mix(std::span<float> samples) {
  std::ranges::fill(samples, 0);
  ForEachVoice([&](Voice& voice) {
    for (float& sample : samples) {
      if (!voice.Clip || voice.IsPaused) break;
      sample += SampleOf(voice) * voice.Volume * voice.Fade;
      Advance(voice, 1.0 / SamplesPerSecond);
    }
  });
  for (float& sample : samples) sample = Limited(sample);
}

void Mixer::Skip(double seconds) {
  ForEachVoice([&](Voice& voice) {
    if (!voice.IsPaused) Advance(voice, seconds);
  });
}

void Mixer::Advance(Voice& voice, double seconds) {
  const double length = voice.Clip->Samples.size();
  voice.Position += seconds * voice.Pitch * voice.Clip->SamplesPerSecond;
  voice.Fade = std::min(voice.Fade + voice.FadeSpeed * static_cast<float>(seconds), 1.0f);
  if (voice.Position >= length && voice.Loops) voice.Position = std::fmod(voice.Position, length);
  if (voice.Position >= length || voice.Fade < 0) voice.Clip = nullptr;
}

}  // namespace Engine
