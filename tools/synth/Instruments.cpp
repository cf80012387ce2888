/*
 * Builds one note by summing decaying sine waves, or by filtering noise when its instrument lists
 * no waves. PlayNote looks the name up in the table, then for each sample works out the bent
 * pitch, sums the waves and scales the sum by the envelope. No state outlives a call and the noise
 * starts from the same seed, so equal notes give equal samples.
 */
#include "tools/synth/Instruments.h"

#include <numbers>
#include <random>

namespace Tools {
namespace {

constexpr double Turn = 2 * std::numbers::pi;

struct Partial {
  // Times the note's pitch; it need not be whole, as with 3.01 in the bell.
  double Ratio = 1;
  double Gain = 0;
  // Over the note's length it falls to e to the minus this.
  double Decay = 0;
};

struct Instrument {
  std::string_view Name;
  // Shares of the note's length, but never less than a few milliseconds.
  double Attack = 0;
  double Release = 0;
  // In semitones.
  double Vibrato = 0;
  // Without any it is noise around the pitch.
  std::vector<Partial> Partials;
};

const Instrument Instruments[] = {
    {"blip", 0, 0.3, 0, {{1, 1, 3}, {2, 0.12, 6}}},
    {"bell", 0, 0.3, 0, {{1, 1, 4}, {2, 0.3, 6}, {3.01, 0.14, 9}, {4.2, 0.07, 14}}},
    {"glass", 0, 0.3, 0, {{1, 1, 5}, {2.32, 0.35, 8}, {4.25, 0.1, 14}}},
    {"wood", 0, 0.2, 0, {{1, 1, 6}, {3.93, 0.25, 22}, {9.2, 0.04, 50}}},
    {"keys", 0.004, 0.25, 0, {{1, 1, 2.2}, {1.003, 0.3, 2.2}, {2, 0.3, 4}, {3, 0.08, 7}, {7, 0.02, 30}}},
    {"string", 0, 0.25, 0, {{1, 1, 3}, {2, 0.55, 5}, {3, 0.3, 7}, {4, 0.14, 10}, {5, 0.07, 14}}},
    {"flute", 0.14, 0.35, 0.1, {{1, 1, 0.6}, {2, 0.16, 0.8}, {3, 0.05, 1}}},
    {"reed", 0.08, 0.3, 0.06, {{1, 1, 0.8}, {1.005, 0.5, 0.8}, {2, 0.35, 1}, {3, 0.3, 1.2}, {5, 0.08, 2}}},
    {"pad", 0.35, 0.45, 0.03, {{1, 0.7, 0}, {1.004, 0.5, 0}, {2, 0.12, 0}, {1.996, 0.1, 0}}},
    // A phone's speaker gives only the overtones of a bass.
    {"bass", 0.01, 0.25, 0, {{1, 1, 2}, {2, 0.45, 3}, {3, 0.18, 5}}},
    {"hit", 0, 0.2, 0, {}},
    {"whoosh", 0.4, 0.6, 0, {}},
};

// A quarter sine for the rise times a smooth step for the fall, so the value is 0 at both ends.
// Without the floors an Attack of 0 would divide by zero. The time must not pass the note's
// length.
double Envelope(const Instrument& instrument, double time, double seconds) {
  const double rise = std::min(time / std::max(instrument.Attack * seconds, 0.003), 1.0);
  const double fall = std::min((seconds - time) / std::max(instrument.Release * seconds, 0.005), 1.0);
  return std::sin(rise * Turn / 4) * fall * fall * (3 - 2 * fall);
}

// White noise through a band-pass filter that may move.
class Noise {
 public:
  double Next(double pitch) {
    // The cap, at 3840 Hz, keeps the filter stable; this kind runs away when tuned too high.
    const double tuning = 2 * std::sin(Turn / 2 * std::min(pitch / SynthesisRate, 0.16));
    _low += tuning * _band;
    _band += tuning * (2.0 * _random() / _random.max() - 1 - _low - 0.7 * _band);
    // A lower pitch passes a narrower band and so less power, which this division evens out.
    return _band * 0.9 / std::sqrt(tuning);
  }

 private:
  std::minstd_rand _random;
  double _low = 0;
  double _band = 0;
};

}  // namespace

std::vector<float> PlayNote(std::string_view name, const Note& note) {
  const auto instrument = std::ranges::find(Instruments, name, &Instrument::Name);
  if (instrument == std::end(Instruments)) return {};
  // The extra sample lets the note reach its end: 0.25 seconds give 6001 samples, the last at
  // exactly 0.25.
  std::vector<float> samples(static_cast<std::size_t>(note.Seconds * SynthesisRate) + 1);
  Noise noise;
  double phase = 0;
  for (std::size_t index = 0; index < samples.size(); index++) {
    const double time = static_cast<double>(index) / SynthesisRate;
    const double share = time / note.Seconds;
    // With a Slide of 12 and no vibrato the bend halfway is 6, which takes 440 Hz to about 622.
    const double bend = note.Slide * share + instrument->Vibrato * std::sin(Turn * 5 * time);
    const double pitch = note.Pitch * std::exp2(bend / 12);
    // Summed step by step because the pitch moves. It is not wrapped at a full turn, or a wave
    // with a ratio such as 1.003 would jump there.
    phase += Turn * pitch / SynthesisRate;
    double value = 0;
    if (instrument->Partials.empty())
      value = noise.Next(pitch) * (instrument->Attack > 0 ? 1 : std::exp(-6 * share));
    for (const auto& [ratio, gain, decay] : instrument->Partials) {
      // Waves from 10800 Hz up are left out, since those past half the rate would fold back as
      // false tones.
      if (ratio * pitch < SynthesisRate * 0.45)
        value += gain * std::exp(-decay * share) * std::sin(phase * ratio);
    }
    samples[index] = static_cast<float>(value * Envelope(*instrument, time, note.Seconds));
  }
  return samples;
}

}  // namespace Tools
