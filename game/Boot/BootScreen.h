#pragma once

#include "engine/Core/FrameLoop.h"
#include "engine/Forward.h"
#include "engine/Graphics/SpriteAtlas.h"
#include "engine/Text/TextMesh.h"

namespace Tovra {

// The first thing a player sees: the farm, the logo, a status line and a progress bar.
class BootScreen final : public Engine::Stage {
 public:
  explicit BootScreen(const Engine::Resources& resources);

  void Step(float seconds) override { _age += seconds; }
  void Draw(Engine::DrawList& list) override;

 private:
  float Progress() const;
  void DrawPicture(Engine::DrawList& list) const;
  void DrawProgress(Engine::DrawList& list) const;

  Engine::SpriteAtlas _art;
  Engine::TextMesh _status;
  float _age = 0;
};

}  // namespace Tovra
