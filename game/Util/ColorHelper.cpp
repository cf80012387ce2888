/*
 * Converts colours to and from hex text and blends them towards white or black. ColorToHex builds
 * on GetHex, and both brightness functions share one blend.
 */
#include "game/Util/ColorHelper.h"

#include <stdexcept>

#include "engine/Math/ColorText.h"

namespace Tovra::ColorHelper {
namespace {

constexpr std::string_view Digits = "0123456789ABCDEF";

Engine::Color Towards(const Engine::Color& color, float grey, float amount) {
  const auto move = [amount](float from, float to) { return from + (to - from) * amount; };
  return {move(color.R, grey), move(color.G, grey), move(color.B, grey), move(color.A, 1)};
}

}  // namespace

std::string ColorToHex(const Engine::Color& color) {
  const Engine::ColorBytes bytes = color.Bytes();
  std::string text = "#";
  // Two digits per channel, high one first: 200 gives 12 and 8, hence "C8".
  for (const int channel : {bytes.R, bytes.G, bytes.B}) text += {GetHex(channel / 16), GetHex(channel % 16)};
  return text;
}

char GetHex(int value) { return Digits[value & 15]; }

Engine::Color HexToColor(std::string_view text) {
  // Digits after the sixth are dropped, so "#FF8000CC" reads as "FF8000".
  const std::string digits(text.substr(text.starts_with('#') ? 1 : 0, 6));
  const std::optional<Engine::Color> color = Engine::ParseColor("#" + digits);
  if (digits.size() < 6 || !color) throw std::invalid_argument(std::string(text) + " is no colour");
  return *color;
}

int HexToInt(char digit) {
  const std::size_t place = Digits.find(digit);
  return place == std::string_view::npos ? 0 : static_cast<int>(place);
}

Engine::Color Lighten(const Engine::Color& color, float amount) { return Towards(color, 1, amount); }

Engine::Color Darken(const Engine::Color& color, float amount) { return Towards(color, 0, amount); }

}  // namespace Tovra::ColorHelper
