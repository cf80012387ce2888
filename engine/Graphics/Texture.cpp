#include "engine/Graphics/Texture.h"

#include <GLES2/gl2.h>

#include "engine/Core/Clock.h"

namespace Engine {
namespace {

// A slow load may hold the picture on the screen for some frames.
constexpr std::int64_t FramesUntilUnseen = 60;

std::int64_t CurrentFrame() { return Clock::Exists() ? Clock::Current().Frame() : 0; }

}  // namespace

Texture::~Texture() { LeaveCard(); }

Rect Texture::Coordinates(PixelPoint corner, PixelSize size) const {
  const auto at = [this](int x, int y) {
    return Vector2{static_cast<float>(x) / _size.Width, static_cast<float>(y) / _size.Height};
  };
  return {at(corner.X, corner.Y + size.Height), at(corner.X + size.Width, corner.Y)};
}

bool Texture::IsUnseen() const { return CurrentFrame() - _lastFrame >= FramesUntilUnseen; }

void Texture::LeaveCard() {
  if (_name) {
    glDeleteTextures(1, &_name);
    _bytesOnCard -= Bytes();
  }
  _name = 0;
  _changed = true;
}

void Texture::Bind() {
  _lastFrame = CurrentFrame();
  if (!_name) {
    glGenTextures(1, &_name);
    _bytesOnCard += Bytes();
  }
  glBindTexture(GL_TEXTURE_2D, _name);
  if (!_changed) return;
  _changed = false;
  // The only settings that OpenGL ES 2 allows for sides that are no power of two.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  Upload();
}

}  // namespace Engine
