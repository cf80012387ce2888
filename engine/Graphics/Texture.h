#pragma once

#include <cstdint>
#include <optional>

#include "engine/Math/Pixels.h"
#include "engine/Math/Rect.h"

namespace Engine {

// Pixels for the graphics card. They go there when first drawn, so a run that draws nothing needs no card.
// A texture that was drawn must end before the platform that drew it.
class Texture {
 public:
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;
  virtual ~Texture();

  PixelSize Size() const { return _size; }
  // Where a block of pixels lies in texture coordinates, its lower left corner first.
  Rect Coordinates(PixelPoint corner, PixelSize size) const;
  // A white pixel amid white ones, from which plain rectangles can be drawn.
  const std::optional<PixelPoint>& WhitePixel() const { return _whitePixel; }
  // Whether a frame can draw it without a wait.
  virtual bool IsReady() const { return true; }
  bool IsPlainWhite() const { return _whitePixel && _size == PixelSize{1, 1}; }

  void SetWhitePixel(PixelPoint pixel) { _whitePixel = pixel; }
  // Begins to make it ready, while frames go on.
  virtual void Load() {}
  // Whether frames are drawn without it until it is there.
  virtual bool IsLeftOut() const { return false; }
  // For the renderer: makes this the texture that is drawn with, its pixels up to date.
  void Bind();
  // Of all textures together.
  static std::int64_t BytesOnCard() { return _bytesOnCard; }

 protected:
  explicit Texture(PixelSize size, int bytesPerPixel = 4) : _size(size), _bytesPerPixel(bytesPerPixel) {}

  void MarkChanged() { _changed = true; }
  // Not for a while, so that no open screen shows it.
  bool IsUnseen() const;
  // Gives its memory on the graphics card back until it is drawn again.
  void LeaveCard();

 private:
  // Called with the texture bound.
  virtual void Upload() = 0;

  std::int64_t Bytes() const { return std::int64_t{_bytesPerPixel} * _size.Width * _size.Height; }

  static inline std::int64_t _bytesOnCard = 0;

  PixelSize _size;
  int _bytesPerPixel;
  std::optional<PixelPoint> _whitePixel;
  unsigned _name = 0;
  bool _changed = true;
  std::int64_t _lastFrame = 0;
};

}  // namespace Engine
