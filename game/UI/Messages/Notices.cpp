#include <algorithm>

#include "engine/Core/Clock.h"
#include "engine/Drawing/DrawOrder.h"
#include "engine/Drawing/FadeGroup.h"
#include "engine/Drawing/View.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Math/Ease.h"
#include "engine/Scene/Registration.h"
#include "game/UI/Components/Text/UILabel.h"
#include "game/UI/Messages/OverlayMessage.h"
#include "game/UI/Messages/Speech.h"
#include "game/UI/Messages/Toast.h"
#include "game/UI/Messages/ToastManager.h"
#include "game/UI/Messages/TooltipWidget.h"
#include "game/UI/Popup/Screens.h"

using namespace Engine;

namespace Tovra {
namespace {

const ComponentRegistration<Speech> RegisteredSpeech;
const ComponentRegistration<Toast> RegisteredToast;
const ComponentRegistration<OverlayMessage> RegisteredOverlayMessage;
const ComponentRegistration<TooltipWidget> RegisteredTooltipWidget;

constexpr float ReadingSeconds = 2.4f;
constexpr float ToastFadeSeconds = 0.3f;
constexpr float ToastSlideSeconds = 0.4f;
constexpr float ToastParkedX = 270;
constexpr float MessageFadeSeconds = 0.2f;
constexpr float MessageFirstAlpha = 0.3f;

float AlphaAt(float age, float fadeSeconds, float firstAlpha) {
  const float fadedOut = Eased(Ease::OutQuad, (age - fadeSeconds - ReadingSeconds) / fadeSeconds);
  return std::lerp(firstAlpha, 1.0f, Eased(Ease::OutQuad, age / fadeSeconds)) - fadedOut;
}

bool HidesSpeech(Vector2 place) {
  std::vector<Ref<Drawable>> hits;
  DrawOrder::Current().FindHits(place, hits);
  return std::ranges::any_of(
      hits, [](const Ref<Drawable>& hit) { return static_cast<bool>(FindAbove<Speech>(hit->Object())); });
}

// By how much a stretch has to move to lie within another; one that is too long keeps its start there.
float ShiftInto(float min, float max, float roomMin, float roomMax) {
  return std::max(roomMin - min, std::min(roomMax - max, 0.0f));
}

}  // namespace

void Toast::Create(std::string_view message, const Sprite* icon, Color iconColor) {
  Message->SetText(message);
  Icon->SetSprite(icon);
  Icon->SetColor(iconColor);
  _age = 0;
  _fromX = _toX = ToastParkedX;
  Object().SetAsLastSibling();
  Pose();
}

void Toast::SlideTo(float x) {
  _fromX = transform().AnchoredPosition().X;
  _toX = x;
  _slideAge = 0;
}

void Toast::Step() {
  _age += Clock::Current().FrameSeconds();
  _slideAge += Clock::Current().FrameSeconds();
  Pose();
  if (_age >= ReadingSeconds + 2 * ToastFadeSeconds && ToastManager::Instance()) {
    ToastManager::Instance()->RestoreToastObject(*this);
  }
}

void Toast::Fields(FieldList& f) {
  f("message", Message);
  f("icon", Icon);
  f("fade", _fade);
}

void Toast::Pose() {
  _fade->SetAlpha(AlphaAt(_age, ToastFadeSeconds, 0));
  const float x = std::lerp(_fromX, _toX, Eased(Ease::OutQuad, _slideAge / ToastSlideSeconds));
  transform().SetAnchoredPosition({x, transform().AnchoredPosition().Y});
}

void OverlayMessage::Enabled() {
  _age = 0;
  Vector2 place = transform().AnchoredPosition();
  Vector2 other = _overScreens;
  if (Screens::IsAnyVisible()) std::swap(place, other);
  transform().SetAnchoredPosition(place);
  if (HidesSpeech(transform().WorldPosition())) transform().SetAnchoredPosition(other);
  Pose();
}

void OverlayMessage::Step() {
  _age += Clock::Current().FrameSeconds();
  Pose();
  if (_age >= ReadingSeconds + 2 * MessageFadeSeconds) Object().Destroy();
}

void OverlayMessage::Fields(FieldList& f) {
  f("message", Message);
  f("fade", _fade);
  f("overScreens", _overScreens);
}

void OverlayMessage::Pose() {
  const float alpha = AlphaAt(_age, MessageFadeSeconds, MessageFirstAlpha);
  _fade->SetAlpha(alpha);
  transform().SetScale({alpha, alpha});
}

void TooltipWidget::SetContent(std::string_view message, ETooltipArrow arrow) {
  _arrow = arrow;
  for (std::size_t side = 0; side < _arrows.size(); side++) {
    _arrows[side]->SetActive(side == static_cast<std::size_t>(arrow));
  }
  _label->SetText(message);
  const Vector2 text = _label->PreferredSize(_widestText);
  const Vector2 margins = -_label->transform().ExtraSize();
  // One unit more keeps rounding from breaking the longest line.
  _bubble->transform().SetSize(
      Vector2{std::clamp(text.X + 1, margins.X, _widestText + 1), std::min(text.Y, _widestText)} + margins);
}

void TooltipWidget::SetPosition(Vector2 tip) {
  constexpr Vector2 TowardsBubble[] = {{0, -1}, {-1, 0}, {0, 1}, {1, 0}};
  constexpr float Margin = 8;
  transform().SetWorldPosition(tip);
  const Vector2 size = _bubble->transform().Size();
  const Vector2 center =
      TowardsBubble[static_cast<int>(_arrow)] * (size * 0.5f + Vector2{_arrowLength, _arrowLength});
  const Rect bubble = Rect::Around(tip + center, size);
  const Rect room = View::SafeArea().Inset({Margin, Margin, Margin, Margin});
  _bubble->transform().SetPosition(center +
                                   Vector2{ShiftInto(bubble.Min.X, bubble.Max.X, room.Min.X, room.Max.X),
                                           ShiftInto(bubble.Min.Y, bubble.Max.Y, room.Min.Y, room.Max.Y)});
}

void TooltipWidget::Fields(FieldList& f) {
  f("bubble", _bubble);
  f("label", _label);
  f("arrows", _arrows);
  f("arrowLength", _arrowLength);
  f("widestText", _widestText);
}

}  // namespace Tovra
