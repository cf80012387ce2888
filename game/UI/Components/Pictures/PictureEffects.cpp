/*
 * Sets outlines, alpha, sprites, fonts and indicator colours on the parts of an object. Changes to
 * a whole branch go through AnyBelow, whose callbacks return false so that the walk does not stop
 * early. LateBindSprite binds when it starts and again whenever the quality setting changes, while
 * the linked alpha and the glow are written anew in each step.
 */
#include "game/UI/Components/Pictures/PictureEffects.h"

#include "engine/Core/Clock.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "engine/Scene/Search.h"
#include "engine/Text/FontLibrary.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Skins/AssetManager.h"
#include "game/UI/Components/Arrangement/OptionalParts.h"

using namespace Engine;

namespace Tovra {
namespace {

const ComponentRegistrations<UIOutline, LinkAlphaChannels, SpriteGroupAlpha, LateBindSprite,
                             LateBindAllSpriteChildren, FontMaterialReinitializer, IndicatorLight,
                             LabeledIcon>
    RegisteredUIOutline;

void BindAnew(SceneObject& object) {
  const auto bind = [](const auto& shown) {
    if (shown) shown->SetSprite(AssetManager::LateBindSprite(shown->sprite()));
  };
  bind(FindOn<Image>(object));
  bind(FindOn<SpriteRenderer>(object));
}

}  // namespace

void UIOutline::Apply() {
  const Ref<Image> image = FindOn<Image>(Object());
  if (!image) return;
  // A thickness of 0 takes the outline away.
  image->Outline = _outlineThickness > 0 ? MakePtr<ImageOutline>(_outlineColor, _outlineThickness) : nullptr;
}

void UIOutline::SetColor(Color color) {
  _outlineColor = color;
  Apply();
}

void UIOutline::SetThickness(float thickness) {
  _outlineThickness = std::max(thickness, 0.0f);
  Apply();
}

void UIOutline::Fields(FieldList& f) {
  f("outlineColor", _outlineColor);
  f("outlineThickness", _outlineThickness);
}

void LinkAlphaChannels::Step() {
  if (Text && TargetAlpha) Text->SetAlpha(TargetAlpha->Alpha());
}

void LinkAlphaChannels::Fields(FieldList& f) {
  f("text", Text);
  f("targetAlpha", TargetAlpha);
}

void SpriteGroupAlpha::SetAlpha(float alpha) {
  _alpha = alpha;
  // Each part gets the same alpha in place of its own, so differences between them are lost.
  // Images are left alone.
  AnyBelow(Object(), Among::All, [alpha](SceneObject& object) {
    if (const auto sprite = FindOn<SpriteRenderer>(object)) sprite->SetAlpha(alpha);
    if (const auto label = FindOn<Label>(object)) label->SetAlpha(alpha);
    return false;
  });
}

Tween SpriteGroupAlpha::DOFade(float to, float seconds) {
  // Starts from the last alpha given to SetAlpha, whatever the parts show. Each value walks the
  // branch again, so parts added during the fade follow too.
  return TweenValue(
      *this, [this] { return _alpha; }, to, seconds,
      [this](double alpha) { SetAlpha(static_cast<float>(alpha)); });
}

void LateBindSprite::LateBindSprites() { BindAnew(Object()); }

void LateBindSprite::Started() {
  GameEvents::OnQualitySettingChanged.Subscribe(*this, &LateBindSprite::LateBindSprites);
  LateBindSprites();
}

void LateBindAllSpriteChildren::LateBindSprites() {
  AnyBelow(Object(), Among::All, [](SceneObject& object) {
    BindAnew(object);
    return false;
  });
}

void FontMaterialReinitializer::Reinitialize(SceneObject& branch) {
  const FontLibrary& fonts = FontLibrary::Current();
  AnyBelow(branch, Among::All, [&](SceneObject& object) {
    const auto label = FindOn<Label>(object);
    if (!label || !label->Style().font) return false;
    // The style is copied, changed and set as a whole. A font that the library does not find by
    // name stays.
    TextStyle style = label->Style();
    if (Font* font = fonts.Find(fonts.NameOf(*style.font))) style.font = font;
    label->SetStyle(style);
    return false;
  });
}

void IndicatorLight::SetVisible(bool isVisible) {
  OptionalParts::SetActive(_light, isVisible);
  OptionalParts::SetActive(_glow, isVisible);
}

void IndicatorLight::SetIndicator(bool isOn, std::string_view amount) {
  SetVisible(true);
  SetDisplayedAmount(amount);
  // Visibility and amount are set on each call, the colours only when the state flips. A first
  // call with the state that the light already has leaves its colours as they are.
  if (std::exchange(_isIndicatorOn, isOn) == isOn) return;
  OptionalParts::SetColor(_light, isOn ? _onColor : _offColor);
  OptionalParts::SetColor(_glow, isOn ? _onColor : _offColor);
}

void IndicatorLight::SetDisplayedAmount(std::string_view amount) {
  if (_amountDisplay) _amountDisplay->SetText(amount);
}

void IndicatorLight::Step() {
  const auto wave = static_cast<float>(std::sin(Clock::Current().GameTime() * _glowFrequency));
  // With a _waveHeight of 0.5 the sum runs from -0.5 to 1.5, so the clamp holds the glow dark for
  // a third of the wave and full for another third.
  if (_glow) _glow->SetAlpha(std::clamp(_waveHeight + wave, 0.0f, 1.0f));
}

void IndicatorLight::Fields(FieldList& f) {
  using enum FieldOption;
  // A layout may leave these out, which is why the methods above check them or go through
  // OptionalParts.
  f("light", _light, MayBeAbsent);
  f("glow", _glow, MayBeAbsent);
  f("onColor", _onColor);
  f("offColor", _offColor);
  f("amountDisplay", _amountDisplay, MayBeAbsent);
  f("glowFrequency", _glowFrequency);
  f("waveHeight", _waveHeight);
}

void LabeledIcon::Fields(FieldList& f) {
  f("icon", Icon);
  f("label", label);
}

}  // namespace Tovra
