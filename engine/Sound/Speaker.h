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
  // Asks without a word, while a failed try writes many lines to the terminal. An output that no list names
  // may open all the same.
  static bool IsAnyListed();

  void SetPaused(bool isPaused);
  // The sound server has gone, and takes nothing from this speaker any more.
  bool IsCutOff() const;

 private:
  std::uint32_t _device = 0;
};

}  // namespace Engine
