#pragma once

#include <optional>
#include <string_view>

#include "engine/Math/Color.h"

namespace Engine {

// One tag of a rich text, such as <color=green> or </size>.
struct TextTag {
  enum class Kind { Color, Size, Bold, NoBreak, LineBreak, Sprite };

  Kind kind = Kind::Color;
  bool Closes = false;
  Color color;
  // In units.
  float Size = 0;
  // The index counts only where there is no name.
  std::string_view SpriteName;
  int SpriteIndex = 0;
};

// Removes the tag that a text begins with; none, and no change, when that is no valid tag. A size in percent
// is a share of the base size.
std::optional<TextTag> TakeTag(std::string_view& text, float baseSize);

}  // namespace Engine
