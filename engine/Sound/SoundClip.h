#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// A sound in memory, on one channel.
struct SoundClip {
  // Of 16-bit samples on one channel. Throws for anything else.
  static SoundClip FromWave(std::string_view bytes);

  std::string ToWave() const;

  std::vector<std::int16_t> Samples;
  int SamplesPerSecond = 0;
};

}  // namespace Engine
