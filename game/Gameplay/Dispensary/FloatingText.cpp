/*
 * Show takes a text from the pool, or returns the one that still says the same at the same place,
 * and Step moves and fades it until it goes back to the pool. _elapsed drives both: it starts
 * below zero for the delay, and its share of Duration is where the curves are read.
 */
#include "game/Gameplay/Dispensary/FloatingText.h"

#include <algorithm>

#include "engine/Core/Clock.h"
#include "engine/Drawing/Canvas.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Interface/Label.h"
#include "engine/Records/MathTypes.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Gameplay/GameScene.h"
#include "game/Util/PoolManager.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<FloatingText> RegisteredFloatingText;

Ref<FloatingText> FloatingText::Show(std::string_view message, Vector2 position, float size, float delay,
                                     const Sprite* icon, std::string_view sortGroup) {
  const Ref<PoolManager> pool =
      GameScene::Instance() ? GameScene::Instance()->ObjectPooling.FloatingText : nullptr;
  if (!pool) return nullptr;
  for (const Ref<FloatingText>& other : FindAllBelow<FloatingText>(pool->Object())) {
    // _place keeps the starting point, because the transform drifts away from it.
    if (other->_place == position && other->_label->Text() == message) return other;
  }
  const Ref<SceneObject> object = pool->Pull();
  if (!object) return nullptr;
  FloatingText& text = *FindOn<FloatingText>(*object);
  text._place = position;
  object->transform().SetWorldPosition(position);
  FindOn<Canvas>(*object)->sorting().SetLayer(SortingLayer::Named(sortGroup));
  text._label->SetFontSize(size / 10);
  text._label->SetText(message);
  text._icon->SetSprite(icon);
  text._elapsed = -std::max(delay, 0.0f);
  // A pooled text still has the opacity of its last use; with a delay this hides it until _elapsed
  // reaches zero.
  text.Paint(0);
  return text;
}

void FloatingText::Step() {
  const float seconds = Clock::Current().SmoothFrameSeconds();
  _elapsed += seconds;
  if (_elapsed < 0) return;
  if (_elapsed >= Duration) return GameScene::Instance()->ObjectPooling.FloatingText->Put(Object());
  const float share = _elapsed / Duration;
  transform().SetPosition(transform().Position() + _direction * (_moveCurve.Evaluate(share) * seconds));
  Paint(share);
}

void FloatingText::Fields(FieldList& f) {
  f("Duration", Duration);
  f("TextColor", TextColor);
  f("Text", _label);
  f("Icon", _icon);
  f("direction", _direction);
  f("moveCurve", _moveCurve);
  f("colorCurve", _colorCurve);
}

void FloatingText::Paint(float share) {
  // The curve tells how far the text has faded: 0.25 leaves an opacity of 0.75. Values outside 0
  // to 1 are clamped.
  const float opacity = _elapsed < 0 ? 0 : 1 - std::clamp(_colorCurve.Evaluate(share), 0.0f, 1.0f);
  _label->SetColor({TextColor.R, TextColor.G, TextColor.B, TextColor.A * opacity});
  _icon->SetAlpha(opacity);
}

}  // namespace Tovra
