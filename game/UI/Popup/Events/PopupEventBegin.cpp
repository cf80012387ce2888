/*
 * Invites the player to one event, telling how long it lasts and what can be won, and starts it
 * when he joins. Open settles the event's id, and the later steps look the setting up by it again.
 * Showing the popup puts up a loading frame and starts Load, which fetches the balance and the
 * skin and then has Fill swap in the content. The time is kept fresh beside that, so it can close
 * the popup while Load is still waiting.
 */
#include "game/UI/Popup/Events/PopupEventBegin.h"

#include "engine/Core/Clock.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Managers/Events/EventBalanceManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventOccasion.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/Event/StarterEvent.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Pictures/ButtonColor.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Events/EventPrizes.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<PopupEventBegin> RegisteredPopupEventBegin;

// With a file on the device, a slow server keeps nobody waiting for a newer one.
constexpr double LongestWaitForNews = 3;

std::string EventTime(std::int64_t seconds) {
  return Quelmar::QuelmarTimespanExtensions::ToReadableString(std::chrono::seconds(seconds));
}

std::string TimeToStart(const EventSetting& event) {
  return EventTime(event.StartTimestamp() - TimeManager::Time());
}

}  // namespace

void PopupEventBegin::Open(const ScreenRequest& request) {
  // No key means the next invitation. The id has to be set before Show, because OnBeforeShow finds
  // the event by it; without an event the popup stays shut.
  const Engine::Ptr<EventSetting> event = request.Key.empty() ? EventOccasion::NextInvitation().Event
                                                              : EventManager::FindEventSetting(request.Key);
  if (!event) return;
  _eventId = event->Key;
  Show();
}

// The checks go from the player to the event to the game's version, and the first that fails gives
// its message. Without the setting or its balance, which Load may still be fetching, a press does
// nothing.
void PopupEventBegin::InitiateEventStrains() {
  const Engine::Ptr<EventSetting> event = EventManager::FindEventSetting(_eventId);
  if (!event || !event->BalanceSettings()) return;
  if (!EventManager::IsPlayerEligible()) {
    // A player who is not eligible yet may still be let into a starter event. That way in returns
    // before the checks on the start and the version.
    if (!StarterEvent::MayJoinEarly(*event)) return Say(event->EventUnlockRequirementMessage());
    Hide();
    return EventManager::StartAssignedStrainsEvent(event->Key, true);
  }
  // An event for which StarterEvent::Waits holds can be joined though it is not live. ShowTime
  // agrees, giving it the full duration instead of a countdown.
  if (!event->IsEventLive() && !StarterEvent::Waits(*event))
    return Say("event-starts-in", "The {0} starts in {1}", {event->Name, TimeToStart(*event)});
  if (BuildInfoManager::version() < event->BalanceSettings()->RequiredVersion())
    return Say("please-update", "Please update to the latest version of the Game to play this event!");
  Hide();
  EventManager::StartEvent(event->Key, event->EventType(), true);
}

void PopupEventBegin::ShowRewards() {
  Screens::Show("PopupEventRewards", {.Key = _eventId, .Source = "event_begin"});
}

void PopupEventBegin::OnBeforeShow() {
  // Ends a load still running from an earlier showing, which would otherwise call Fill beside the
  // new one with the skin of its own event.
  _loading.Stop();
  _titleLabel->SetText(std::string(EventManager::FindEventSetting(_eventId)->Name));
  _frameToggle->Show("Loading Frame");
  _loadingToggle->Show("Loading");
  KeepFresh([this] { ShowTime(); }, {TimeManager::Time});
  _loading = StartRoutine(Load(_eventId));
}

// The id comes by value because the coroutine then keeps its own copy across the waits, whatever
// happens to _eventId meanwhile.
Engine::Routine<> PopupEventBegin::Load(std::string eventId) {
  Engine::Ptr<EventSetting> event = EventManager::FindEventSetting(eventId);
  EventState& record = *gameState()->Challenges->FindOrCreateEventState(eventId);
  // Whoever has joined goes on with the file that he began with.
  if (!record.HasJoinedEvent())
    record.WasAssignedAltBalanceKeyAtStart = TestGroupManager::IsInGroup(event->BalanceTestGroupKey());
  const std::string balanceKey = event->BalanceKey();
  if (const auto balances = EventBalanceManager::Instance())
    balances->StartRoutine(EventBalanceManager::DownloadConfig(balanceKey));
  const double begin = Engine::Clock::Current().RealTime();
  // The wait below takes a key that is not downloading as finished, so two frames pass before that
  // is first asked.
  co_await Engine::NextFrame();
  co_await Engine::NextFrame();
  // Ready when the download is over, whether or not it worked, or when a local copy exists and the
  // limit has passed. With a copy and a silent server that is just after 3 seconds; without a copy
  // the wait lasts as long as the download.
  const auto isReady = [&] {
    return !EventBalanceManager::IsDownloadingConfig(balanceKey) ||
           (EventBalanceManager::HasBalanceLocally(balanceKey) &&
            Engine::Clock::Current().RealTime() - begin > LongestWaitForNews);
  };
  co_await Engine::Until(isReady);

  // Looked up afresh, since the setting may have changed during the wait. Without balance the
  // popup stays in its loading frame, which then shows the error.
  event = EventManager::FindEventSetting(eventId);
  if (!event || !event->BalanceSettings()) {
    Quelmar::Dev::LogWarning("PopupEventBegin -- ERROR download event balance data");
    _loadingToggle->Show("Error");
    co_return;
  }
  event->ClearCache();
  Engine::Ref<LocationSkin> skin;
  if (const auto skins = LocationSkinManager::Instance()) {
    // The callback writes to a local by reference, which holds because skin, take and load stay in
    // the coroutine's frame across the await.
    const std::function<void(Engine::Ref<LocationSkin>)> take = [&skin](const auto& loaded) {
      skin = loaded;
    };
    auto load = skins->LoadSkinData(eventId, take);
    co_await load;
  }
  // Without a skin of its own the event has that of its country, so nobody is kept out.
  Fill(skin);
}

