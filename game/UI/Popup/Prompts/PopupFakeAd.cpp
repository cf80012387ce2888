#include "game/UI/Popup/Prompts/PopupFakeAd.h"

#include "engine/Core/Clock.h"
#include "engine/Interface/Image.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupFakeAd> RegisteredPopupFakeAd;

}  // namespace

void PopupFakeAd::Show(std::string_view, Answer answer) {
  if (mishap == Mishap::Fails) return answer(false);
  _answer = std::move(answer);
  _secondsShown = 0;
  _progress->SetFillAmount(0);
  Show();
}

void PopupFakeAd::Created() {
  Popup::Created();
  Service<VideoProvider>::Register({*this, *this});
}

void PopupFakeAd::OnHide() {
  const Answer answer = std::exchange(_answer, {});
  if (!answer || mishap == Mishap::NeverAnswers) return;
  const auto report = [answer, wasWatched = _secondsShown >= Seconds] { answer(wasWatched); };
  if (mishap == Mishap::AnswersLate || mishap == Mishap::AnswersTwice)
    Engine::Routines::After(*this, LateSeconds, report);
  if (mishap != Mishap::AnswersLate) report();
}

void PopupFakeAd::StepWhileVisible() {
  _secondsShown += Engine::Clock::Current().FrameSeconds();
  if (_secondsShown >= Seconds) return Hide();
  _progress->SetFillAmount(_secondsShown / Seconds);
}

void PopupFakeAd::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Seconds", Seconds);
  f("Progress", _progress);
}

}  // namespace Tovra
