#include "game/UI/Popup/Prompts/PopupFakeAd.h"

#include <algorithm>

#include "engine/Clips/ClipPlayer.h"
#include "engine/Core/Clock.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Interface/Image.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Platform/Platform.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "engine/Storage/Preferences.h"
#include "game/Managers/Device/SoundManager.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistration<PopupFakeAd> RegisteredPopupFakeAd;

constexpr std::string_view NextSpotKey = "NextSpot";
// By then no frame has drawn the spot for long enough.
constexpr double SecondsUntilFreed = 5;

}  // namespace

void PopupFakeAd::Show(std::string_view, Answer answer) {
  if (mishap == Mishap::Fails) return answer(false);
  _answer = std::move(answer);
  Show();
}

void PopupFakeAd::Created() {
  Popup::Created();
  Service<VideoProvider>::Register({*this, *this});
}

void PopupFakeAd::OnBeforeShow() {
  EndSpot();
  _secondsShown = 0;
  _progress->SetFillAmount(0);
  if (!Spots.empty()) BeginNextSpot();
}

void PopupFakeAd::OnHide() {
  const bool wasWatched = _secondsShown >= Length();
  EndSpot();
  const Answer answer = std::exchange(_answer, {});
  if (!answer || mishap == Mishap::NeverAnswers) return;
  const auto report = [answer, wasWatched] { answer(wasWatched); };
  if (mishap == Mishap::AnswersLate || mishap == Mishap::AnswersTwice)
    Routines::After(*this, LateSeconds, report);
  if (mishap != Mishap::AnswersLate) report();
}

void PopupFakeAd::StepWhileVisible() {
  _secondsShown += Clock::Current().FrameSeconds();
  if (_secondsShown >= Length()) return Hide();
  _progress->SetFillAmount(_secondsShown / Length());
}

void PopupFakeAd::Fields(FieldList& f) {
  Popup::Fields(f);
  f("Spots", Spots);
  f("Seconds", Seconds);
  f("Stage", _stage);
  f("Progress", _progress);
}

// Where the clock is not the real one nobody watches, so nobody has to wait for long.
float PopupFakeAd::LongestSpot() { return Platform::Exists() && Platform::Current().HasRealClock() ? 10 : 4; }

float PopupFakeAd::Length() const { return _spot ? std::min(_spot->Length(), Seconds) : Seconds; }

void PopupFakeAd::BeginNextSpot() {
  const int count = static_cast<int>(Spots.size());
  const int next = std::clamp(Preferences::Current().GetInt(NextSpotKey), 0, count - 1);
  Preferences::Current().SetInt(NextSpotKey, (next + 1) % count);
  _currentSpot = Spots[next];
  _spot = FindOn<ClipPlayer>(Layouts::Instantiate(_currentSpot, *_stage));
  if (!_spot) return;
  _spot->OnMoment.Subscribe(*this,
                            [](std::string_view sound, std::string_view) { SoundManager::Play(sound); });
  _spot->Play();
}

void PopupFakeAd::EndSpot() {
  if (!_spot) return;
  _spot->Object().Destroy();
  Routines::After(*this, SecondsUntilFreed, [] { SpriteLibrary::Current().FreeUnseen(); });
}

}  // namespace Tovra
