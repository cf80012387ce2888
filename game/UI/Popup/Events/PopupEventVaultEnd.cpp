/*
 * Shows the result of an ended event and leads on to its rewards. Open picks the event and starts
 * ShowOnceFree, which waits for a free screen, loads the event's balance if need be, notes
 * _eventId and then shows this popup or PopupEventEnd. Refresh reads the state anew by _eventId
 * and fills the labels, with ShowRank and ShowTokins for the side panels. Claim is static and
 * takes the screen to close, so it isn't tied to this popup.
 */
#include "game/UI/Popup/Events/PopupEventVaultEnd.h"

#include <utility>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Managers/Events/EventBalanceManager.h"
#include "game/Managers/Events/EventLeaderboardManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Event/EventTrophyType.h"
#include "game/Setting/Language.h"
#include "game/Skins/CurrencySkin.h"
#include "game/State/Event/EventCompletedState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Player/ProfileState.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Pictures/PlayerFace.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Tournament/TournamentRewardsGroup.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<PopupEventVaultEnd> RegisteredPopupEventVaultEnd;

std::string WhyPlaceIsOpen() {
  // Until a first reply after the end, or while an answer is still due, the player is asked to
  // wait a moment. Otherwise he is told to try again later.
  return EventLeaderboardManager::ActiveEventLeaderboardState()->FirstReplyAfterEnd == 0 ||
                 EventLeaderboardManager::IsAnswerDue()
             ? Lookup("event-board-counting", "The last places are still being counted. One moment!")
             : Lookup("event-board-silent",
                      "The leaderboard doesn't answer just now. Your prizes are kept: try again later.");
}

// ShowOnceFree waits for this twice, since another screen may open or a time sync begin while it
// downloads.
bool MayShowEnd() { return !Screens::IsAnyVisible() && !TimeManager::IsSyncing(); }

}  // namespace

void PopupEventVaultEnd::Open(const ScreenRequest& request) {
  // _eventId is set just before an end screen is shown, so an event whose wait was cut short or
  // whose download failed can still come up unasked.
  const auto& event = request.Key.empty() ? EventManager::EventWithUncollectedRewards()
                                          : EventManager::FindEventState(request.Key);
  // Unasked, it comes once. Whom the event has just sent home has seen it.
  if (request.Key.empty() && event && event->Key == _eventId) return;
  // Ends an earlier wait, or two requests could each bring up a screen. This happens even if no
  // event was found, so a request with an unknown key also cancels the pending one.
  _waiting.Stop();
  // The routine takes the key as a string by value and so keeps its own copy while it is
  // suspended.
  if (event) _waiting = StartRoutine(ShowOnceFree(event->Key));
}

void PopupEventVaultEnd::ClaimRewards() { Claim(*this, _eventId); }

void PopupEventVaultEnd::Claim(Popup& screen, std::string_view eventId) {
  // Looked up before the screen hides. ClaimRewards passes a view of the popup's own _eventId,
  // which needn't be read again after that.
  const Engine::Ptr<EventState> event = EventManager::FindEventState(eventId);
  // While the event isn't ready, the final score is checked for submission once more and the
  // player gets the reason. The screen stays open, so he can tap again.
  if (!EventManager::IsReadyToClaim()) {
    if (const auto boards = EventLeaderboardManager::Instance()) boards->CheckToSubmitFinalScore(true);
    return Say(WhyPlaceIsOpen());
  }
  // First, since the reveal opens over it.
  screen.Hide();
  // If the state is gone by now, the tap merely closes the screen.
  if (event) EventManager::StartCollectRewardsForEventFlow(*event);
}

void PopupEventVaultEnd::TokinAreaTapped() {
  Say("premium-tokin-convert", "Max of {0} tokin's can be converted",
      {std::to_string(defaultSettings().EventMaxConvertedTokins)});
}

void PopupEventVaultEnd::ViewLeaderboardResultsPressed() {
  Screens::Show("PopupEventTournament", {.Key = _eventId, .Source = "event_end"});
}

void PopupEventVaultEnd::PurchasePremiumVaultShow() {
  Screens::Show("PopupPremiumVaultOffer", {.Key = _eventId, .Source = "event_reward_popup"});
}

