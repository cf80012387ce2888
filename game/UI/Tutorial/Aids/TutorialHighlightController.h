#pragma once

#include <optional>

#include "engine/Interface/Image.h"
#include "game/Core/Service.h"
#include "game/UI/Tutorial/Aids/TutorialAid.h"

namespace Tovra {

// Darkens the screen but for a hole, in which alone touches reach what lies below.
class TutorialHighlightController final : public TutorialAid {
 public:
  static Service<TutorialHighlightController> Instance() { return {}; }

  bool IsPositionInsideMask(Engine::Vector2 worldPosition) const;

  void Show(const Engine::Rect& worldBounds);
  // The hole lies around the target, and goes with it if it follows. Without an offset it lies lower for a
  // sprite of the scene, where figures stand.
  void Show(Engine::SceneObject& target, Engine::Vector2 padding,
            const std::optional<Engine::Vector2>& offset = {}, bool follows = false);
  // These change the hole that is shown.
  void MoveMaskTo(const Engine::Rect& worldBounds, float resizeTime = 0.4f);
  void RecenterMask(Engine::Vector2 worldPosition);
  // All is dark then, and out of reach.
  void HideMaskOnly();

  void Created() override { Service<TutorialHighlightController>::Register(*this); }
  void LateStep() override;
  void Fields(Engine::FieldList& f);

 private:
  void OnHide() override;

  Engine::Ref<Engine::Image> _maskImage;
  Engine::Ref<Engine::SceneObject> _followed;
  Engine::Vector2 _offset;
};

// Lies over the whole screen and takes all touches that miss the hole.
class TutorialTouchBlock final : public Engine::Image {
 public:
  bool Contains(Engine::Vector2 point) const override;
};

}  // namespace Tovra
