/*
 * Shows the tournament that is running or still has uncollected rewards, with its board, goals,
 * prizes and time. Open picks it, and OnBeforeShow resets the request state and registers what is
 * to be redrawn on which change. The clock drives RefreshTime, which also calls
 * RefreshLeaderboard, so the server is polled from there and its reply invalidates the screen.
 * OnHide collects the rewards. Nearly every method dereferences _tournament, so it has to be set
 * before Show.
 */
#include "game/UI/Popup/Tournament/PopupGoalTournament.h"

#include <algorithm>

#include "engine/Arranging/LayoutPass.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Managers/Tournament/TournamentSeat.h"
#include "game/Managers/Tournament/TournamentSkin.h"
#include "game/Online/ApiRequest.h"
#include "game/Setting/Features/TournamentEventRewardSetting.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Tournament/TournamentLists.h"
#include "game/UI/Popup/Tournament/TournamentRewardsGroup.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/ScrollRectExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupGoalTournament> RegisteredPopupGoalTournament;

constexpr std::int64_t SecondsOfFreshness = 30;
constexpr float BoardScrollSeconds = 0.4f;

std::string PointsText(double points) { return NumberFormat::LetterSuffix(points, 1, true, 1e6); }

}  // namespace

void PopupGoalTournament::Open(const ScreenRequest&) {
  _tournament = TournamentEventManager::UncollectedOrActiveTournamentState();
  // Without a tournament the screen stays closed and only a message appears.
  if (!_tournament) return Say("tournament-none", "The next tournament begins soon.");
  Show();
}

void PopupGoalTournament::RefreshLeaderboard() {
  // Once the tournament is over, this method no longer asks for the board and leaves the final
  // places to CountPlaces.
  if (_tournament->HasTournamentEnded()) return TournamentEventManager::Instance()->CountPlaces(_tournament);
  // The later of the last question and the last update counts, so a question that failed has to
  // wait as long as one that succeeded. With a question at 100 and an update at 110, nothing is
  // sent up to 140, and 141 is the first second that asks again.
  const std::int64_t last = std::max(_lastAsked, _tournament->LastLeaderboardUpdateTs());
  if (_isAsking || _tournament->HasLostSeat() || TimeManager::TimeSince(last) <= SecondsOfFreshness) return;
  _isAsking = true;
  _lastAsked = TimeManager::Time();
  const auto request = TournamentSeat::Ask("leaderboard", *_tournament);
  request->SetCallback([this](const ApiResponse& reply) {
    // Cleared whatever the reply says, or a single failure would stop the polling for as long as
    // the screen is open.
    _isAsking = false;
    // A failure is not reported if the tournament has ended in the meantime, since the next
    // RefreshLeaderboard turns to counting places anyway.
    if (!_tournament->UpdateLeaderboardFromServer(reply, false) && !_tournament->HasTournamentEnded())
      Say("tournament-leaderboard-error", "Error updating leaderboard, try again later");
    Invalidate();
  });
  request->Send(Showing());
}

void PopupGoalTournament::OnRewardsClicked() {
  Screens::Show("PopupTournamentRewards", {.Key = _tournament->Key, .Source = "tournament"});
}

void PopupGoalTournament::OnRulesClicked() {
  Screens::Show("PopupTournamentRules", {.Key = _tournament->Key, .Source = "tournament"});
}

void PopupGoalTournament::OnBeforeShow() {
  // A question left open when the screen last closed must not block the polling now. With
  // _lastAsked at 0, only the board's own time of update can hold back the first question.
  _isAsking = false;
  _lastAsked = 0;
  _tournament->TournamentViewCount++;
  const auto& setting = _tournament->TournamentSetting();
  _titleLabel->SetText(setting ? setting->Name : Language::Lookup("alert-tournament"));
  KeepFresh([this] { _goals->Refresh(); }, {GameEvents::OnPopupStateChanged});
  KeepFresh([this] { RefreshTime(); }, {TimeManager::Time});
  // Besides the two events, this watches the values that the lambdas read, so that the end, a
  // newly known place or a changed face or name redraws the screen as well.
  KeepFresh([this] { Refresh(); }, {GameEvents::OnTournamentChanged, GameEvents::OnTournamentScored,
                                    [this] { return _tournament->HasTournamentEnded(); },
                                    [this] { return _tournament->IsPlaceKnown(); },
                                    [] { return gameState()->Account->AvatarSelection; },
                                    [] { return gameState()->Account->PlayerName; }});
  // The rows have no final positions until the layout has run, so scrolling waits for it.
  Engine::AfterLayout(*this, [this] { ScrollToPlayer(); });
}

// There is no check for the end here: closing the screen during a running tournament comes this
// way too, and it is left to the manager what there is to collect.
void PopupGoalTournament::OnHide() { TournamentEventManager::CollectRewardsForTournament(_tournament); }

