#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// A sound in memory, on one channel.
struct SoundClip {
  // Throws for what is damaged, and for anything but 16-bit samples on one channel.
  static SoundClip FromFlac(std::string_view bytes);

  // A third as long as the samples, and they come back as they were.
  std::string ToFlac() const;

  // Where a part begins. What rings on past its end follows it.
  std::size_t PartStart(int part) const { return Samples.size() / PartCount * part; }

  std::vector<std::int16_t> Samples;
  int SamplesPerSecond = 0;
  // Music may consist of parts of one length, which follow one another in any order.
  std::size_t PartLength = 0;
  int PartCount = 0;
};

}  // namespace Engine
