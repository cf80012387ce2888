/*
 * Checks that the profile which the server builds from a saved game equals the one which the game
 * builds from its running state. Random businesses of three sizes are written as JSON, read back
 * as the server's own type, and both profiles are compared as JSON.
 */
#include "bench/samples/RandomBusiness.h"
#include "engine/Records/Json.h"
#include "game/Core/PlayedGame.h"
#include "game/Setting/GameSettings.h"
#include "game/State/Event/EventCompletedState.h"
#include "game/State/Player/ProfileState.h"
#include "game/State/Root/SavedChallenges.h"
#include "server/People/Catalogue.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

struct ProfileTest : EconomyTest {};

TEST_F(ProfileTest, TheServerReadsInASaveWhatTheGameSaysOfItself) {
  const Engine::Resources content = Engine::Resources::BuiltIn();
  Server::Catalogue catalogue(content);
  Engine::RandomGenerator random(1);
  for (const int locations : {1, 5, 20}) {
    Bench::StartRandomBusiness({.Locations = locations, .Fullness = 0.5}, random);
    GameState& game = *PlayedGame::State();
    game.Challenges->FindOrCreateEventCompletedState("eventA", "Trophy3");
    const auto expected = ProfileState::FromGameState();

    auto profile = catalogue.ProfileOf(Engine::Json::Parse<Server::SavedProgress>(Engine::Json::Write(game)));
    // These three are taken over from the game's profile, so the comparison below says nothing
    // about them; a difference in another written field fails it.
    profile.PlayerId = expected->PlayerId;
    profile.Name = expected->Name;
    profile.AvatarSelection = expected->AvatarSelection;
    EXPECT_EQ(Engine::Json::Write(profile), Engine::Json::Write(*expected)) << locations;
  }
}

}  // namespace
}  // namespace Tovra
