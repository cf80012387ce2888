#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "game/Core/BaseComponent.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// Types out the text of its object's label, a letter at a time. Tags come whole and take no time.
class UITypewriterText final : public BaseComponent {
 public:
  // Without a message it types what the label holds. One that is typing starts anew only for a message.
  static UITypewriterText& Animate(UILabel& label, std::optional<std::string_view> message,
                                   float delayBetweenCharacters, std::function<void()> onFinished = {});

  void SkipToEnd();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  float DelayBetweenCharacters = 0.125f;
  // Called once, a delay after the last letter.
  std::function<void()> OnTypewriteFinished;

 private:
  void PlayText();
  void TypeWhatIsDue();

  Engine::Ref<UILabel> _label;
  std::string _fullText;
  std::size_t _typedBytes = 0;
  float _wait = 0;
  bool _isTyping = false;
};

// A bubble that pops open and types its text when it starts.
class SpeechBubbleController final : public BaseComponent {
 public:
  void Started() override;
  void Fields(Engine::FieldList& f);

  bool ShouldAnimate = false;
  Engine::Ref<Engine::SceneObject> BubbleRoot;
  Engine::Ref<UILabel> MessageText;
  bool ShouldTypewriter = false;
  // In letters a second.
  float TypewriterSpeed = 10;
};

}  // namespace Tovra
