/*
 * Turns the text of a saved game into a game state whose gaps are filled. Parse reads the JSON,
 * refuses a text that holds no game, and then repairs the records in place: empty ids are taken
 * from the map keys, and missing options are created. Last, the tournament boards are shortened
 * with the player's id in hand.
 */
#include "game/Saving/SavedGame.h"

#include <cmath>

#include "engine/Records/Json.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"

namespace Tovra::SavedGame {
namespace {

// An id that is already there stays, even when it differs from the key that its record is stored
// under.
void FillIfEmpty(std::string& id, const std::string& owners) {
  if (id.empty()) id = owners;
}

// The key of the location is handed down to its rooms, its dispensary and its plots, so that each
// of them can name the location it belongs to.
void Mend(GrowLocationState& location, const std::string& id) {
  FillIfEmpty(location.LocationId, id);
  FillIfEmpty(location.GrowRoom->LocationId, id);
  FillIfEmpty(location.ProcessingRoom->LocationId, id);
  FillIfEmpty(location.Dispensary->LocationId, id);
  for (const auto& plot : location.Plots) FillIfEmpty(plot->LocationId, id);
  // Nothing could ever be added to it or collected again.
  if (std::isnan(location.UncollectedCash)) location.UncollectedCash = 0;
}

void ShortenBoards(const TournamentEventState& tournament, std::string_view playerId) {
  for (const auto& board : {tournament.Leaderboard, tournament.Friendboard}) {
    // Either board may be absent, and is then passed over.
    if (board) board->Shorten(playerId);
  }
}

}  // namespace

Engine::Ptr<GameState> Parse(std::string_view text) {
  auto game = Engine::MakePtr<GameState>();
  // The loops below follow the pointers in the maps without a test for null, so they count on null
  // records being dropped here.
  Engine::Json::Read(text, *game, {}, Engine::Json::NullRecords::Dropped);
  // Any JSON object reads as a record, and an empty one must not take the place of a game.
  if (game->CurrentLocationId.empty() && game->Business->AllCountriesState.empty()) {
    throw Engine::Json::Error("clid", 0, "this is no saved game");
  }
  // Has to follow the read, which may leave the options unset.
  if (!game->Account->Options) game->Account->Options = Engine::MakePtr<OptionsState>();
  for (const auto& [id, country] : game->Business->AllCountriesState) FillIfEmpty(country->CountryId, id);
  for (const auto& [id, location] : game->Business->AllGrowLocationsState) Mend(*location, id);
  for (const auto& [id, tournament] : game->Challenges->AllTournamentState)
    ShortenBoards(*tournament, game->Account->mStoredPlayerId);
  return game;
}

}  // namespace Tovra::SavedGame
