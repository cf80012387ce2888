#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/UI/Popup/AutoOpenPopupController.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

// With less time left it is not worth beginning.
constexpr int LeastSecondsToAnnounce = 3600;

bool& HasSeenAnnouncement(EventState& event, bool isLive) {
  return isLive ? event.HasSeenEventStartedInterstitial : event.HasSeenEventCountdownInterstitial;
}

bool IsNews(const Engine::Ptr<EventSetting>& event, bool isLive) {
  if (!event) return false;
  EventState& state = *BaseComponent::gameState()->FindOrCreateEventState(event->Key);
  return !state.HasJoinedEvent() && !HasSeenAnnouncement(state, isLive);
}

Engine::Ptr<EventSetting> EventToShowInterstitialFor() {
  if (!BaseComponent::gameState() || !EventManager::IsPlayerEligible()) return nullptr;
  const auto& open = EventManager::FirstOpenEvent();
  if (open && open->TimeRemaining() > LeastSecondsToAnnounce && IsNews(open, true)) return open;
  const auto& next = EventManager::NextAvailableEvent();
  return IsNews(next, false) ? next : nullptr;
}

void AnnounceEvent() {
  const auto event = EventToShowInterstitialFor();
  HasSeenAnnouncement(*BaseComponent::gameState()->FindEventState(event->Key), event->IsEventLive()) = true;
  Screens::Show("PopupEventBegin", {.Key = event->Key, .Source = "auto"});
}

const AutoOpenPopupRegistration EventBegin(
    {.Priority = 1,
     .Screen = "PopupEventBegin",
     .ShouldOpen = [] { return static_cast<bool>(EventToShowInterstitialFor()); },
     .Open = AnnounceEvent});

}  // namespace
}  // namespace Tovra
