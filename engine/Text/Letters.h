#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/Text/TextStyle.h"

namespace Engine {

struct Glyph;

// A character or sprite of a text with all that its tags say of it. Its measures are in units.
struct Letter {
  // In ems: how far bold moves the edge outwards, and how tall a sprite stands in the line.
  static constexpr float BoldGrowth = 0.018f;
  static constexpr float SpriteHeight = 1.1f;

  // A soft hyphen shows, and takes room, only where a line ends with it.
  enum class Kind : std::uint8_t { Visible, Blank, SoftHyphen, LineEnd };

  // At most one of the two, and only where there is something to draw.
  const Glyph* glyph = nullptr;
  const Sprite* sprite = nullptr;
  // Where it begins and ends if the whole text is one line.
  float Left = 0;
  float Right = 0;
  float Size = 0;
  ColorBytes Tint;
  Kind kind = Kind::Visible;
  bool IsBold = false;
  bool MayEndLine = false;
};

// Replaces the letters by those of the text. Unless there are none, the last is a line end.
void ReadLetters(std::string_view text, const TextStyle& style, Font& font, std::vector<Letter>& letters);

}  // namespace Engine
