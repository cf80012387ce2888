/*
 * Builds a tournament that the player has joined, with a filled leaderboard, and shows the popups
 * about it. Join sets the times, the state and the goals, takes the board from MakeBoard and
 * returns the tournament's key, which the popup is then opened with. The rank decides which rows
 * the board holds and how many points the player has. Times are relative to now, so the samples
 * look alike on any day.
 */
#include "game/Core/BaseComponent.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Managers/Tournament/TournamentGoalManager.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Screens/SamplePlayers.h"
#include "tools/lab/Screens/ScreenSample.h"
#include "tools/lab/Words/MarkedLanguage.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

constexpr std::int64_t AnHour = 3600;
// The player stands in the middle of them.
Engine::Ptr<TournamentLeaderboardState> MakeBoard(GameState& game, int rank, bool isLong) {
  auto board = Engine::MakePtr<TournamentLeaderboardState>();
  board->UpdatedTs = TimeManager::Time();
  // Stays only when the rank lies beyond the 50 places, as in the sample with rank 96. Otherwise
  // the player's own row replaces it.
  board->PlayerScore = 12;
  const char* const* names = isLong ? LongNames : ShortNames;
  for (int place = 1; place <= 50; place++) {
    const auto row = Engine::MakePtr<TournamentLeaderboardRow>();
    row->Rank = place;
    row->PlayerId = place == rank ? game.Account->PlayerID() : std::to_string(place);
    // Five names and five pictures take turns, so both arrays need at least five entries.
    row->Nickname = MarkedLanguage::MadeUp(names[place % 5]);
    row->Avatar = Avatars[place % 5];
    // Falls with the place, so rows are in order of score: in the short form 1240, 620, 413.3 and
    // so on.
    row->Score = (isLong ? 98'765'432.0 : 1240.0) / place;
    if (place == rank) board->PlayerScore = row->Score;
    if (place <= 3) board->TopRows.push_back(row);
    // Up to five places on either side: rank 7 gets 2 to 12, rank 2 gets 1 to 7, and rank 96 gets
    // none. A row near the top can be in both lists, which then share the same object.
    if (std::abs(place - rank) <= 5) board->SurroundingRows.push_back(row);
  }
  board->PlayerRank = rank;
  return board;
}

// In the first tournament with short texts, and in the second with long ones.
std::string Join(bool isLong, bool hasEnded, int rank) {
  GameState& game = *BaseComponent::gameState();
  game.FindOrCreateLocationState("2")->IsUnlocked = true;
  // Forgets tournaments of earlier samples, so that the state made below is a new one.
  game.Challenges->AllTournamentState = {};
  game.Challenges->TournamentTypesSeen = {"Tournament-Garden", "Tournament-Market"};
  TournamentEventSetting& setting = *GameSettingsManager::Settings().Tournaments.at(isLong ? 1 : 0);
  setting.StartTimestamp = TimeManager::Time() - 60 * AnHour;
  // Began 60 hours ago and has 75 to go, or ended an hour ago.
  setting.EndTimestamp = TimeManager::Time() + (hasEnded ? -1 : 75) * AnHour;
  TournamentEventState& state = *game.Challenges->FindOrCreateTournamentState(setting.Key);
  state.JoinedTimestamp = setting.StartTimestamp + 1;
  state.AssignedTier = isLong ? "3" : "1";
  state.LeaderboardId = "sample";
  state.Leaderboard = MakeBoard(game, rank, isLong);
  // Taken from the board, so that the points and the player's row agree.
  state.Points = state.Leaderboard->PlayerScore;
  // The places have been counted.
  if (hasEnded) state.FirstReplyAfterEnd = TimeManager::Time();
  TournamentGoalManager::AssignAvailableGoals();
  return setting.Key;
}

ScreenSampleRegistration Sample(const char* name, const char* screen, bool hasEnded = false) {
  return {name, [screen, hasEnded](bool isLong) {
            // The ranks in order: 12 and 2 after the end, 28 and 7 while it runs, the long form
            // first.
            const int rank = hasEnded ? (isLong ? 12 : 2) : isLong ? 28 : 7;
            Screens::Show(screen, {.Key = Join(isLong, hasEnded, rank)});
          }};
}

// The long form is over.
void ShowLastPlace(bool isLong) { Screens::Show("PopupGoalTournament", {.Key = Join(isLong, isLong, 96)}); }

const ScreenSampleRegistration TournamentSamples[] = {
    Sample("PopupGoalTournament", "PopupGoalTournament"),
    Sample("PopupGoalTournament ended", "PopupGoalTournament", true),
    {"PopupGoalTournament without a prize", ShowLastPlace},
    Sample("PopupTournamentJoin", "PopupTournamentJoin"),
    Sample("PopupTournamentRewards", "PopupTournamentRewards"),
    Sample("PopupTournamentRules", "PopupTournamentRules")};

}  // namespace
}  // namespace Tools::Lab
