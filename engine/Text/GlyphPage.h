#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/Graphics/ShelfPacker.h"
#include "engine/Graphics/Texture.h"

namespace Engine {

struct DistanceField;

// A texture that fills with letters as they are first used.
class GlyphPage final : public Texture {
 public:
  GlyphPage();

  // The letter's texture coordinates, or none when the page is full.
  std::optional<Rect> Add(const DistanceField& field);

 private:
  void Upload() override;

  ShelfPacker _packer;
  std::vector<std::uint8_t> _distances;
  bool _isOnCard = false;
  int _firstNewRow = 0;
  int _newRowsEnd = 0;
};

}  // namespace Engine
