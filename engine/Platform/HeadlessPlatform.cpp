#include "engine/Platform/HeadlessPlatform.h"

#include "engine/Graphics/Picture.h"

namespace Engine {

bool HeadlessPlatform::BeginFrame() {
  _frames++;
  return true;
}

Picture HeadlessPlatform::Capture(const DrawList& list) {
  if (!_display) _display.emplace(Display::Kind::Offscreen, "", _size);
  return _display->Capture(list);
}

}  // namespace Engine
