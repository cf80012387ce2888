/*
 * Plays out one mishap per video. Load decides whether and when a video is there, and Show
 * schedules the events that the listener is to hear, leaving out or moving those that the mishap
 * concerns.
 */
#include "bench/samples/ScriptedAds.h"

#include <thread>
#include <utility>

#include "engine/Routines/Routines.h"

namespace Bench {

using Tovra::AdError;
using Tovra::AdEvent;

void ScriptedAds::Load(Answer answer) {
  if (mishap == Mishap::NeverLoads) return;
  if (mishap == Mishap::HasNoVideo) return answer(AdError{.Code = 3, .Message = "no fill"});
  const auto arrive = [this, answer] {
    // Set before the answer, so that HasVideo is already true for whoever asks from within it.
    _isLoaded = true;
    answer({});
  };
  if (mishap != Mishap::LoadsLate) return arrive();
  Engine::Routines::After(*this, 8, arrive);
}

std::optional<Tovra::RewardedAd> ScriptedAds::Show(Listener listener) {
  using enum AdEvent::Kind;
  // A video is used up even if it can't be shown, and the next needs another Load.
  _isLoaded = false;
  if (mishap == Mishap::CannotShow) return std::nullopt;
  const Tovra::RewardedAd ad{.UnitId = "unit", .Creative = "creative", .Source = "script"};
  if (mishap == Mishap::NeverOpens) return ad;

  const auto tellAfter = [this, listener](double seconds, AdEvent event) {
    // The thread is chosen when the event is scheduled, so a later change of mishap leaves it
    // alone.
    Engine::Routines::After(*this, seconds, [listener, event, onThread = mishap == Mishap::AnswersOnAThread] {
      if (onThread) {
        // Joined at once: the listener runs on another thread, but this one waits for it.
        std::thread(listener, event).join();
      } else {
        listener(event);
      }
    });
  };
  if (mishap == Mishap::FailsToOpen) {
    tellAfter(0.5, {.What = Failed, .Error = {.Code = 1, .Message = "no picture"}});
    return ad;
  }
  tellAfter(0, {.What = Opened});
  tellAfter(VideoSeconds / 2, {.What = Paid, .Value = {.Micros = 12'000, .CurrencyCode = "USD"}});
  if (mishap == Mishap::BreaksOff) {
    tellAfter(VideoSeconds / 2, {.What = Failed, .Error = {.Code = 2, .Message = "lost"}});
    return ad;
  }
  if (mishap == Mishap::NeverCloses) return ad;
  const double end = mishap == Mishap::IsClosedEarly ? VideoSeconds / 2 : VideoSeconds;
  const bool isRewardedInTime = OwesReward(mishap) && mishap != Mishap::RewardsAfterClosing;
  if (isRewardedInTime) tellAfter(end, {.What = Rewarded});
  tellAfter(end, {.What = Closed});
  // With a video of 4 seconds the second reward comes at 5, the one after closing at 6 and the far
  // too late one at 14.
  if (mishap == Mishap::RewardsTwice) tellAfter(end + 1, {.What = Rewarded});
  if (mishap == Mishap::RewardsAfterClosing) tellAfter(end + 2, {.What = Rewarded});
  if (mishap == Mishap::RewardsFarTooLate) tellAfter(end + 10, {.What = Rewarded});
  return ad;
}

}  // namespace Bench
