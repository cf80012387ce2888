#include "engine/Text/DistanceField.h"

#include <algorithm>
#include <cmath>

namespace Engine {
namespace {

// Pixels this near a piece are measured against it; those further off learn from their neighbours.
constexpr float ExactReach = 1.5f;

float Dot(Vector2 a, Vector2 b) { return a.X * b.X + a.Y * b.Y; }

int Within(float place, int count) { return static_cast<int>(std::clamp(place, 0.0f, count - 1.0f)); }

// The way from a pixel to the nearest point of the outline that it knows of.
struct Way {
  Vector2 Offset{1000, 1000};
  float Square = 2e6;

  void Consider(Vector2 offset) {
    const float square = Dot(offset, offset);
    if (square < Square) *this = {offset, square};
  }
};

// Where contours overlap, parts of them run through the inside of the letter and are no edge.
bool IsBuried(const OutlinePiece& piece, PixelSize size, std::span<const std::uint8_t> coverage) {
  const Vector2 middle = (piece.From + piece.To) * 0.5f;
  const int first = Within(middle.Y, size.Height - 1) * size.Width + Within(middle.X, size.Width - 1);
  return std::min({coverage[first], coverage[first + 1], coverage[first + size.Width],
                   coverage[first + size.Width + 1]}) == 255;
}

void MeasureAround(const OutlinePiece& piece, PixelSize size, Way* ways) {
  const Vector2 along = piece.To - piece.From;
  const Vector2 toShare = along * (1 / std::max(Dot(along, along), 1e-6f));
  const auto [left, right] = std::minmax(piece.From.X, piece.To.X);
  const auto [top, bottom] = std::minmax(piece.From.Y, piece.To.Y);
  const int firstX = Within(left - ExactReach + 1, size.Width);
  const int lastX = Within(right + ExactReach, size.Width);
  const int lastY = Within(bottom + ExactReach, size.Height);
  for (int y = Within(top - ExactReach + 1, size.Height); y <= lastY; y++) {
    for (int x = firstX; x <= lastX; x++) {
      const Vector2 toStart = piece.From - Vector2{static_cast<float>(x), static_cast<float>(y)};
      ways[y * size.Width + x].Consider(toStart + along * std::clamp(-Dot(toStart, toShare), 0.0f, 1.0f));
    }
  }
}

// Hands the ways on from row to row: downwards for a step of 1, upwards for -1. The outermost columns
// are out of reach anyway.
void Sweep(PixelSize size, Way* ways, int step) {
  const float back = static_cast<float>(-step);
  for (int y = step > 0 ? 1 : size.Height - 2; y >= 0 && y < size.Height; y += step) {
    Way* row = ways + y * size.Width;
    const Way* before = row - step * size.Width;
    for (int x = 1; x < size.Width - 1; x++) {
      Way way = row[x];
      if (way.Square <= ExactReach * ExactReach) continue;
      way.Consider(before[x].Offset + Vector2{0, back});
      way.Consider(before[x - 1].Offset + Vector2{-1, back});
      way.Consider(before[x + 1].Offset + Vector2{1, back});
      way.Consider(row[x - 1].Offset + Vector2{-1, 0});
      row[x] = way;
    }
    for (int x = size.Width - 2; x > 0; x--) row[x].Consider(row[x + 1].Offset + Vector2{1, 0});
  }
}

}  // namespace

std::vector<std::uint8_t> MeasureDistances(PixelSize size, std::span<const OutlinePiece> outline,
                                           std::span<const std::uint8_t> coverage) {
  std::vector<Way> ways(coverage.size());
  for (const OutlinePiece& piece : outline) {
    if (!IsBuried(piece, size, coverage)) MeasureAround(piece, size, ways.data());
  }
  Sweep(size, ways.data(), 1);
  Sweep(size, ways.data(), -1);

  constexpr float StepsPerPixel = DistanceField::StepsPerEm / DistanceField::PixelsPerEm;
  std::vector<std::uint8_t> distances(ways.size());
  for (std::size_t pixel = 0; pixel < ways.size(); pixel++) {
    const float inside = std::sqrt(ways[pixel].Square) * (coverage[pixel] >= 128 ? 1 : -1);
    distances[pixel] = Within(DistanceField::OnOutline + inside * StepsPerPixel + 0.5f, 256);
  }
  return distances;
}

}  // namespace Engine
