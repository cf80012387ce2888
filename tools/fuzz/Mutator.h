#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/RandomGenerator.h"

namespace Tools {

// Makes damaged JSON texts out of sound ones, in a sequence that the seed alone decides.
class Mutator {
 public:
  // Needs at least one case.
  Mutator(std::vector<std::string> startingCases, std::uint64_t seed);

  std::string Next();

 private:
  struct Stretch {
    std::size_t Start = 0;
    std::size_t Length = 0;
  };

  void Cut(std::string& text);
  void Splice(std::string& text);
  void Flip(std::string& text);
  void DuplicateKey(std::string& text);
  void BorrowValue(std::string& text);
  void PutOddValue(std::string& text);
  void PutHugeNumber(std::string& text);
  void Nest(std::string& text);

  std::size_t Below(std::size_t limit);
  Stretch AnyStretch(std::string_view text);
  Stretch AnyValue(std::string_view text);
  void ReplaceAnyValue(std::string& text, std::string_view value);
  const std::string& AnyCase() { return _startingCases.at(Below(_startingCases.size())); }

  std::vector<std::string> _startingCases;
  Engine::RandomGenerator _random;
};

}  // namespace Tools
