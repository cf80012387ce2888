#pragma once

#include "game/Ads/VideoProvider.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Stands in for rewarded videos with a picture of our own, which counts as watched unless it is closed early.
class PopupFakeAd final : public BasePopup<PopupFakeAd>, public VideoProvider {
 public:
  // The ways in which a real provider goes wrong.
  enum class Mishap { None, HasNoVideo, Fails, AnswersLate, AnswersTwice, NeverAnswers };

  bool HasVideo() const override { return mishap != Mishap::HasNoVideo; }

  using Popup::Show;
  void Show(std::string_view placement, Answer answer) override;

  void Created() override;
  void OnHide() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

  Mishap mishap = Mishap::None;
  float Seconds = 4;
  float LateSeconds = 10;

 private:
  Answer _answer;
  float _secondsShown = 0;
  Engine::Ref<Engine::Image> _progress;
};

}  // namespace Tovra
