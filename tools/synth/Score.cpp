/*
 * Turns a sound of a score into a clip at a set loudness. Perform mixes the lines of each part, or
 * of the sound itself when it has no parts; each line becomes timed strikes, and each strike's
 * notes are played and added into one growing buffer. Echoes come after the mix, then the fitting
 * to the loop, and the loudness is measured last, on what will really be heard. The random force
 * is seeded alike for each line, so a score gives the same clip on every run.
 */
#include "tools/synth/Score.h"

#include <map>
#include <numbers>
#include <random>
#include <utility>

#include "engine/Core/ParseNumber.h"
#include "engine/Core/Words.h"
#include "tools/synth/Instruments.h"

namespace Tools {
namespace {

using Engine::XmlFile;
using Samples = std::vector<float>;

// What a line leaves out it takes from its sound, and that from the score.
double Number(pugi::xml_node element, const char* name, double otherwise) {
  // The nearest element that has the attribute wins, up to the document, whose parent is null and
  // ends the walk.
  for (; element; element = element.parent()) {
    if (element.attribute(name)) return element.attribute(name).as_double();
  }
  return otherwise;
}

// Seconds must not be negative, as the unsigned result would become a huge index.
std::size_t SampleAt(double seconds) {
  return static_cast<std::size_t>(std::lround(seconds * SynthesisRate));
}

// "A4", "F#3" or "Bb5".
std::optional<double> PitchOf(std::string_view name) {
  // A letter's place in this string is its semitone above C, with the spaces standing for the
  // black keys: C is 0, F is 5, A is 9. The name must not be empty.
  std::size_t semitone = std::string_view("C D EF G A B").find(name.front());
  if (semitone == name.npos || name.size() < 2) return std::nullopt;
  const int accidental = name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;
  const auto octave = Engine::ParseNumber<int>(name.substr(accidental == 0 ? 1 : 2));
  if (!octave) return std::nullopt;
  // A4 gives an exponent of 0 and so 440 Hz; F#3 gives 3 - 4 + (5 + 1 - 9) / 12 = -1.25, about 185
  // Hz.
  return 440 * std::exp2(*octave - 4 + (static_cast<int>(semitone) + accidental - 9) / 12.0);
}

void Add(Samples& whole, std::size_t start, const Samples& part, double gain) {
  // The larger of the two sizes, so that a short early part never cuts off what is already there.
  whole.resize(std::max(whole.size(), start + part.size()));
  for (std::size_t index = 0; index < part.size(); index++) whole[start + index] += part[index] * gain;
}

// A line's own words, or those of the line that it is like.
std::string_view WordsOf(const XmlFile& score, pugi::xml_node line) {
  // Only the words are borrowed; step, gain and the rest still come from the borrowing line. The
  // search stays within the same sound and is not repeated, so a model needs words of its own. The
  // views point into the score, which must outlive them.
  const std::string_view model = line.attribute("like").value();
  if (model.empty()) return line.child_value();
  pugi::xml_node sound = line;
  while (sound.parent() != score.Root()) sound = sound.parent();
  const pugi::xml_node found =
      sound.find_node([&](pugi::xml_node other) { return model == other.attribute("id").value(); });
  if (!found) score.Fail(line, "no line is called " + std::string(model));
  return found.child_value();
}

struct Strike {
  double Time = 0;
  std::vector<std::string_view> Names;
};

// Each chord is struck once for each character of pick: x plays all its notes, a digit one of them
// counted from 0, and a dot rests. So C4+E4+G4 with a pick of 012 becomes three single notes.
std::vector<Strike> StrikesOf(const XmlFile& score, pugi::xml_node line) {
  const double step = Number(line, "step", 0.07);
  const double start = Number(line, "at", 0);
  const std::string_view pick = line.attribute("pick").as_string("x");
  std::vector<Strike> strikes;
  int count = 0;
  for (int pass = 0; pass < Number(line, "times", 1); pass++) {
    std::string_view rest = WordsOf(score, line);
    for (std::string_view chord; !(chord = Engine::TakeWord(rest, " \t\r\n|")).empty();) {
      std::vector<std::string_view> names;
      for (std::string_view name; !(name = Engine::TakeWord(chord, "+.")).empty();) names.push_back(name);
      for (const char which : pick) {
        // Swing delays every second strike by a share of a step: with a step of 0.1 and a swing of
        // 0.2, strike 3 falls at 0.32 instead of 0.3.
        Strike strike{start + step * (count + count % 2 * Number(line, "swing", 0)), names};
        // Counted before the rests are skipped, so that they take up time too. The count runs on
        // through the passes, which puts each repeat after the last.
        count++;
        if (names.empty() || which == '.') continue;
        // A character below 0 wraps to a huge number, so the one check below catches it too.
        const auto number = static_cast<std::size_t>(which - '0');
        if (which != 'x' && number >= names.size())
          score.Fail(line, "a chord has no note " + std::string{which});
        if (which != 'x') strike.Names = {names[number]};
        strikes.push_back(strike);
      }
    }
  }
  return strikes;
}

void AddLine(const XmlFile& score, pugi::xml_node line, Samples& whole) {
  const double longest = Number(line, "length", 0.2);
  const bool isSung = line.attribute("sung").as_bool();
  // Notes already played, by name and length in hundredths of a second. Instrument and slide are
  // the same throughout a line, so the key can do without them.
  std::map<std::pair<std::string_view, double>, Samples> played;
  // No hand strikes twice alike.
  std::minstd_rand hand;
  const std::vector<Strike> strikes = StrikesOf(score, line);
  for (std::size_t index = 0; index < strikes.size(); index++) {
    const auto& [time, names] = strikes[index];
    const double untilNext = index + 1 < strikes.size() ? strikes[index + 1].Time - time : longest;
    // A sung note runs 8 percent into the next strike to join them: with 0.2 seconds until then it
    // lasts 0.216, unless length is shorter. The last one gets the full length.
    const double seconds = isSung ? std::min(longest, untilNext * 1.08) : longest;
    const double force = 0.85 + 0.15 * hand() / hand.max();
    for (const std::string_view name : names) {
      const std::optional<double> pitch = PitchOf(name);
      if (!pitch) score.Fail(line, std::string(name) + " is no note");
      Samples& note = played[{name, std::round(seconds * 100)}];
      if (note.empty()) note = PlayNote(line.name(), {*pitch, Number(line, "slide", 0), seconds});
      // A known instrument gives at least one sample, so empty can only mean an unknown name.
      if (note.empty()) score.Fail(line, "there is no such instrument");
      Add(whole, SampleAt(time), note, Number(line, "gain", 1) * force);
    }
  }
}

// A few dulled echoes, at distances that share no beat.
void AddRoom(Samples& whole, double share) {
  // Each echo is made from this copy, or the later ones would echo the earlier ones.
  const Samples dry = whole;
  for (const double seconds : {0.0431, 0.0717, 0.1093, 0.1571}) {
    const std::size_t delay = SampleAt(seconds);
    // Each repeat is at most half as loud as the one before, so after eight delays the next would
    // be below 1/256 and is dropped.
    Samples wet(dry.size() + 8 * delay);
    float dulled = 0;
    for (std::size_t index = delay; index < wet.size(); index++) {
      const std::size_t from = index - delay;
      // A running average that dulls the sound a little more on each trip round. It reads wet only
      // at an earlier index, which is already filled.
      dulled += 0.35f * ((from < dry.size() ? dry[from] : 0) + 0.5f * wet[from] - dulled);
      wet[index] = dulled;
    }
    Add(whole, 0, wet, share / 2);
  }
}

// What sounds on past the end of a loop is heard at its start.
void Fold(Samples& whole, std::size_t length) {
  // With a length of 48000, sample 50000 is added to sample 2000. The length must not be 0. A
  // shorter sound is only padded with silence.
  for (std::size_t index = length; index < whole.size(); index++) whole[index % length] += whole[index];
  whole.resize(length);
}

// A part keeps what rings on past its end, and loses it gently.
void KeepRing(Samples& part, std::size_t length) {
  const std::size_t ring = SampleAt(1.2);
  // This cuts or pads, so all parts of a sound end up equally long: the loop and 28800 samples
  // more.
  part.resize(length + ring);
  for (std::size_t index = 0; index < ring; index++)
    part[length + index] *= 1 - static_cast<float>(index) / static_cast<float>(ring);
}

Samples PlayLines(const XmlFile& score, pugi::xml_node lines) {
  Samples whole;
  for (const pugi::xml_node line : lines.children()) AddLine(score, line, whole);
  if (const double room = Number(lines, "room", 0); room > 0) AddRoom(whole, room);
  return whole;
}

// The first or second filter of ITU-R BS.1770: the head before the ear, and its deafness to the lowest notes.
Samples Filtered(const Samples& samples, double pitch, double quality, double gain) {
  // The tangent makes up for the warping of frequencies in a digital filter, so the corner stays
  // at its pitch whatever the rate.
  const double turn = std::tan(std::numbers::pi * pitch / SynthesisRate);
  const double under = 1 + turn / quality + turn * turn;
  const double middle = std::pow(gain, 0.4996667741545416);
  // A gain above 1 chooses the shelf that lifts the high notes; a gain of 1 chooses the high-pass.
  const bool isShelf = gain > 1;
  const double ahead[] = {isShelf ? (gain + middle * turn / quality + turn * turn) / under : 1,
                          isShelf ? 2 * (turn * turn - gain) / under : -2,
                          isShelf ? (gain - middle * turn / quality + turn * turn) / under : 1};
  const double back[] = {2 * (turn * turn - 1) / under, (1 - turn / quality + turn * turn) / under};
  Samples result;
  result.reserve(samples.size());
  double in[2] = {}, out[2] = {};
  for (const float sample : samples) {
    const double now =
        ahead[0] * sample + ahead[1] * in[0] + ahead[2] * in[1] - back[0] * out[0] - back[1] * out[1];
    in[1] = std::exchange(in[0], sample);
    out[1] = std::exchange(out[0], now);
    result.push_back(static_cast<float>(now));
  }
  return result;
}

// In LUFS: of its loudest 0.4 seconds, or of all of it.
double LoudnessOf(const Samples& whole, bool isLoop) {
  const Samples heard =
      Filtered(Filtered(whole, 1681.97445, 0.707175237, 1.584864701), 38.1354709, 0.500327037, 1);
  // For a loop the window is the whole sound, so nothing leaves it and the largest value is the
  // plain mean.
  const std::size_t window = isLoop ? heard.size() : SampleAt(0.4);
  double power = 0;
  double most = 0;
  for (std::size_t index = 0; index < heard.size(); index++) {
    power += heard[index] * heard[index];
    if (index >= window) power -= heard[index - window] * heard[index - window];
    // Divided by the full window even before it has filled, so a sound of 0.2 seconds counts as if
    // silence followed it.
    most = std::max(most, power / static_cast<double>(window));
  }
  return -0.691 + 10 * std::log10(most);
}

// The echoes' last whisper would only keep a voice busy.
void CutSilence(Samples& whole, float peak) {
  while (!whole.empty() && std::abs(whole.back()) < peak / 1000) whole.pop_back();
}

}  // namespace

Engine::SoundClip Perform(const XmlFile& score, pugi::xml_node sound) {
  Engine::SoundClip clip{.SamplesPerSecond = SynthesisRate};
  // The loop is given in steps: 64 steps of 0.125 seconds are 192000 samples. When either is left
  // out it is 0, and the sound plays once.
  const std::size_t loop = SampleAt(Number(sound, "loop", 0) * Number(sound, "step", 0));
  Samples whole;
  for (const pugi::xml_node lines : sound.children("Part")) {
    Samples part = PlayLines(score, lines);
    KeepRing(part, loop);
    whole.insert(whole.end(), part.begin(), part.end());
    // Without the ring, so the next part starts 28800 samples beyond this length.
    clip.PartLength = loop;
    clip.PartCount++;
  }
  if (clip.PartCount == 0) whole = PlayLines(score, sound);
  if (clip.PartCount == 0 && loop > 0) Fold(whole, loop);

  float peak = 0;
  for (const float sample : whole) peak = std::max(peak, std::abs(sample));
  // Must come before the loudness, as silence has no finite logarithm.
  if (peak == 0) score.Fail(sound, "it is silent");
  if (loop == 0) CutSilence(whole, peak);
  const double level = Number(sound, "level", -24);
  // From -30 to a level of -24 is 6 decibels, a factor of about 2.
  const double factor = std::pow(10, (level - LoudnessOf(whole, loop > 0)) / 20);
  // This also keeps the samples below within 16 bits.
  if (factor * peak > 0.9) score.Fail(sound, "its loudest note leaves no room for other sounds");
  for (const float sample : whole)
    clip.Samples.push_back(static_cast<std::int16_t>(std::lround(sample * factor * 32767)));
  return clip;
}

}  // namespace Tools