void PopupEventBegin::Fill(const Engine::Ref<LocationSkin>& skin) {
  const EventSetting& event = *EventManager::FindEventSetting(_eventId);
  const bool hasFrame = skin && skin->DoesSkinHaveUniqueEntryPopup();
  // Clears what an earlier Fill put here, or the frames of two showings would lie on top of each
  // other.
  Quelmar::QuelmarTransformExtensions::DestroyChildren(*_themedFrameRoot);
  if (hasFrame) Engine::Instantiate(*skin->EntryFrame, *_themedFrameRoot).SetActive(true);
  _icon->Object().SetActive(!hasFrame);
  _icon->SetSprite(event.EventIcon());

  EventPrize managers = EventPrize::OfManagers(event.Rewards());
  if (skin && skin->EventEntryDisplayedManager) managers.Picture = skin->EventEntryDisplayedManager;
  const auto show = [&skin](EventPrizeCard& card, EventPrize prize) {
    if (skin) prize.Card = skin->EntryRewardCardSprite;
    card.Show(std::move(prize));
  };
  show(*_managers, std::move(managers));
  show(*_strain, EventPrize::OfStrain(event, false));
  EventPrize second = EventPrize::OfStrain(event, true);
  // With a second strain this card gets an empty prize, without one it gives the number of
  // rewards. The text is read here because the next line moves the prize away.
  show(*_prizes, second.Text.empty() ? EventPrize::OfCount(event.Rewards()) : EventPrize());
  show(*_secondStrain, std::move(second));
  _vaultLabel->SetText(EventPrize::WithoutVault(event.Rewards()));
  _rewardDescriptionLabel->SetText(Lookup("event-intro-desc",
                                          "Reach goals to win prizes at the end. What the event earns while "
                                          "you are away counts when you return, or when it ends."));
  _requirementLabel->SetText(event.EventUnlockRequirementMessage());
  _frameToggle->Show("Content Frame");
}

void PopupEventBegin::ShowTime() {
  const auto& event = EventManager::FindEventSetting(_eventId);
  const bool waits = event && StarterEvent::Waits(*event);
  if (!event || (event->HasEventEnded() && !waits)) return Hide();
  const std::int64_t left = waits ? event->DurationSeconds() : event->TimeRemaining();
  // An ended event has been sent away above, so nothing left means one that has yet to begin. With
  // its start at 1000 and the clock at 400, the label gives 600 seconds.
  if (left < 1) {
    _stateToggle->Show("Upcoming");
    _joinColor->SetAffordable(false);
    return _upcomingTimeLabel->SetText(TimeToStart(*event));
  }
  const bool isEligible = EventManager::IsPlayerEligible() || StarterEvent::MayJoinEarly(*event);
  _stateToggle->Show(isEligible ? "Active" : "Ineligible");
  _joinColor->SetAffordable(isEligible);
  (isEligible ? _activeTimeLabel : _notEligibleTimeLabel)->SetText(EventTime(left));
}

void PopupEventBegin::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("TitleLabel", _titleLabel);
  f("RewardDescriptionLabel", _rewardDescriptionLabel);
  f("RequirementLabel", _requirementLabel);
  f("VaultLabel", _vaultLabel);
  f("FrameToggle", _frameToggle);
  f("LoadingToggle", _loadingToggle);
  f("StateToggle", _stateToggle);
  f("UpcomingTimeLabel", _upcomingTimeLabel);
  f("ActiveTimeLabel", _activeTimeLabel);
  f("NotEligibleTimeLabel", _notEligibleTimeLabel);
  f("ThemedFrameRoot", _themedFrameRoot);
  f("Icon", _icon);
  f("JoinColor", _joinColor);
  f("Managers", _managers);
  f("Strain", _strain);
  f("SecondStrain", _secondStrain);
  f("Prizes", _prizes);
  f("InitiateEventStrains", &PopupEventBegin::InitiateEventStrains);
  f("ShowRewards", &PopupEventBegin::ShowRewards);
}

}  // namespace Tovra
