#include "engine/Math/ColorText.h"

#include <charconv>
#include <cstdint>
#include <utility>

#include "engine/Core/IgnoringCase.h"

namespace Engine {
namespace {

constexpr std::pair<std::string_view, std::string_view> NamedColors[] = {
    {"aqua", "00ffff"},    {"black", "000000"},         {"blue", "0000ff"},      {"brown", "a52a2a"},
    {"cyan", "00ffff"},    {"darkblue", "00008b"},      {"fuchsia", "ff00ff"},   {"gray", "808080"},
    {"green", "008000"},   {"grey", "808080"},          {"lightblue", "add8e6"}, {"lime", "00ff00"},
    {"magenta", "ff00ff"}, {"maroon", "800000"},        {"navy", "000080"},      {"olive", "808000"},
    {"orange", "ffa500"},  {"purple", "800080"},        {"red", "ff0000"},       {"silver", "c0c0c0"},
    {"teal", "008080"},    {"transparent", "00000000"}, {"white", "ffffff"},     {"yellow", "ffff00"}};

std::optional<Color> ParseDigits(std::string_view digits) {
  const std::size_t width = digits.size() > 4 ? 2 : 1;
  if (digits.size() != 3 * width && digits.size() != 4 * width) return std::nullopt;
  float channels[] = {1, 1, 1, 1};
  for (std::size_t channel = 0; channel * width < digits.size(); ++channel) {
    const char* start = digits.data() + channel * width;
    std::uint8_t level = 0;
    if (std::from_chars(start, start + width, level, 16).ptr != start + width) return std::nullopt;
    channels[channel] = static_cast<float>(width == 1 ? level * 0x11 : level) / 255.0f;
  }
  return Color{channels[0], channels[1], channels[2], channels[3]};
}

}  // namespace

std::optional<Color> ParseColor(std::string_view text) {
  if (text.starts_with('#')) return ParseDigits(text.substr(1));
  for (const auto& [name, digits] : NamedColors) {
    if (EqualIgnoringCase(name, text)) return ParseDigits(digits);
  }
  return std::nullopt;
}

}  // namespace Engine
