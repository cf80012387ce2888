#pragma once

#include <string>

#include "engine/Core/FrameLoop.h"
#include "engine/Forward.h"
#include "engine/Graphics/SpriteAtlas.h"

namespace Tovra {

// The first thing a player sees: the farm, the logo, a status line and a progress bar.
class BootScreen final : public Engine::Stage {
 public:
  BootScreen(const Engine::Resources& resources, Engine::Font& font);

  void Step(float seconds) override { _age += seconds; }
  void Draw(Engine::DrawList& list) override;

 private:
  float Progress() const;
  void DrawPicture(Engine::DrawList& list) const;
  void DrawProgress(Engine::DrawList& list) const;

  Engine::SpriteAtlas _art;
  Engine::Font& _font;
  std::string _status;
  float _age = 0;
};

}  // namespace Tovra
