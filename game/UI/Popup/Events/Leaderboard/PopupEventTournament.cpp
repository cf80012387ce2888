/*
 * Shows the running event's tournament: a board of all players, a board of friends, the player's
 * prizes and the time left. Choosing a tab leads to AskFor, which sets that board to loading and
 * asks EventLeaderboardManager for data, and the answer draws whatever is then stored. Prizes and
 * times follow their own signals and do not wait for a tab. The active board is looked up anew by
 * each method that needs it, as it can be missing once the event is gone.
 */
#include "game/UI/Popup/Events/Leaderboard/PopupEventTournament.h"

#include <algorithm>

#include "engine/Graphics/Sprite.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Managers/Events/EventLeaderboardManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/TournamentEventRewardSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Player/FriendState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Events/Leaderboard/EventBoard.h"
#include "game/UI/Popup/Tournament/TournamentRewardsGroup.h"
#include "game/UI/Widgets/UITabController.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Quelmar::QuelmarTimespanExtensions::ToReadableString;

const Engine::ComponentRegistration<PopupEventTournament> RegisteredPopupEventTournament;

constexpr auto ActiveBoard = EventLeaderboardManager::ActiveEventLeaderboardState;

// The two texts name the place of the icon differently, {icon} and {0}, so the caller passes the
// one to replace.
std::string WithCashIcon(std::string_view text, std::string_view place) {
  return Strings::ReplaceAll(text, place, "<sprite=\"" + EventBoard::CashSprite().Name + "\">");
}

LeaderboardRows RowsOf(const TournamentLeaderboardState& board) {
  // The full list wins where there is one. Otherwise the board is pieced together from its top and
  // the player's surroundings.
  if (!board.AllPlayers.empty()) return board.AllPlayers;
  LeaderboardRows rows = board.TopRows;
  // The two parts can overlap. With ranks 1 to 10 on top and 8 to 14 around the player, only 11 to
  // 14 are added. The last rank is read again for each row, as the list grows while it is copied.
  std::ranges::copy_if(board.SurroundingRows, std::back_inserter(rows),
                       [&](const auto& row) { return row->Rank > (rows.empty() ? 0 : rows.back()->Rank); });
  return rows;
}

// Missing, or alone, where he has no friends on the board.
LeaderboardRows FriendsOn(const TournamentLeaderboardState& board, GameState& game) {
  LeaderboardRows rows;
  // An account without friends gets no rows at all, not even the player's own, so the board shows
  // that nobody is there.
  if (game.Account->Friends.empty()) return rows;
  // Looks only at the full list, and keeps the player himself among his friends.
  std::ranges::copy_if(board.AllPlayers, std::back_inserter(rows), [&](const auto& row) {
    return row->PlayerId == game.Account->PlayerID() ||
           std::ranges::any_of(game.Account->Friends,
                               [&](const auto& each) { return each->PlayerId == row->PlayerId; });
  });
  // Sorted by rank, since EventBoard gives the best places to the first rows.
  std::ranges::sort(rows, {}, [](const auto& row) { return row->Rank; });
  return rows;
}

// What he could win next, or else what there is to win.
Engine::Ptr<TournamentEventRewardSetting> NextReward(const TournamentEventState& board, double score) {
  // With a score, the next reward comes first. Without one, a player ranked second or lower sees
  // the last reward, and an unranked one with no score the first. A leader with a score and
  // nothing left to reach gets none, which hides that box.
  const auto next = board.NextRewardSetting();
  if (next && score > 0) return next;
  if (board.PlayerRank() >= 2) return board.LastRewardSetting();
  return score <= 0 ? board.FirstRewardSetting() : nullptr;
}

}  // namespace

void PopupEventTournament::ShowFriends() { _tabController->SelectTab(Tabs::Friends); }

void PopupEventTournament::ShowRulesPopup() {
  if (const auto board = ActiveBoard()) Screens::Show("PopupTournamentRules", {.Key = board->Key});
}

void PopupEventTournament::ShowRewardsClicked() {
  if (const auto board = ActiveBoard()) Screens::Show("PopupTournamentRewards", {.Key = board->Key});
}

void PopupEventTournament::InviteFriendsClicked() {
  Hide();
  Screens::Show("PopupSocial", {.Key = "invite"});
}

void PopupEventTournament::AddFriendsClicked() {
  Hide();
  Screens::Show("PopupSocial", {.Key = "add"});
}

void PopupEventTournament::OnBeforeShow() {
  // Without an event or its setting, the view is not counted and the title stays as it was.
  if (const auto& event = EventManager::ActivePlayerEvent(); event && event->eventSetting()) {
    event->EventTournamentViewCount++;
    _tournamentTitle->SetText(Strings::Format(Language::Lookup("event-leaderboard", "{0} Leaderboard"),
                                              {event->eventSetting()->Name}));
  }
  _description->SetText(
      WithCashIcon(Language::Lookup("leaderboard-desc",
                                    "Earn {icon} during the event, outgrow the competition to earn rewards"),
                   "{icon}"));
  // Must be in place before OnShow selects the first tab, or that choice would not ask for any
  // rows.
  _tabController->OnTabChanged.Subscribe(Showing(), [this](const std::string& tab) { AskFor(tab); });
  // Rewards depend on score and rank, so they follow new leaderboard data, while the times follow
  // the clock.
  KeepFresh([this] { RefreshRewards(); }, {GameEvents::OnEventLeaderboardDataUpdated});
  KeepFresh([this] { RefreshTimes(); }, {TimeManager::Time});
}