void PopupEventVaultEnd::OnBeforeShow() {
  // Done on opening already, and again by Claim if the event isn't ready when the player taps.
  if (const auto boards = EventLeaderboardManager::Instance()) boards->CheckToSubmitFinalScore(true);
  // A bought pass changes the prize count and the vault toggle; a new board or a place that
  // becomes known changes the rank panel.
  KeepFresh([this] { Refresh(); }, {GameEvents::OnEventPremiumPassBought, EventLeaderboardManager::LastUpdate,
                                    EventLeaderboardManager::IsPlaceKnown});
}

Engine::Routine<> PopupEventVaultEnd::ShowOnceFree(std::string eventId) {
  co_await Engine::Until(&MayShowEnd);
  // What was won stands in the event's balance file.
  if (const Engine::Ptr<EventSetting> setting = EventManager::FindEventSetting(eventId);
      setting && !setting->BalanceSettings()) {
    auto download = EventBalanceManager::GetEventBalanceAsync(setting->BalanceKey());
    co_await download;
    // Asked again, because the download can end without a balance. Then the player is told, and
    // neither end screen opens.
    if (!setting->BalanceSettings()) {
      EventManager::TellOfMissingEvent();
      co_return;
    }
    co_await Engine::Until(&MayShowEnd);
  }
  // Looked up after the last wait, not before it: the rewards may have been collected or the event
  // dropped in the meantime.
  const auto& event = EventManager::FindEventState(eventId);
  if (!event || !event->eventSetting() || !event->HasUncollectedRewards()) co_return;
  // Set before Show, as Refresh and the buttons find the event by it. It is set for PopupEventEnd
  // too, so that Open's check for a repeated unasked request covers both screens.
  _eventId = eventId;
  if (event->ShouldEventShowPremiumRewards())
    Show();
  else
    Screens::Show("PopupEventEnd", {.Key = eventId});
}

void PopupEventVaultEnd::Refresh() {
  const Engine::Ptr<EventState> event = EventManager::FindEventState(_eventId);
  // The event can vanish while the popup is open; then it closes instead of showing old values.
  if (!event || !event->eventSetting()) return Hide();
  int count = event->TotalRewardsEarned();
  // Premium rewards count once the pass is bought. With a total of 5 and 2 earned premium rewards,
  // the count is 7 with the pass and 5 without.
  if (event->HasPurchasedPremiumPass()) count += static_cast<int>(event->EarnedPremiumRewards().size());
  _titleLabel->SetText(
      Strings::Format(Lookup("premium-pass-popup-title", "{0} Has Ended!"), {event->eventSetting()->Name}));
  // Converted tokins are something to claim as well, so the button can say so with a count of 0.
  _collectLabel->SetText(count > 0 || event->GetConvertedTokinCount() > 0
                             ? Lookup("claim-rewards", "Claim Rewards")
                             : Lookup("ok", "Ok"));
  _applause->SetActive(count > 0);
  const std::string trophy = event->HighestTrophyEarned();
  const bool hasTrophy = trophy != EventTrophyType::None;
  // Without a trophy the event's own icon fills the picture.
  _trophyImage->SetSprite(hasTrophy ? EventCompletedState::GetTrophySprite(trophy)
                                    : event->eventSetting()->EventIcon());
  std::string cup =
      hasTrophy ? EventCompletedState::GetRewardTitle(trophy) : Lookup("event-no-trophy", "No cup this time");
  // Picks just the singular or plural pattern; the number goes in below, and a count of 0 uses
  // another text altogether.
  const std::string won =
      Language::LookupPlural("event-prize-won", "event-prizes-won", count, "{0} prize won", "{0} prizes won");
  std::string prizes = count > 0 ? Strings::Format(won, {std::to_string(count)})
                                 : Lookup("event-no-prizes", "Better luck at the next one!");
  // What was won comes first.
  if (!hasTrophy && count > 0) std::swap(cup, prizes);
  // With no trophy but 3 prizes, the texts have changed places: this label says "3 prizes won" and
  // the next "No cup this time". With neither, they stay as they were.
  _trophyLabel->SetText(cup);
  _prizesLabel->SetText(prizes);
  // Shown even without the pass, so that a player who earned premium rewards sees the vault as
  // locked.
  _premiumVaultToggle->Object().SetActive(event->HasEarnedPremiumRewards());
  _premiumVaultToggle->Show(event->HasPurchasedPremiumPass() ? "unlocked" : "locked");
  // Both calls must come before _results is set, which reads whether the roots that they switch
  // are active.
  ShowRank(*event);
  ShowTokins(*event);
  // With nothing to tell beside it, the trophy's panel takes the whole width.
  _results->SetActive(_leaderboardRoot->IsActive() || _tokinRoot->IsActive() ||
                      _premiumVaultToggle->Object().IsActive());
}

