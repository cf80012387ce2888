/*
 * Names a leaderboard's fields for the record system and cuts each of its three lists down to at
 * most 200 usable rows, without losing the player's own row to the cut.
 */
#include "game/State/Tournament/TournamentLeaderboardState.h"

#include <algorithm>
#include <functional>

#include "engine/Records/FieldList.h"

namespace Tovra {
namespace {

constexpr std::size_t MostRows = 200;
// Far longer than any name, and than the address of a picture.
constexpr std::size_t LongestText = 500;

bool IsSound(const Engine::Ptr<TournamentLeaderboardRow>& row) {
  // The null check must come first, as the sizes are read through the pointer. One text over the
  // limit is enough to reject the row.
  return row && std::max({row->PlayerId.size(), row->PictureUrl.size(), row->Avatar.size(),
                          row->Nickname.size()}) <= LongestText;
}

}  // namespace

void TournamentLeaderboardRow::Fields(Engine::FieldList& f) {
  f("playerId", PlayerId);
  f("pic", PictureUrl);
  f("avatar", Avatar);
  f("name", Nickname);
  f("score", Score);
  f("rank", Rank);
  f("updatedTs", UpdatedTs);
}

void TournamentLeaderboardState::Shorten(std::string_view playerId) {
  for (auto* rows : {&TopRows, &SurroundingRows, &AllPlayers}) {
    // Unusable rows go before the count, so they take no place among the 200, and the search below
    // can read through every row that is left.
    std::erase_if(*rows, std::not_fn(IsSound));
    if (rows->size() <= MostRows) continue;
    const auto end = rows->begin() + MostRows;
    // Only rows past the cut are searched, as one within the first 200 stays anyway. The player's
    // row at index 250 changes places with the one at index 199, which is then erased with the
    // rest. The last row kept may therefore be out of rank order.
    const auto own =
        std::find_if(end, rows->end(), [&](const auto& row) { return row->PlayerId == playerId; });
    if (own != rows->end()) std::iter_swap(end - 1, own);
    rows->erase(end, rows->end());
  }
}

void TournamentLeaderboardState::Fields(Engine::FieldList& f) {
  f("ts", UpdatedTs);
  f("top", TopRows);
  f("surrounding", SurroundingRows);
  f("allPlayers", AllPlayers);
  f("playerRank", PlayerRank);
  f("playerScore", PlayerScore);
}

}  // namespace Tovra
