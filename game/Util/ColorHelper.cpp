#include "game/Util/ColorHelper.h"

namespace Tovra::ColorHelper {

std::string ColorToHex(const Engine::Color& color) {
  const Engine::ColorBytes bytes = color.Bytes();
  std::string text = "#";
  for (const int channel : {bytes.R, bytes.G, bytes.B}) text += {GetHex(channel / 16), GetHex(channel % 16)};
  return text;
}

char GetHex(int value) { return "0123456789ABCDEF"[value & 15]; }

}  // namespace Tovra::ColorHelper
