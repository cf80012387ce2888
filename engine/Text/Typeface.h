#pragma once

#include <memory>
#include <string>

#include "engine/Text/DistanceField.h"

namespace Engine {

// One font file. All measures are in ems.
class Typeface {
 public:
  // Throws when the bytes are no font.
  Typeface(const std::string& name, std::string bytes);
  Typeface(Typeface&&) noexcept;
  ~Typeface();

  bool Has(char32_t character) const;
  float Advance(char32_t character) const;
  // The box around what the character draws, from the pen.
  Rect Ink(char32_t character) const;
  float Kerning(char32_t left, char32_t right) const;
  DistanceField Render(char32_t character) const;

 private:
  struct Handles;

  std::unique_ptr<Handles> _handles;
};

}  // namespace Engine
