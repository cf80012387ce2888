#pragma once

#include <cstdint>

namespace Engine {

// A colour as pictures and vertices store it.
struct ColorBytes {
  std::uint8_t R = 0;
  std::uint8_t G = 0;
  std::uint8_t B = 0;
  std::uint8_t A = 0;

  friend constexpr bool operator==(ColorBytes, ColorBytes) = default;
};

// A share from 0 to 1 as a byte; what lies outside, or is no number, stays within the byte.
std::uint8_t ShareToByte(float share);

// Red, green, blue and opacity, each from 0 to 1.
struct Color {
  float R = 1;
  float G = 1;
  float B = 1;
  float A = 1;

  static constexpr Color FromRgb(std::uint32_t rgb) {
    return {(rgb >> 16 & 0xff) / 255.0f, (rgb >> 8 & 0xff) / 255.0f, (rgb & 0xff) / 255.0f};
  }

  ColorBytes Bytes() const { return {ShareToByte(R), ShareToByte(G), ShareToByte(B), ShareToByte(A)}; }

  friend constexpr bool operator==(const Color&, const Color&) = default;
};

}  // namespace Engine
