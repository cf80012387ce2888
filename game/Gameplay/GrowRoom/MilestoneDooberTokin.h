#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

// The icon of a milestone's reward, which pops out of a button once and then destroys itself.
class MilestoneDooberTokin final : public BaseComponent {
 public:
  void SetSprite(const Engine::Sprite* sprite);
  void PlayAnimation();

  void ShowTokin();
  void HideTokin();
  void DestroyTokin();

  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::Image> TokinImage;
  Engine::Ref<Engine::ClipPlayer> TokinAnimation;
};

}  // namespace Tovra
