/*
 * Measures a subscription's timestamps against the trusted clock and puts the remaining time into
 * words. The checks for a running subscription rest on TimeLeft, which shares its subtraction with
 * the text for the next gem drop.
 */
#include "game/State/Store/VIPState.h"

#include "engine/Records/FieldList.h"
#include "game/Core/TrustedClock.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"

namespace Tovra {
namespace {

// Negative once the given time has passed, which is how TimeLeft shows an expired subscription.
double SecondsUntil(std::int64_t time) {
  return static_cast<double>(time) -
         Quelmar::Duration(TrustedClock::NowDateTimeIgnoreCheat().time_since_epoch()).count();
}

std::string Readable(double seconds) {
  return Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(seconds), 2);
}

}  // namespace

double VIPState::TimeLeft() const { return SubscriptionInfo ? SecondsUntil(SubscriptionInfo->ExpireTs) : 0; }

bool VIPState::IsSubscribedWithGracePeriod(std::int64_t seconds) const {
  // TimeLeft gives 0 without a subscription, so without the first check a grace of even one second
  // would make a subscriber of somebody who never was one. Exactly 0 seconds left counts as
  // expired.
  return SubscriptionInfo && TimeLeft() + static_cast<double>(seconds) > 0;
}

std::string VIPState::StringTimeTillSubEnds() const {
  return IsSubscribed() ? Readable(TimeLeft()) : Language::Lookup("vip-expired", "Expired");
}

std::string VIPState::StringTimeTillNextGemDripCollection() const {
  // Empty without a subscription, as there is no next drop to count down to.
  return SubscriptionInfo ? Readable(SecondsUntil(SubscriptionInfo->NextGemDropTs)) : "";
}

void SubscriptionStatus::Fields(Engine::FieldList& f) {
  f("startTs", StartTs);
  f("expireTs", ExpireTs);
  f("cancelTs", CancelTs);
  f("nextGemDropTs", NextGemDropTs);
  f("displacedGemDropTs", DisplacedGemDropTs);
  f("gemsPendingCollect", GemsPendingCollect);
}

void VIPState::Fields(Engine::FieldList& f) {
  f("gpc", GemsPendingCollection);
  f("subi", SubscriptionInfo);
}

}  // namespace Tovra
