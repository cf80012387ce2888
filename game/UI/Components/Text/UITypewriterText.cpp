/*
 * Reveals a label's text bit by bit. PlayText takes the full text from the label and types the
 * first letter at once; each Step then lowers the wait and types what has come due. Both the
 * natural end and an early skip go through SkipToEnd, which shows the whole text and reports once.
 */
#include "game/UI/Components/Text/UITypewriterText.h"

#include "engine/Core/Clock.h"
#include "engine/Core/Utf8.h"
#include "engine/Scene/Registrations.h"
#include "engine/Scene/Search.h"
#include "engine/Text/TextTag.h"
#include "engine/Tweens/Tweens.h"
#include "game/UI/Components/Text/UILabel.h"

using namespace Engine;

namespace Tovra {
namespace {

const ComponentRegistrations<UITypewriterText, SpeechBubbleController> RegisteredUITypewriterText;

void SkipTags(std::string_view& text) {
  while (text.starts_with('<') && TakeTag(text, 1)) continue;
}

}  // namespace

UITypewriterText& UITypewriterText::Animate(UILabel& label, std::optional<std::string_view> message,
                                            float delayBetweenCharacters, std::function<void()> onFinished) {
  UITypewriterText& typewriter = FindOrAdd<UITypewriterText>(label.Object());
  typewriter.DelayBetweenCharacters = delayBetweenCharacters;
  // Set before PlayText, because an empty text finishes within that call.
  typewriter.OnTypewriteFinished = std::move(onFinished);
  if (message) label.SetText(*message);
  // A label is known once PlayText has run. Playing again without a message would take the
  // half-typed text on the label for the whole.
  if (message || !typewriter._label) typewriter.PlayText();
  return typewriter;
}

void UITypewriterText::SkipToEnd() {
  if (!_label) PlayText();
  // Cleared before the callback, so that a second skip reports nothing and a new text begun by the
  // callback keeps typing.
  if (!std::exchange(_isTyping, false)) return;
  _label->SetText(_fullText);
  // A copy, since it may well give this typewriter its next text.
  if (const std::function<void()> finished = OnTypewriteFinished) finished();
}

void UITypewriterText::Started() {
  if (!_label) PlayText();
}

void UITypewriterText::Step() {
  if (!_isTyping) return;
  _wait -= Clock::Current().FrameSeconds();
  TypeWhatIsDue();
}

void UITypewriterText::Fields(FieldList& f) { f("delayBetweenCharacters", DelayBetweenCharacters); }

void UITypewriterText::PlayText() {
  _label = FindOrAdd<UILabel>(Object());
  _fullText = _label->Text();
  _typedBytes = 0;
  _wait = 0;
  _isTyping = true;
  TypeWhatIsDue();
}

void UITypewriterText::TypeWhatIsDue() {
  // A slow frame types several letters. With a delay of 0.125 and 0.125 left to wait, a frame of
  // 0.3 s leaves -0.175, so two letters come and 0.075 remains. A delay of 0 shows everything at
  // once.
  for (; !(_wait > 0); _wait += DelayBetweenCharacters) {
    std::string_view rest = std::string_view(_fullText).substr(_typedBytes);
    SkipTags(rest);
    // Reached one delay after the last letter. SkipToEnd writes the full text, including any tags
    // at its end.
    if (rest.empty()) return SkipToEnd();
    TakeCharacter(rest);
    _typedBytes = _fullText.size() - rest.size();
  }
  _label->SetText(std::string_view(_fullText).substr(0, _typedBytes));
}

void SpeechBubbleController::Started() {
  if (ShouldAnimate && BubbleRoot) {
    BubbleRoot->transform().SetScale({});
    TweenScale(BubbleRoot, 1, 0.2f);
  }
  // The speed must be above 0, as it is divided by: 10 letters a second give a delay of 0.1 s.
  if (ShouldTypewriter && MessageText && TypewriterSpeed > 0) {
    UITypewriterText::Animate(*MessageText, std::nullopt, 1 / TypewriterSpeed);
  }
}

void SpeechBubbleController::Fields(FieldList& f) {
  using enum FieldOption;
  f("shouldAnimate", ShouldAnimate);
  f("bubbleRoot", BubbleRoot, MayBeAbsent);
  f("messageText", MessageText, MayBeAbsent);
  f("shouldTypewriter", ShouldTypewriter);
  f("typewriterSpeed", TypewriterSpeed);
}

}  // namespace Tovra
