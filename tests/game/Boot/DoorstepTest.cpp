/*
 * Kills the game in the middle of a start and checks whether the next start opens the game or
 * first leaves the player a choice. He is asked only while he is away at a server; Retry keeps him
 * there and Alone takes him home.
 */
#include <gmock/gmock.h>

#include "bench/samples/PlayedGame.h"
#include "engine/Input/ScriptedFinger.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "engine/Storage/Files.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Gameplay/GameScene.h"
#include "game/Online/ServerSettings.h"
#include "game/Online/Whereabouts.h"

namespace Tovra {
namespace {

struct DoorstepTest : testing::Test {
  void Settle() {
    played.RunUntil([] { return GameScene::Instance() && !PreloaderScene::Instance(); });
    played.game.RunFor(1);
  }
  // Replacing the saved game sends the game back to the preloader. Restarting as soon as that
  // scene exists leaves the start unfinished.
  void KillDuringAStart() {
    GameEvents::Trigger_SavedGameReplaced();
    played.RunUntil([] { return static_cast<bool>(PreloaderScene::Instance()); });
    played.Restart(1, true);
  }
  void Tap(const char* button) {
    played.game.RunFor(1);
    Engine::ScriptedFinger(played.platform, Engine::Application::Current())
        .Tap(*Engine::FindNamed(Engine::World::Current().Root(), button));
    Settle();
  }

  ::Bench::PlayedGame played;
};

TEST_F(DoorstepTest, WhoWasStoppedOnTheWayToAServerMayGoHomeBeforeItsFilesAreRead) {
  const Whereabouts& whereabouts = Whereabouts::Current();
  // The folder's configuration names a server, so going there makes the player count as away.
  const auto folder = whereabouts.AddFolder([](const Whereabouts::Path& draft) {
    Engine::Files::Write(draft / "LiveConfig.txt",
                         ServerSettings::LinesFor(Server::ScriptedServer::Address(), ""));
  });
  Whereabouts::Current().Go(folder);
  GameEvents::Trigger_SavedGameReplaced();
  played.RunUntil([] { return static_cast<bool>(PreloaderScene::Instance()); });
  Settle();
  // The comparison case: this start had finished before the restart, so nothing is asked even
  // though he is away.
  played.Restart(1, true);
  EXPECT_TRUE(GameScene::Instance()) << "an ordinary end in play";

  KillDuringAStart();
  EXPECT_FALSE(GameScene::Instance());
  Tap("Retry");
  EXPECT_TRUE(Whereabouts::Current().IsAway());

  KillDuringAStart();
  EXPECT_FALSE(GameScene::Instance());
  Tap("Alone");
  EXPECT_FALSE(Whereabouts::Current().IsAway());
  KillDuringAStart();
  EXPECT_TRUE(GameScene::Instance()) << "at home he is never asked";
}

}  // namespace
}  // namespace Tovra
