#pragma once

#include <stdexcept>
#include <string>

// How a verb fails at the first thing that is not as it must be.
namespace Tools::Lab {

inline void Require(bool holds, const std::string& otherwise) {
  if (!holds) throw std::runtime_error(otherwise);
}

// Says what should be: "he has one cup".
inline void Expect(bool holds, const std::string& what) { Require(holds, "it does not hold that " + what); }

}  // namespace Tools::Lab
