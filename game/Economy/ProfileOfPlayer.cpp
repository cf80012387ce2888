/*
 * Takes a snapshot of the played game and returns it as a new ProfileState. The figures come from
 * the account, the totals, EconomyQueries and ProfileQueries, and several are turned into text on
 * the way. A game must be loaded, since the state is dereferenced at once.
 */
#include "game/Core/PlayedGame.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Economy/ProfileQueries.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Player/ProfileState.h"
#include "game/State/Player/ProfileSummaries.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

// One template serves strains and managers: the summary type needs the four count fields, and the
// counter is a plain function that is called once for each of these rarities.
template <class Summary>
Engine::Ptr<Summary> SummaryOf(int (*count)(RarityLevels)) {
  using enum RarityLevels;
  const auto summary = Engine::MakePtr<Summary>();
  summary->CommonsUnlockedCount = count(Common);
  summary->RaresUnlockedCount = count(Rare);
  summary->EpicsUnlockedCount = count(Epic);
  summary->LegendariesUnlockedCount = count(Legendary);
  return summary;
}

// A country that has earned nothing shows a bare "0", except country "1", whose zero is still
// formatted like any other amount.
std::string EarningsOf(GameState& game, std::string_view countryId) {
  const double earned = game.FindOrCreateCountryState(countryId)->LifeTimeEarning;
  return earned > 0 || countryId == "1" ? EngineExtensions::Readable(earned, 2) : "0";
}

}  // namespace

Engine::Ptr<ProfileState> ProfileState::FromGameState() {
  GameState& game = *PlayedGame::State();
  const auto profile = Engine::MakePtr<ProfileState>();
  profile->PlayerId = game.Account->PlayerID();
  profile->Name = game.Account->PlayerName;
  profile->AvatarSelection = game.Account->GetCurrentAvatarKey();
  profile->HighestLocation = EconomyQueries::HighestUnlockedLocation();
  profile->UnlockedTableCount = std::to_string(EconomyQueries::AssignedPlotsNonEventLocationCount());
  // Points already spent and points still in hand together, so spending them leaves the figure as
  // it was. The sum stops at the limit of its type instead of wrapping round.
  profile->TotalSkillPoints =
      SafeConvert::SaturatingAdd(game.Totals->TotalSkillPointsSpent, game.Business->SkillPoints);
  profile->StrainSummary = SummaryOf<StrainStateSummary>(ProfileQueries::ProfileStrainCountByRarity);
  profile->ManagerSummary = SummaryOf<ManagerStateSummary>(ProfileQueries::ProfileManagerCountByRarity);
  profile->EventStrainsCount = std::to_string(ProfileQueries::ProfileUnlockedEventStrainsCount());

  const auto trophies = EconomyQueries::GetTrophyCountByType;
  profile->TrophySummary = Engine::MakePtr<TrophyStateSummary>(
      TrophyStateSummary{trophies("Trophy1"), trophies("Trophy2"), trophies("Trophy3"), trophies("Trophy4")});
  // Filled by position, as are the trophies above, so the order of these ids must match the order
  // of the fields in ProfitStateSummary.
  profile->ProfitSummary = Engine::MakePtr<ProfitStateSummary>(ProfitStateSummary{
      EarningsOf(game, "1"), EarningsOf(game, "2"), EarningsOf(game, "3"), EarningsOf(game, "4"),
      EarningsOf(game, "5"), EarningsOf(game, "6"), EarningsOf(game, "7")});
  return profile;
}

}  // namespace Tovra
