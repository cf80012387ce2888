// The prizes of a tournament and of a live event against what the player then has at home.
#include "engine/Scene/Search.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventRewardGoalManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/UI/Popup/Events/Track/PopupEventPremiumRewardList.h"
#include "game/UI/Popup/IPopup.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Tournament/TournamentRewardsGroup.h"
#include "tools/lab/Promises/Promise.h"
#include "tools/lab/Promises/Wealth.h"
#include "tools/lab/SavedGame.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

constexpr std::int64_t ADay = 86'400;

// Looks up the topmost popup anew at each call, so it must be asked after the screen is shown and
// before it is closed.
Engine::SceneObject& TopScreen() { return PopupController::Instance()->TopMostPopup()->PopupGameObject(); }

// Each tournament is made to look finished, with the player in first place. Its screen is read,
// the prize is collected directly through the manager, and the gain is held against what was read.
const Promise PrizesOfTournaments([](Session& session, Ledger& ledger) {
  if (EventManager::IsCurrentLocationEvent()) return;
  for (const auto& setting : GameSettingsManager::Settings().Tournaments) {
    // Two days since the start and one second since the end: the tournament is over, but only
    // just.
    setting->StartTimestamp = TimeManager::Time() - 2 * ADay;
    setting->EndTimestamp = TimeManager::Time() - 1;
    const Engine::Ptr<TournamentEventState> record =
        State().Challenges->FindOrCreateTournamentState(setting->Key);
    record->JoinedTimestamp = setting->StartTimestamp;
    record->AssignedTier = "1";
    record->LeaderboardId = "lab";
    // One second later than the end set above, so it does fall after the end.
    record->FirstReplyAfterEnd = TimeManager::Time();
    record->Leaderboard = Engine::MakePtr<TournamentLeaderboardState>();
    record->Leaderboard->UpdatedTs = TimeManager::Time();
    record->Leaderboard->PlayerRank = 1;
    // The player's own points and the score on the leaderboard get the same value, so that the two
    // agree.
    record->Points = record->Leaderboard->PlayerScore = 100;
    Screens::Show("PopupGoalTournament", {.Key = setting->Key});
    session.played.game.RunFor(0.5);
    // Only the group with the rewards is read, so that other figures on the screen do not count as
    // promised.
    const Wealth said = ReadRewards(Engine::FindBelow<TournamentRewardsGroup>(TopScreen())->Object());
    // Taken with the screen already open, so the gain holds only what collecting brings.
    const Wealth before = WealthAtHome();
    TournamentEventManager::CollectRewardsForTournament(record);
    ExpectGain(ledger, "prize", setting->Key, said, before);
    Promise::CloseScreens(session);
  }
});

// The player has come to its end with the golden vault, and looks at both once more.
const Promise PrizesOfEvents([](Session& session, Ledger& ledger) {
  // The prizes are measured by the wealth at home, so the check runs only while the player is
  // there and not at an event.
  if (EventManager::IsCurrentLocationEvent()) return;
  for (const std::string key : {"eventFair", "eventWedding"}) {
    const auto setting = EventManager::FindEventSetting(key);
    // The event gets two starts. With this one it has just begun, so that it can be started and
    // its list shown; the later one lies 30 days back and is set before the prizes are collected.
    setting->SetStartTimestamp(TimeManager::Time() - 1);
    EventManager::StartEvent(key, setting->EventType(), false);
    EventRewardGoalManager::Instance()->OnConfigReloaded();
    // Looked up only after StartEvent, as the flags below are set on the state of the running
    // event.
    const Engine::Ptr<EventState> event = EventManager::FindEventState(key);
    event->SetHasPurchasedPremiumPass(true);
    // Every goal is marked as reached, and its alert and animation as already seen, so that the
    // whole list is due.
    for (const auto& goal : event->RewardGoalState)
      goal->HasHitTargetValue = goal->HasAlertedWhenFinished = goal->HasSeenTrophyAnimation = true;
    event->HasSeenMilestonesCompletedPopup = true;
    Promise::CloseScreens(session);
    Screens::Show("PopupPremiumEventRewards", {.Key = key});
    session.played.game.RunFor(0.5);
    // Reads the list while its screen is still on top; the next line closes it.
    const Wealth said = ReadRewardsOf(*Engine::FindBelow<PopupEventPremiumRewardList>(TopScreen()));
    Promise::CloseScreens(session);
    setting->SetStartTimestamp(TimeManager::Time() - 30 * ADay);
    // Counted after the screens are closed and the start is moved, so that neither step can add to
    // the gain.
    const Wealth before = WealthAtHome();
    EventManager::CollectRewardsForEvent(*event);
    ExpectGain(ledger, "prize", key, said, before);
    Promise::CloseScreens(session);
  }
});

}  // namespace
}  // namespace Tools::Lab
