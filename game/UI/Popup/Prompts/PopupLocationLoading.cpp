/*
 * Covers a journey or renovation with a picture, a scenery, a text and a progress bar. Open
 * chooses the scenery, shows the popup and then sets the text. Show fades in from FaintAlpha, and
 * Hide fades back to it before the popup really closes. Both go through Fade, whose _isFading flag
 * makes Hide ignore calls until the fade is over, so a caller that must close it has to wait for
 * IsFading to turn false.
 */
#include "game/UI/Popup/Prompts/PopupLocationLoading.h"

#include <algorithm>

#include "engine/Drawing/FadeGroup.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "engine/Tweens/Tweens.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupLocationLoading> RegisteredPopupLocationLoading;

constexpr float FaintAlpha = 0.2f;

bool IsReachedByRocket(std::string_view countryId) {
  // An unknown country counts as not reached by rocket.
  const auto country = GameSettingsManager::FindCountry(countryId);
  return country && country->travelAnimation == "ROCKET";
}

}  // namespace

float PopupLocationLoading::ProgressBarProgress() const {
  // Bounded like the setter, so the bar never reads as less than its minimum: with the default,
  // setting 0 gives 0.05 and setting 0.5 gives 0.5.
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
  ShowScenery(request.Key, request.Number != 0);
  Show();
  // Has to follow Show, which empties the text.
  SetTravelLocation(request.Text, request.Number != 0);
}

void PopupLocationLoading::Show() {
  _progressText->SetText("");
  SetProgressBarProgress(0);
  Fade(FaintAlpha, 1, FadeDuration, [] {});
  Popup::Show();
}

void PopupLocationLoading::Hide() {
  // Fading out takes twice as long as fading in, 0.4 seconds by default. The popup stays visible
  // until then, as Popup::Hide runs only on completion.
  if (IsVisible() && !_isFading) Fade(1, FaintAlpha, 2 * FadeDuration, [this] { Popup::Hide(); });
}

void PopupLocationLoading::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("ProgressText", _progressText);
  f("ProgressBar", _progressBar);
  f("Scenery", _scenery);
  f("Pictures", _pictures);
  f("FadeDuration", FadeDuration);
  f("ProgressBarMinFill", ProgressBarMinFill);
}

void PopupLocationLoading::ShowScenery(std::string_view locationId, bool isPrestige) {
  // An event has no location until its balance file is there.
  const auto& event = EventManager::FindEventSetting(locationId);
  const auto& place = GameSettingsManager::FindLocation(locationId);
  // An event comes before a location with the same id. If neither is found, the picture is null
  // and the images are switched off below.
  const Engine::Sprite* picture = event   ? event->EventIcon()
                                  : place ? AssetManager::FindSprite(place->IconName)
                                          : nullptr;
  for (const auto& image : _pictures) {
    image->SetSprite(picture);
    image->Object().SetActive(picture);
  }
  // A rocket flies to a rocket country and also away from one, so the current country counts as
  // well. For an event only the current country matters.
  const bool takesRocket = (!event && place && IsReachedByRocket(place->CountryId)) ||
                           IsReachedByRocket(gameState()->CurrentCountryId());
  // A renovation goes before any vehicle, even in a rocket country.
  _scenery->Show(isPrestige ? "Renovation" : takesRocket ? "ROCKET" : "PLANE");
}

void PopupLocationLoading::Fade(float from, float to, float seconds, std::function<void()> then) {
  const Engine::Ref<Engine::FadeGroup> group = Engine::FindOn<Engine::FadeGroup>(*ContentRoot());
  _isFading = true;
  // Ends a tween still running on this group, so that two don't set the alpha at once.
  Engine::Tweens::Kill(group->Object());
  group->SetAlpha(from);
  Engine::TweenAlpha(group, to, seconds).OnComplete([this, then = std::move(then)] {
    // Cleared before then() runs, so whatever that calls finds the fade finished.
    _isFading = false;
    then();
  });
}

}  // namespace Tovra
