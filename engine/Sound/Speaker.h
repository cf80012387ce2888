#pragma once

#include <cstdint>

namespace Engine {

class Mixer;

// The machine's sound output, which plays a mixer for as long as it lives.
class Speaker {
 public:
  // Throws on a machine without sound.
  explicit Speaker(Mixer& mixer);
  ~Speaker();
  Speaker(const Speaker&) = delete;
  Speaker& operator=(const Speaker&) = delete;

  void SetPaused(bool isPaused);

 private:
  std::uint32_t _device = 0;
};

}  // namespace Engine
