/*
 * Plays the game's own spots as rewarded ads and registers itself as the AdNetwork service. Load
 * permits one Show, which stores the listener and opens the popup; OnBeforeShow starts the next
 * spot and StepWhileVisible counts the time until it hides the popup. OnHide then decides on the
 * reward and lets the listener go. The turn of the spots is kept in Preferences, so it outlasts a
 * restart.
 */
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
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistration<PopupFakeAd> RegisteredPopupFakeAd;

constexpr std::string_view NextSpotKey = "NextSpot";
// By then no frame has drawn the spot for long enough.
constexpr double SecondsUntilFreed = 5;

}  // namespace

void PopupFakeAd::Load(Answer answer) {
  // Asks for the next spot's layout ahead of Show. NextSpot doesn't move the turn on, so loading
  // twice skips nothing.
  if (!Spots.empty()) Layouts::Current().Template(NextSpot());
  _isLoaded = true;
  answer({});
}

std::optional<RewardedAd> PopupFakeAd::Show(Listener listener) {
  // Uses up the load: a second Show without another Load returns nothing.
  if (!std::exchange(_isLoaded, false)) return std::nullopt;
  _listener = std::move(listener);
  Show();
  Tell({.What = AdEvent::Kind::Opened});
  // Reported at opening, so a spot closed early loses its reward but not this event.
  Tell({.What = AdEvent::Kind::Paid, .Value = {.Micros = Worth(), .CurrencyCode = "USD"}});
  return RewardedAd{.UnitId = UnitId(), .Creative = _currentSpot, .Source = "Tovra"};
}

void PopupFakeAd::Created() {
  Popup::Created();
  Service<AdNetwork>::Register({*this, *this});
}

void PopupFakeAd::OnBeforeShow() {
  EndSpot();
  _secondsShown = 0;
  _progress->SetFillAmount(0);
  if (!Spots.empty()) BeginNextSpot();
}

void PopupFakeAd::OnHide() {
  // Measured before EndSpot, because Length depends on the spot: with a clip of 6 seconds and
  // Seconds at 10, 6 are enough.
  const bool wasWatched = _secondsShown >= Length();
  EndSpot();
  // Rewarded must precede Closed, as RewardsAfterClosing promises.
  if (wasWatched) Tell({.What = AdEvent::Kind::Rewarded});
  Tell({.What = AdEvent::Kind::Closed});
  _listener = {};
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
  f("MicrosPerView", MicrosPerView);
  f("MicrosPerKeenView", MicrosPerKeenView);
  f("Stage", _stage);
  f("Progress", _progress);
}

// Where the clock is not the real one nobody watches, so nobody has to wait for long.
float PopupFakeAd::LongestSpot() { return Platform::Exists() && Platform::Current().HasRealClock() ? 10 : 4; }

float PopupFakeAd::Length() const { return _spot ? std::min(_spot->Length(), Seconds) : Seconds; }

int PopupFakeAd::Worth() const {
  constexpr int UsualViewsPerDay = 4;
  // The count covers earlier views, so 4 of them make this the fifth, which is paid at the keen
  // rate.
  const bool isKeen = gameState() && gameState()->Commerce->TotalAdsViewedLast24 >= UsualViewsPerDay;
  return isKeen ? MicrosPerKeenView : MicrosPerView;
}

const std::string& PopupFakeAd::NextSpot() const {
  const int last = static_cast<int>(Spots.size()) - 1;
  // Spots must not be empty, or the upper bound would be -1, below the lower one. Clamping covers
  // a stored turn from a longer list: 7 with three spots gives 2.
  return Spots[std::clamp(Preferences::Current().GetInt(NextSpotKey), 0, last)];
}

void PopupFakeAd::BeginNextSpot() {
  _currentSpot = NextSpot();
  const auto place = std::ranges::find(Spots, _currentSpot) - Spots.begin();
  // Saved before playing, so a spot closed early has had its turn too. After the last of three, (2
  // + 1) % 3 leads back to 0.
  Preferences::Current().SetInt(NextSpotKey, static_cast<int>(place + 1) % static_cast<int>(Spots.size()));
  _spot = FindOn<ClipPlayer>(Layouts::Instantiate(_currentSpot, *_stage));
  if (!_spot) return;
  _spot->OnMoment.Subscribe(*this,
                            [](std::string_view sound, std::string_view) { SoundManager::Play(sound); });
  _spot->Play();
}

void PopupFakeAd::Tell(const AdEvent& event) const {
  if (_listener) _listener(event);
}

void PopupFakeAd::EndSpot() {
  if (!_spot) return;
  _spot->Object().Destroy();
  // The name is copied, since _currentSpot may already be another one when the delay ends.
  Routines::After(*this, SecondsUntilFreed, [spot = _currentSpot] {
    Layouts::Current().Forget(spot);
    SpriteLibrary::Current().FreeUnseen();
  });
}

}  // namespace Tovra
