#pragma once

#include <string_view>
#include <vector>

namespace Tools {

inline constexpr int SynthesisRate = 24000;

struct Note {
  // In hertz.
  double Pitch = 440;
  // In semitones, over its length.
  double Slide = 0;
  double Seconds = 0.2;
};

// The samples of one note, which begin and end at silence. Empty when there is no such instrument.
std::vector<float> PlayNote(std::string_view instrument, const Note& note);

}  // namespace Tools
