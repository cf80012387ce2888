#include "game/UI/Popup/Prompts/PopupLocationLoading.h"

#include <algorithm>

#include "engine/Drawing/FadeGroup.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "engine/Tweens/Tweens.h"
#include "game/Setting/Language.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupLocationLoading> RegisteredPopupLocationLoading;

constexpr float FaintAlpha = 0.2f;

}  // namespace

float PopupLocationLoading::ProgressBarProgress() const {
  return std::max(_progressBar->FillAmount(), ProgressBarMinFill);
}

void PopupLocationLoading::SetProgressBarProgress(float progress) {
  _progressBar->SetFillAmount(std::max(ProgressBarMinFill, progress));
}

void PopupLocationLoading::SetTravelLocation(std::string_view locationName, bool isPrestige) {
  const std::string format = isPrestige ? Language::Lookup("renovating-location", "Renovating {0}")
                                        : Language::Lookup("traveling-to", "Traveling to {0}...");
  _progressText->SetText(Strings::Format(format, {std::string(locationName)}));
}

void PopupLocationLoading::Open(const ScreenRequest& request) {
  Show();
  SetTravelLocation(request.Text, request.Number != 0);
}

void PopupLocationLoading::Show() {
  _progressText->SetText("");
  SetProgressBarProgress(0);
  Fade(FaintAlpha, 1, FadeDuration, [] {});
  Popup::Show();
}

void PopupLocationLoading::Hide() {
  if (IsVisible() && !_isFading) Fade(1, FaintAlpha, 2 * FadeDuration, [this] { Popup::Hide(); });
}

void PopupLocationLoading::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("ProgressText", _progressText);
  f("ProgressBar", _progressBar);
  f("FadeDuration", FadeDuration);
  f("ProgressBarMinFill", ProgressBarMinFill);
}

void PopupLocationLoading::Fade(float from, float to, float seconds, std::function<void()> then) {
  const Engine::Ref<Engine::FadeGroup> group = Engine::FindOn<Engine::FadeGroup>(*ContentRoot());
  _isFading = true;
  Engine::Tweens::Kill(group->Object());
  group->SetAlpha(from);
  Engine::TweenAlpha(group, to, seconds).OnComplete([this, then = std::move(then)] {
    _isFading = false;
    then();
  });
}

}  // namespace Tovra
