/*
 * Bridges scheduled side gigs of the tournament type to the TournamentEventManager, which holds
 * the actual state. A gig and its tournament are matched by one id: the gig's SideGigBalanceId
 * equals the tournament state's Key. The handler keeps no state of its own, so each answer is
 * worked out afresh from the manager and the live schedule.
 */
#include "game/Managers/SideGigs/TournamentSideGigTypeHandler.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "game/Managers/SideGigs/SideGigManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Setting/Features/SideGigSetting.h"
#include "game/State/Tournament/TournamentEventState.h"

namespace Tovra {
namespace {

using Manager = TournamentEventManager;

const Engine::ComponentRegistration<TournamentSideGigTypeHandler> RegisteredTournamentHandler;

class TournamentSideGigController final : public ISideGigController {
 public:
  explicit TournamentSideGigController(Manager::State state) : _state(std::move(state)) {}

  const std::string& Id() const override { return _state->Key; }
  std::int64_t EndTimestamp() const override { return _state->EndTimestamp(); }

 private:
  // The id and the end time are read through this state at each call, not kept apart.
  Manager::State _state;
};

// The type is compared as well as the key, as a gig of another type could carry the same balance
// id.
bool IsScheduled(const TournamentEventState& tournament) {
  return std::ranges::any_of(SideGigManager::GetLiveSideGigs(), [&](const auto& gig) {
    return gig->Type() == ESideGigType::Tournament && gig->SideGigBalanceId == tournament.Key;
  });
}

}  // namespace

void TournamentSideGigTypeHandler::EnsureController(const SideGigSetting& gig) {
  if (Manager::Instance()) Manager::Instance()->TryAutoJoinTournament(gig.SideGigBalanceId);
}

// A join that is still under way counts as open too, though there may be no state for it yet.
bool TournamentSideGigTypeHandler::HasOpenSideGig() const {
  return Manager::Instance() &&
         (Manager::UncollectedOrActiveTournamentState() || Manager::Instance()->IsJoiningTournament());
}

// Stricter than HasOpenSideGig: there must already be a state, since its key is what gets
// compared.
bool TournamentSideGigTypeHandler::IsOpenSideGig(const SideGigSetting& gig) const {
  const auto& open = Manager::UncollectedOrActiveTournamentState();
  return open && open->Key == gig.SideGigBalanceId;
}

// Looks at the active tournament alone, not at the uncollected one that the two methods above
// accept as well.
void TournamentSideGigTypeHandler::TryReleaseOpenSideGig() {
  const auto& open = Manager::ActiveTournamentState();
  if (open && !IsScheduled(*open) && Manager::Instance()) Manager::Instance()->LeaveTournament(open, {});
}

std::vector<Engine::Ptr<ISideGigController>> TournamentSideGigTypeHandler::GetSideGigControllers() const {
  std::vector<Engine::Ptr<ISideGigController>> controllers;
  for (const auto& tournament : Manager::AllTournamentsWithState()) {
    // Leaderboard events share the manager's list but get no controller here.
    if (!tournament->IsLeaderboardEvent())
      controllers.push_back(Engine::MakePtr<TournamentSideGigController>(tournament));
  }
  return controllers;
}

void TournamentSideGigTypeHandler::RemoveSideGig(std::string_view id) { Manager::RemoveTournamentState(id); }

}  // namespace Tovra