void PopupEventVaultEnd::ShowRank(const EventState& event) {
  const auto board = EventLeaderboardManager::ActiveEventLeaderboardState();
  // Without a board the panel is hidden. With one whose place is still open it shows, with an
  // empty rank. A known rank of 4 gives "#4", and a known rank of 0 hides the panel.
  const bool isKnown = board && board->IsPlaceKnown();
  // Whoever has lost his place and found no other has none.
  const bool isRanked = board && (board->PlayerRank() > 0 || !isKnown);
  _leaderboardRoot->SetActive(isRanked);
  if (!isRanked) return;
  const auto profile = ProfileState::FromGameState();
  _nameLabel->SetText(profile->Name);
  _rankLabel->SetText(isKnown ? "#" + std::to_string(board->PlayerRank()) : "");
  // What he has earned since the last board counts, too.
  const double score =
      isKnown && board->Leaderboard ? board->Leaderboard->PlayerScore : event.countryState()->LifeTimeEarning;
  _scoreLabel->SetText(NumberFormat::LetterSuffix(score, 1));
  // Set before the group refreshes, and to null where there is no reward, so that no earlier
  // reward stays in it. A known place with a score of 0 gets none.
  _rewardGroup->RewardSetting = isKnown && score > 0 ? board->CurrentRewardSetting() : nullptr;
  _rewardGroup->Refresh();
  _rewardGroup->Object().SetActive(static_cast<bool>(_rewardGroup->RewardSetting));
  // Three cases: an open place is said to be open, a reward speaks for itself and leaves the label
  // empty, and a known place without a reward names the winners.
  _winnersLabel->SetText(!isKnown ? Lookup("event-place-open", "Your place is not known yet")
                         : _rewardGroup->RewardSetting ? ""
                                                       : TournamentRewardsGroup::WinnersOf(*board));
  _playerAvatar->Show(profile->AvatarSelection);
}

void PopupEventVaultEnd::ShowTokins(const EventState& event) {
  const int converted = event.GetConvertedTokinCount();
  // Goes by the converted count and not by the tokins held: with tokins left but none converted,
  // the panel stays hidden.
  _tokinRoot->SetActive(converted > 0);
  _tokinCountLabel->SetText(NumberFormat::LetterSuffix(event.EventTokins, 1, false, 1e5));
  _convertedCountLabel->SetText(NumberFormat::LetterSuffix(converted, 1, false, 1e5));
  _eventTokinImage->SetSprite(CurrencySkin::TokinSpriteForLocation(event.Key));
}

void PopupEventVaultEnd::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("TitleLabel", _titleLabel);
  f("CollectLabel", _collectLabel);
  f("TrophyLabel", _trophyLabel);
  f("PrizesLabel", _prizesLabel);
  f("TrophyImage", _trophyImage);
  f("Applause", _applause);
  f("Results", _results);
  f("LeaderboardRoot", _leaderboardRoot);
  f("TokinRoot", _tokinRoot);
  f("NameLabel", _nameLabel);
  f("RankLabel", _rankLabel);
  f("ScoreLabel", _scoreLabel);
  f("TokinCountLabel", _tokinCountLabel);
  f("ConvertedCountLabel", _convertedCountLabel);
  f("PlayerAvatar", _playerAvatar);
  f("RewardGroup", _rewardGroup);
  f("WinnersLabel", _winnersLabel);
  f("EventTokinImage", _eventTokinImage);
  f("PremiumVaultToggle", _premiumVaultToggle);
  // From here on the names stand for methods, not for references to scene parts.
  f("ClaimRewards", &PopupEventVaultEnd::ClaimRewards);
  f("TokinAreaTapped", &PopupEventVaultEnd::TokinAreaTapped);
  f("ViewLeaderboardResultsPressed", &PopupEventVaultEnd::ViewLeaderboardResultsPressed);
  f("PurchasePremiumVaultShow", &PopupEventVaultEnd::PurchasePremiumVaultShow);
}

}  // namespace Tovra
