#pragma once

#include <cstdint>
#include <utility>

namespace Tovra {

// Tells whoever keeps what follows from the causes of the rooms' rates when to derive it anew.
class RateWatch {
 public:
  // True the first time, and once after any such cause has been marked.
  bool HasChanged() { return std::exchange(_seen, _edition) != _edition; }

  // Another number after every such mark.
  static std::uint64_t Edition() { return _edition; }

  // The same for what shows cash, which the factors on top of the rooms' rates change as well.
  static std::uint64_t EditionWithFactors() { return _edition + _factorEdition; }

  // For RateMarks.
  static void NoteChange() { _edition++; }
  static void NoteFactorChange() { _factorEdition++; }

 private:
  static inline std::uint64_t _edition = 1;
  static inline std::uint64_t _factorEdition = 0;

  std::uint64_t _seen = 0;
};

}  // namespace Tovra