void PopupGoalTournament::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("views", _views);
  f("collectToggle", _collectToggle);
  f("board", _board);
  f("goals", _goals);
  f("prizes", _prizes);
  f("scrollView", _scrollView);
  f("cup", _cup);
  f("pointIcon", _pointIcon);
  f("titleLabel", _titleLabel);
  f("timeLeftLabel", _timeLeftLabel);
  f("pointsLabel", _pointsLabel);
  f("pointsCaption", _pointsCaption);
  f("prizesCaption", _prizesCaption);
  f("prizesLabel", _prizesLabel);
  f("placeLabel", _placeLabel);
  f("resultLabel", _resultLabel);
  f("loading", _loading);
  f("applause", _applause);
  f("OnRewardsClicked", &PopupGoalTournament::OnRewardsClicked);
  f("OnRulesClicked", &PopupGoalTournament::OnRulesClicked);
}

// Redraws all but the goals and the time. The record found under the key has to be the very same
// object, so a newly loaded one with an equal key closes the screen too.
void PopupGoalTournament::Refresh() {
  // It was left or collected, or another saved game has been loaded.
  if (FindRecord(gameState()->Challenges->AllTournamentState, _tournament->Key) != _tournament) return Hide();
  const auto& board = _tournament->Leaderboard;
  _loading->SetActive(!board);
  // Its own, since one that ends under the player's eyes may no longer be the current one.
  const auto& setting = _tournament->TournamentSetting();
  const auto skin = setting ? TournamentSkinManager::GetSkin(setting->SkinId) : nullptr;
  if (skin) {
    _cup->SetSprite(skin->HUDIcon);
    _pointIcon->SetSprite(skin->PointIconSprite);
    _pointsCaption->SetText(skin->PointLabel(2));
  }
  if (board) _board->Show(*board, skin ? skin->PointIconSprite : nullptr);
  _pointsLabel->SetText(PointsText(_tournament->Points));
  RefreshPrizes();

  _views->Show(_tournament->HasTournamentEnded() ? "Ended" : "Running");
  const bool isKnown = _tournament->IsPlaceKnown();
  _placeLabel->SetText(isKnown ? Strings::Format(Language::Lookup("tournament-place", "Place {0}"),
                                                 {std::to_string(_tournament->PlayerRank())})
                               : "");
  // None are many, too.
  const int points = _tournament->Points == 1 ? 1 : 2;
  _resultLabel->SetText(PointsText(_tournament->Points) + ' ' + (skin ? skin->PointLabel(points) : ""));
  // The order of the cases matters: as long as the place is unknown the result reads as being
  // counted, even if a reward setting is already there. Only a known place decides between a prize
  // and nothing.
  _collectToggle->Show(!isKnown ? "Counting" : _tournament->CurrentRewardSetting() ? "Collect" : "Nothing");
  // Reads back the content that the toggle has just been given, so it must follow the line above.
  // A winning place alone brings no applause while the tournament still runs.
  _applause->SetActive(_tournament->HasTournamentEnded() && _collectToggle->ActiveContentName() == "Collect");
}

void PopupGoalTournament::RefreshPrizes() {
  // A reward setting can exist for a player without points, so points and a known place are both
  // required before a prize is shown as his. Otherwise RewardSetting is null, the caption and the
  // prizes are hidden, and WayToPrize fills the label instead.
  const bool hasPlace = _tournament->Points > 0 && _tournament->IsPlaceKnown();
  _prizes->RewardSetting = hasPlace ? _tournament->CurrentRewardSetting() : nullptr;
  _prizes->Refresh();
  _prizesCaption->SetActive(bool(_prizes->RewardSetting));
  _prizes->Object().SetActive(bool(_prizes->RewardSetting));
  _prizesLabel->SetText(_prizes->RewardSetting ? "" : WayToPrize());
}

// Goes from case to case, and the order counts: no rewards at all give an empty text, and an ended
// tournament names its winners, as advice would come too late. After that, a player whose place
// already carries a reward needs points, and anyone else has to climb. With a last RankMax of 50
// he reads "Climb to place 50 to win a prize!"
std::string PopupGoalTournament::WayToPrize() const {
  const auto last = _tournament->LastRewardSetting();
  if (!last) return {};
  if (_tournament->HasTournamentEnded()) return TournamentRewardsGroup::WinnersOf(*_tournament);
  // Only points are missing.
  if (_tournament->CurrentRewardSetting())
    return Language::Lookup("tournament-first-point", "Your first points win you a prize!");
  return Strings::Format(Language::Lookup("tournament-climb", "Climb to place {0} to win a prize!"),
                         {std::to_string(last->RankMax)});
}

void PopupGoalTournament::RefreshTime() {
  _timeLeftLabel->SetText(Quelmar::QuelmarTimespanExtensions::ToReadableString(
      Quelmar::Duration(_tournament->TimeRemaining()), 2));
  // Called at each change of the clock; the limits inside keep that from sending a request every
  // time.
  RefreshLeaderboard();
}

void PopupGoalTournament::ScrollToPlayer() {
  // The board may have no row for the player, for instance before it has arrived, and then the
  // view stays where it is.
  if (const auto row = _board->FindPlayer())
    ScrollRectExtensions::ScrollYTo(_scrollView, row->Object(), BoardScrollSeconds);
}

}  // namespace Tovra