void PopupEventTournament::OnShow() {
  _tabController->SelectTab(Tabs::Leaderboard, true);
  // The cash is posted every now and then, and brings a board that is newer.
  GameEvents::OnEventLeaderboardDataUpdated.Subscribe(Showing(), [this](const auto&) {
    // An update of the event's board must not touch the friends' tab, which has its own request
    // and rows.
    if (_tabController->SelectedTab() == Tabs::Leaderboard) RefreshLeaderboard();
  });
}

void PopupEventTournament::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("tabController", _tabController);
  f("leaderboard", _leaderboard);
  f("friends", _friends);
  f("currentReward", _currentReward);
  f("nextReward", _nextReward);
  f("nextRewardCaption", _nextRewardCaption);
  f("goalWarning", _goalWarning);
  f("tournamentTitle", _tournamentTitle);
  f("description", _description);
  f("goalLabel", _goalLabel);
  f("timeRemainingLabel", _timeRemainingLabel);
  f("nextScoreSubmitLabel", _nextScoreSubmitLabel);
  f("ShowRulesPopup", &PopupEventTournament::ShowRulesPopup);
  f("ShowRewardsClicked", &PopupEventTournament::ShowRewardsClicked);
  f("InviteFriendsClicked", &PopupEventTournament::InviteFriendsClicked);
  f("AddFriendsClicked", &PopupEventTournament::AddFriendsClicked);
}

void PopupEventTournament::AskFor(std::string_view tab) {
  // Without a board there is nothing left to show, so the whole popup closes.
  if (!ActiveBoard()) return Hide();
  const bool isForFriends = tab == Tabs::Friends;
  (isForFriends ? _friends : _leaderboard)->Begin();
  // The answer can come after the popup was closed, hence the test of visibility. It goes to the
  // board it was asked for, even if the player has changed tabs since.
  const auto show = [this, isForFriends](bool isFresh) {
    if (!IsVisible()) return;
    // What is stored stays, since it is better than nothing.
    if (!isFresh) Say("tournament-leaderboard-error", "Error updating leaderboard, try again later");
    isForFriends ? RefreshFriendLeaderboard() : RefreshLeaderboard();
  };
  const auto manager = EventLeaderboardManager::Instance();
  isForFriends ? manager->RefreshFriendLeaderboard(show) : manager->RefreshLeaderboard(show);
}

void PopupEventTournament::RefreshLeaderboard() {
  const auto board = ActiveBoard();
  if (!board) return Hide();
  // A board without leaderboard data yet is drawn with no rows, which ends the loading state as
  // well.
  _leaderboard->Show(board->Leaderboard ? RowsOf(*board->Leaderboard) : LeaderboardRows());
}

void PopupEventTournament::RefreshFriendLeaderboard() {
  const auto board = ActiveBoard();
  if (!board) return Hide();
  _friends->Show(board->Friendboard ? FriendsOn(*board->Friendboard, *gameState()) : LeaderboardRows());
}

void PopupEventTournament::RefreshRewards() {
  const auto board = ActiveBoard();
  // Just leaves, unlike the methods that draw the boards, which close the popup.
  if (!board) return;
  const double score = board->Leaderboard ? board->Leaderboard->PlayerScore : 0;
  // A score of 0 can't have earned anything, so a reward is looked up only above it. Without
  // leaderboard data the score counts as 0.
  _currentReward->RewardSetting = score > 0 ? board->CurrentRewardSetting() : nullptr;
  _currentReward->Refresh();
  // The warning and the current reward exclude each other.
  _goalWarning->SetActive(!_currentReward->RewardSetting);
  _nextReward->RewardSetting = NextReward(*board, score);
  // A null reward is a normal case here and hides the box.
  _nextReward->Object().SetActive(bool(_nextReward->RewardSetting));
  _nextReward->Refresh();
  _nextRewardCaption->SetText(board->HasTournamentEnded()
                                  ? Language::Lookup("leaderboard-missed", "Others won")
                                  : Language::Lookup("leaderboard-next", "Next prize"));
  // With a score, the label names the winners once the tournament is over, and until then urges
  // the player to climb. Without one, it says that he must earn something first, even after the
  // end.
  if (score > 0)
    return _goalLabel->SetText(board->HasTournamentEnded()
                                   ? TournamentRewardsGroup::WinnersOf(*board)
                                   : Language::Lookup("leaderboard-too-low", "Climb higher to win a prize."));
  _goalLabel->SetText(
      WithCashIcon(Language::Lookup("tournament-warning",
                                    "You must earn at least <color=green>1 {0}</color> to earn a reward."),
                   "{0}"));
}

void PopupEventTournament::RefreshTimes() {
  const auto board = ActiveBoard();
  // Without a board the time left is 0, which reads as over. With an end at 1000 and the clock at
  // 940, 60 seconds remain.
  const std::int64_t left = board ? board->EndTimestamp() - TimeManager::Time() : 0;
  const bool isOver = left <= 0;
  _timeRemainingLabel->SetText(isOver ? Language::Lookup("event-over", "Event Over!")
                                      : ToReadableString(std::chrono::seconds(left), 3));
  const std::int64_t wait = EventLeaderboardManager::Instance()->TimeUntilNextScoreSubmit();
  // Less than a second to wait shows as dashes, so that no zero or negative time appears.
  const std::string text = wait < 1 ? "--" : ToReadableString(std::chrono::seconds(wait), 1);
  // After the end no more scores are awaited, so the label is emptied instead of hidden.
  _nextScoreSubmitLabel->SetText(
      isOver ? ""
             : Strings::ReplaceAll(Language::Lookup("updates-in", "Updates in: {time}"), "{time}", text));
}

}  // namespace Tovra
