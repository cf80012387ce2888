#pragma once

#include <string_view>

#include "engine/Math/Color.h"
#include "engine/Tweens/Tween.h"
#include "game/Core/BaseComponent.h"

// Small components that change how something is drawn.
// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// A rim around the image of its object.
class UIOutline final : public BaseComponent {
 public:
  void Apply();
  void SetColor(Engine::Color color);
  void SetThickness(float thickness);
  // A negative thickness keeps the one it has.
  void Show(float thickness) { SetThickness(thickness >= 0 ? thickness : _outlineThickness); }
  void Hide() { SetThickness(0); }

  void Enabled() override { Apply(); }
  void Fields(Engine::FieldList& f);

 private:
  Engine::Color _outlineColor{0, 0, 0};
  float _outlineThickness = 2;
};

// Fades a text along with something else.
class LinkAlphaChannels final : public BaseComponent {
 public:
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::Label> Text;
  Engine::Ref<Engine::Drawable> TargetAlpha;
};

// Gives one opacity to all sprites and texts of its branch, hidden ones too.
class SpriteGroupAlpha final : public BaseComponent {
 public:
  float Alpha() const { return _alpha; }
  void SetAlpha(float alpha);
  Engine::Tween DOFade(float to, float seconds);

  void Started() override { SetAlpha(_alpha); }

 private:
  float _alpha = 1;
};

// Replaces the sprite of its object by whatever stands in for it by now.
class LateBindSprite : public BaseComponent {
 public:
  virtual void LateBindSprites();

  void Enabled() override { LateBindSprites(); }
  void Started() override;
};

// The same for its whole branch.
class LateBindAllSpriteChildren final : public LateBindSprite {
 public:
  void LateBindSprites() override;
};

// Gives all texts of its branch, hidden ones too, the fonts that bear the names of theirs by now.
class FontMaterialReinitializer final : public BaseComponent {
 public:
  static void Reinitialize(Engine::SceneObject& branch);

  void Started() override { Reinitialize(Object()); }
};

// A lamp with a breathing glow and an amount.
class IndicatorLight final : public BaseComponent {
 public:
  void SetVisible(bool isVisible);
  void SetIndicator(bool isOn, std::string_view amount);
  void SetDisplayedAmount(std::string_view amount);

  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Image> _light, _glow;
  Engine::Color _onColor, _offColor;
  Engine::Ref<Engine::Label> _amountDisplay;
  float _glowFrequency = 0;
  float _waveHeight = 0;
  bool _isIndicatorOn = false;
};

// An icon with its text, for a screen to fill.
class LabeledIcon final : public BaseComponent {
 public:
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::Image> Icon;
  Engine::Ref<UILabel> label;
};

}  // namespace Tovra
