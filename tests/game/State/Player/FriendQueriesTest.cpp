/*
 * Checks that the bonus is the friend count times the boost, capped at 50 friends: 60 friends at 2
 * give 100. The list repeats one friend, as just its length matters.
 */
#include "game/State/Player/FriendQueries.h"
#include "game/State/Player/FriendState.h"
#include "game/State/Root/SavedAccount.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using FriendQueriesTest = EconomyTest;

TEST_F(FriendQueriesTest, EachOfTheFirstFiftyFriendsAddsToTheBonus) {
  Configure(R"("defaults": {"friendProfitBoost": 2})");
  for (const auto& [friends, bonus] : {std::pair{0u, 0}, {10u, 20}, {60u, 100}}) {
    state->Account->Friends.assign(friends, Engine::MakePtr<FriendState>());
    EXPECT_EQ(FriendQueries::FriendBonus(), bonus);
  }
}

}  // namespace
}  // namespace Tovra
