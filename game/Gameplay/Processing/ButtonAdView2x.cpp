/*
 * Drives the monitor that shows and sells the profit boost. Refresh chooses between three looks:
 * boosted with a timer, ready with a badge, or dark. Started hands RefreshOn the values and events
 * that this choice depends on, and a press opens the popup once the monitor is unlocked.
 */
#include "game/Gameplay/Processing/ButtonAdView2x.h"

#include <algorithm>
#include <cmath>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/Store/OfferPace.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

using Ads = GlobalAdBoostManager;

const Engine::ComponentRegistration<ButtonAdView2x> RegisteredButtonAdView2x;

}  // namespace

void ButtonAdView2x::Refresh() {
  const double left = SecondsLeft();
  const bool isVip = VIPManager::IsVipUser();
  // A VIP counts as boosted with no time left at all. For others a rest below LastSeconds no
  // longer does, so the offer can return shortly before the boost runs out.
  const bool isBoosted = IsUnlocked() && (isVip || left >= Ads::LastSeconds);
  // Dark, it still leads there.
  const bool isLit = IsUnlocked() && (isBoosted || IsOffered());
  _adImage->Object().SetActive(isLit);
  _adImage->SetSprite(isBoosted ? _screenBoosted : _screenReady);
  _badge->SetActive(isLit && !isBoosted);
  _progressRoot->SetActive(isBoosted);
  // The label and the bar keep their old content while the progress is hidden.
  if (!isBoosted) return;
  _timeLabel->SetText(isVip ? Language::Lookup("ad-boost-full", "FULL")
                            : Quelmar::QuelmarTimespanExtensions::ToDigitalString(Quelmar::Duration(left)));
  // With 900 seconds left of at most 3600 the bar is a quarter full. More than the maximum still
  // gives 1.
  _progressFill->SetFillAmount(isVip ? 1 : static_cast<float>(std::min(1.0, left / Ads::GetBoostMaxTime())));
}

void ButtonAdView2x::ButtonPressed() {
  if (IsClickMeant() && IsUnlocked()) Screens::Show("PopupAdBoost");
}

void ButtonAdView2x::Started() {
  RefreshOn({SecondsLeft, [this] { return IsUnlocked(); }, IsOffered, GameEvents::OnVIPSubscriptionChanged,
             GameEvents::OnLocationChanged});
  FloorControl::Started();
}

void ButtonAdView2x::Fields(Engine::FieldList& f) {
  f("ScreenReady", _screenReady);
  f("ScreenBoosted", _screenBoosted);
  f("AdImage", _adImage);
  f("Badge", _badge);
  f("ProgressRoot", _progressRoot);
  f("ProgressFill", _progressFill);
  f("TimeLabel", _timeLabel);
  f("ButtonPressed", &ButtonAdView2x::ButtonPressed);
}

// Needs both the lesson and the player's tap that opened the room in this location, so it can
// differ from one location to the next.
bool ButtonAdView2x::IsUnlocked() const {
  return TutorialGates::HasReachedStep(TutorialGates::LessonStep::Double) &&
         locationState()->ProcessingRoom->HasTappedToOpenRoom();
}

// Until the tutorial is completed the pace of offers isn't asked, so it can't darken the monitor
// during the lessons.
bool ButtonAdView2x::IsOffered() { return !TutorialGates::HasCompletedTutorial() || OfferPace::MayOffer(); }

// Rounded up to whole seconds, so that 0.2 still reads as 1, and the value moves in steps of a
// second and not with each frame. Without a game state it is 0.
double ButtonAdView2x::SecondsLeft() {
  return gameState() ? std::ceil(Ads::LocationBoostTimeRemaining(gameState()->CurrentLocationId)) : 0;
}

}  // namespace Tovra
