/*
 * Checks in which order the controller passes the moments of the game on to its managers, and what
 * happens when one of them fails or disappears. The managers of a test append to one shared
 * string, so its text shows the order across all of them. Pauses, resumes and quits are requested
 * from the platform and reach the managers in the frames that run afterwards.
 */
#include "game/Managers/GameManagerController.h"
#include "game/Managers/GameStateManager.h"
#include "tests/support/StageTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct NotingManager : BaseGameManager<NotingManager> {
  NotingManager(std::string name, std::string& notes) : Name(std::move(name)), Notes(notes) {}

  void OnBootupStarted() override { Note("started"); }
  void OnGamePausing() override { Note("pausing"); }
  void OnGamePaused() override { Note("paused"); }
  void OnGameResuming() override { Note("resuming"); }
  void OnGameResumed() override { Note("resumed"); }
  void OnGameQuit() override { Note("quit"); }
  // The note is written before the hook runs, so a hook that throws or destroys its own manager
  // still leaves the moment on record.
  void Note(const std::string& moment) {
    Notes += Name + ":" + moment + " ";
    if (Then) Then();
  }

  std::string Name;
  std::string& Notes;
  std::function<void()> Then;
};

struct GameManagerControllerTest : StageTest {
  NotingManager& Add(Engine::SceneObject& parent, const std::string& name) {
    return parent.AddChild(name).Add<NotingManager>(name, notes);
  }
  // Drops the notes of earlier frames, so a test can request a pause or a quit first and then read
  // what the frames deliver.
  std::string NotesOfNextFrame() {
    notes.clear();
    RunFrames();
    return notes;
  }

  std::string notes;
  Engine::SceneObject& managers = Build("<GameManagerController/>");
};

TEST_F(GameManagerControllerTest, OrdersTheManagersThatAreActiveAtItsStartByTheirPlaces) {
  Add(managers, "a");
  // A nested manager is told before the one it sits under, hence "inner" ahead of "b".
  Add(Add(managers, "b").Object(), "inner");
  Add(managers, "hidden").Object().SetActive(false);
  EXPECT_EQ(NotesOfNextFrame(), "a:started inner:started b:started ");

  // It was inactive when the controller started, so waking it now does not enlist it for the quit.
  Object("hidden").SetActive(true);
  platform.RequestQuit();
  EXPECT_EQ(NotesOfNextFrame(), "a:quit inner:quit b:quit ");
}

TEST_F(GameManagerControllerTest, NeitherAFailingNorADestroyedManagerKeepsALaterOneFromHearing) {
  NotingManager& failing = Add(managers, "a");
  NotingManager& leaving = Add(managers, "b");
  Add(managers, "c");
  RunFrames();
  failing.Then = [] { throw std::runtime_error("broken"); };
  // Destroyed while hearing of the pausing, "b" gets no "paused", and "c" still hears both.
  leaving.Then = [&] { leaving.Object().Destroy(); };

  platform.Events().Pause();
  EXPECT_EQ(NotesOfNextFrame(), "a:pausing a:paused b:pausing c:pausing c:paused ");
  // One entry for each of the two moments at which "a" threw; the destroyed manager adds none.
  EXPECT_THAT(TakeLog(),
              ElementsAre(HasSubstr("NotingManager, OnGamePausing: broken"), HasSubstr("OnGamePaused")));

  failing.Then = {};
  platform.Events().Resume();
  EXPECT_EQ(NotesOfNextFrame(), "a:resuming a:resumed c:resuming c:resumed ");
}

TEST_F(GameManagerControllerTest, ForgetsWhyTheGameLostFocusOnceEveryManagerHasResumed) {
  using enum GameStateManager::AppBackgroundReason;
  NotingManager& manager = Add(managers, "a");
  RunFrames();
  std::vector<GameStateManager::AppBackgroundReason> seen;
  manager.Then = [&] { seen.push_back(GameStateManager::LostFocusReason); };

  GameStateManager::LostFocusReason = VideoAd;
  platform.Events().Pause();
  RunFrames();
  platform.Events().Resume();
  RunFrames();
  // One entry each for pausing, paused, resuming and resumed: the reason must last until the final
  // call and is reset after it.
  EXPECT_THAT(seen, ElementsAre(VideoAd, VideoAd, VideoAd, VideoAd));
  EXPECT_EQ(GameStateManager::LostFocusReason, Unknown);
}

}  // namespace
}  // namespace Tovra
