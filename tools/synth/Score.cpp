#include "tools/synth/Score.h"

#include <map>

#include "engine/Core/ParseNumber.h"
#include "engine/Core/Words.h"
#include "tools/synth/Instruments.h"

namespace Tools {
namespace {

using Engine::XmlFile;
using Samples = std::vector<float>;

// What a line leaves out it takes from its sound, and that from the score.
double Number(pugi::xml_node element, const char* name, double otherwise) {
  for (; element; element = element.parent()) {
    if (element.attribute(name)) return element.attribute(name).as_double();
  }
  return otherwise;
}

std::size_t SampleAt(double seconds) {
  return static_cast<std::size_t>(std::lround(seconds * SynthesisRate));
}

// "A4", "F#3" or "Bb5".
std::optional<double> PitchOf(std::string_view name) {
  std::size_t semitone = std::string_view("C D EF G A B").find(name.front());
  if (semitone == name.npos || name.size() < 2) return std::nullopt;
  const int accidental = name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;
  const auto octave = Engine::ParseNumber<int>(name.substr(accidental == 0 ? 1 : 2));
  if (!octave) return std::nullopt;
  return 440 * std::exp2(*octave - 4 + (static_cast<int>(semitone) + accidental - 9) / 12.0);
}

void Add(Samples& whole, std::size_t start, const Samples& part, double gain) {
  whole.resize(std::max(whole.size(), start + part.size()));
  for (std::size_t index = 0; index < part.size(); index++) whole[start + index] += part[index] * gain;
}

void AddLine(const XmlFile& score, pugi::xml_node line, Samples& whole) {
  const double step = Number(line, "step", 0.07);
  std::map<std::string_view, Samples> played;
  int count = 0;
  for (int pass = 0; pass < Number(line, "times", 1); pass++) {
    std::string_view rest = line.child_value();
    for (std::string_view chord; !(chord = Engine::TakeWord(rest, " \t\r\n|")).empty(); count++) {
      const double time = Number(line, "at", 0) + step * (count + count % 2 * Number(line, "swing", 0));
      for (std::string_view name; !(name = Engine::TakeWord(chord, "+.")).empty();) {
        const std::optional<double> pitch = PitchOf(name);
        if (!pitch) score.Fail(line, std::string(name) + " is no note");
        Samples& note = played[name];
        if (note.empty())
          note = PlayNote(line.name(), {*pitch, Number(line, "slide", 0), Number(line, "length", 0.2)});
        if (note.empty()) score.Fail(line, "there is no such instrument");
        Add(whole, SampleAt(time), note, Number(line, "gain", 1));
      }
    }
  }
}

// A few dulled echoes, at distances that share no beat.
void AddRoom(Samples& whole, double share) {
  const Samples dry = whole;
  for (const double seconds : {0.0431, 0.0717, 0.1093, 0.1571}) {
    const std::size_t delay = SampleAt(seconds);
    Samples wet(dry.size() + 8 * delay);
    float dulled = 0;
    for (std::size_t index = delay; index < wet.size(); index++) {
      const std::size_t from = index - delay;
      dulled += 0.35f * ((from < dry.size() ? dry[from] : 0) + 0.5f * wet[from] - dulled);
      wet[index] = dulled;
    }
    Add(whole, 0, wet, share / 2);
  }
}

// What sounds on past the end of a loop is heard at its start.
void Fold(Samples& whole, std::size_t length) {
  for (std::size_t index = length; index < whole.size(); index++) whole[index % length] += whole[index];
  whole.resize(length);
}

}  // namespace

Engine::SoundClip Perform(const XmlFile& score, pugi::xml_node sound) {
  Samples whole;
  for (const pugi::xml_node line : sound.children()) AddLine(score, line, whole);
  if (const double room = Number(sound, "room", 0); room > 0) AddRoom(whole, room);
  if (const std::size_t loop = SampleAt(Number(sound, "loop", 0) * Number(sound, "step", 0)))
    Fold(whole, loop);

  float peak = 0;
  for (const float sample : whole) peak = std::max(peak, std::abs(sample));
  if (peak == 0) score.Fail(sound, "it is silent");
  const double factor = 32767 * std::min(Number(sound, "peak", 0.4), 1.0) / peak;
  Engine::SoundClip clip{.SamplesPerSecond = SynthesisRate};
  for (const float sample : whole)
    clip.Samples.push_back(static_cast<std::int16_t>(std::lround(sample * factor)));
  return clip;
}

}  // namespace Tools
