/*
 * Lists the rewards of a tournament, and supplies the lookup by which the tournament screens turn
 * a request's key into a record. Open passes the tournament it finds to the list, which stores it,
 * refreshes and fills one row for each reward.
 */
#include "game/UI/Popup/Tournament/PopupTournamentRewards.h"

#include "engine/Scene/Registrations.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Setting/Features/TournamentEventRewardSetting.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/UI/Popup/Tournament/TournamentScreen.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<PopupTournamentRewards, TournamentRewardsList> TournamentRewardsScreen;

}  // namespace

Engine::Ptr<TournamentEventState> FindShownTournament(std::string_view key) {
  // A key without a record falls back to the uncollected or active tournament. That may be null as
  // well, so callers have to check.
  if (const auto& record = FindRecord(BaseComponent::gameState()->Challenges->AllTournamentState, key))
    return record;
  return TournamentEventManager::UncollectedOrActiveTournamentState();
}

void TournamentRewardsList::Show(Engine::Ptr<TournamentEventState> tournament) {
  _tournament = std::move(tournament);
  Refresh();
}

std::vector<Engine::Ptr<TournamentEventRewardSetting>> TournamentRewardsList::GetDataItems() {
  // Without a tournament the list is empty, which lets RefreshDisplayItem use _tournament
  // unchecked.
  if (!_tournament) return {};
  const auto rewards = _tournament->Rewards();
  return {rewards.begin(), rewards.end()};
}

void TournamentRewardsList::RefreshDisplayItem(TournamentRewardsGroup& row,
                                               const Engine::Ptr<TournamentEventRewardSetting>& rewards) {
  row.RewardSetting = rewards;
  row.Refresh();
  // A place can carry a reward before the player has any points, so without the first condition he
  // would see a prize marked that he has not earned.
  row.SetHighlighted(_tournament->Points > 0 && _tournament->CurrentRewardSetting() == rewards);
}

void PopupTournamentRewards::Open(const ScreenRequest& request) {
  _rewards->Show(FindShownTournament(request.Key));
  Show();
}

void PopupTournamentRewards::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("rewards", _rewards);
}

}  // namespace Tovra
