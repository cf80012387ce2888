#pragma once

#include "engine/Forward.h"
#include "engine/Math/Color.h"
#include "engine/Math/Vector2.h"

namespace Engine {

enum class HorizontalAlignment { Left, Center, Right };
constexpr auto EnumNames(HorizontalAlignment) { return "Left, Center, Right"; }

enum class VerticalAlignment { Top, Middle, Bottom };
constexpr auto EnumNames(VerticalAlignment) { return "Top, Middle, Bottom"; }

// How a text looks wherever its tags say nothing else. All measures are in units.
struct TextStyle {
  // None stands for the library's default.
  Font* font = nullptr;
  // The height of the em.
  float Size = 36;
  // Its opacity also fades outline, shadow and sprites.
  Color color;
  HorizontalAlignment Horizontal = HorizontalAlignment::Center;
  VerticalAlignment Vertical = VerticalAlignment::Middle;
  bool Wraps = false;
  // Down to half its size, where the text is wider or taller than its area. One that does not wrap does so
  // after all before it becomes hard to read.
  bool ShrinksToFit = false;
  bool ReadsTags = true;
  // Texts are written for paper. On a dark plate, the dark colours of their tags are lightened.
  bool IsOnDark = false;
  float LineSpacing = 1;
  // Shows up to about an eighth of a letter's size.
  float OutlineWidth = 0;
  Color OutlineColor;
  Vector2 ShadowOffset;
  Color ShadowColor{0, 0, 0, 0};

  friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

}  // namespace Engine
