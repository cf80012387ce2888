/*
 * Reads vectors, edges and rectangles from texts of up to four numbers. ReadNumbers gathers them,
 * and each parser decides by their count alone whether the form is valid and how a short one
 * spreads over the fields.
 */
#include "engine/Records/MathTypes.h"

#include <array>

#include "engine/Core/ParseNumber.h"
#include "engine/Core/Words.h"

namespace Engine {
namespace {

using Numbers = std::array<float, 4>;

// How many numbers the text has; 0 when it holds too many or anything else.
std::size_t ReadNumbers(std::string_view text, Numbers& numbers) {
  std::size_t count = 0;
  for (std::string_view word = TakeWord(text); !word.empty(); word = TakeWord(text)) {
    const std::optional<float> number = ParseNumber<float>(word);
    // The count is checked before the number is stored, so a fifth one cannot land behind the
    // array.
    if (!number || count == numbers.size()) return 0;
    numbers[count++] = *number;
  }
  return count;
}

}  // namespace

std::optional<Vector2> ParseVector2(std::string_view text) {
  Numbers numbers{};
  const std::size_t count = ReadNumbers(text, numbers);
  if (count != 1 && count != 2) return std::nullopt;
  // With one number, count - 1 is 0, so "3" gives 3 and 3.
  return Vector2{numbers[0], numbers[count - 1]};
}

std::optional<Edges> ParseEdges(std::string_view text) {
  Numbers numbers{};
  const std::size_t count = ReadNumbers(text, numbers);
  if (count == 0 || count == 3) return std::nullopt;
  // The remainder starts a short list again: "2 5" gives 2, 5, 2, 5 and "4" gives four times 4.
  // Three numbers have no such meaning and are refused above.
  return Edges{numbers[0], numbers[1 % count], numbers[2 % count], numbers[3 % count]};
}

std::optional<Rect> ParseRect(std::string_view text) {
  Numbers numbers{};
  if (ReadNumbers(text, numbers) != numbers.size()) return std::nullopt;
  return Rect{{numbers[0], numbers[1]}, {numbers[2], numbers[3]}};
}

}  // namespace Engine
