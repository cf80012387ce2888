/*
 * Plays the figures' animations on a bare stage and checks that feet do not slide, that triggers
 * lead to the right state in time, and that a trimmer keeps working. Triggers only request a
 * change, so frames have to run before the animator's state or a foot's position is read.
 */
#include "engine/Clips/Animator.h"
#include "engine/Layouts/Layouts.h"
#include "game/Gameplay/Figures/Gait.h"
#include "tests/support/StageTest.h"

namespace Tovra {
namespace {

using namespace Engine;

using GaitTest = StageTest;

TEST_F(GaitTest, APlantedFootStaysWhereItIsAtAnySpeedSizeAndDirection) {
  const struct {
    const char* Layout;
    float Speed;
    float Scale;
  } cases[] = {{"Figures/Worker", 200, 1},
               {"Figures/Sweeper", 250, 1},
               {"Figures/Customer", -300, 1},
               {"Figures/Customer", 600, 1},
               {"Figures/Managers/Outfit-Manager01", 200, 1.5f}};
  for (const auto& [layout, speed, scale] : cases) {
    SCOPED_TRACE(testing::Message() << layout << " at " << speed);
    SceneObject& figure = Layouts::Instantiate(layout, Root());
    figure.transform().SetScale({scale, scale});
    figure.transform().SetMirrored(speed < 0);
    Animator& animator = *FindOn<Animator>(figure);
    // The direction is already given by the mirroring, so the gait receives the speed without its
    // sign.
    FindOn<Gait>(figure)->SetWalkSpeed(std::abs(speed));
    for (const char* name : {"FrontFoot", "BackFoot"}) {
      const Transform& foot = FindNamed(figure, name)->transform();
      animator.SetTrigger("Idle");
      RunFor(0.3);
      EXPECT_EQ(animator.Speed(), 1);
      // The height of the idle foot serves as ground level, with 0.01 of slack, so it must be
      // measured before walking starts.
      const float ground = foot.WorldPosition().Y + 0.01f;
      animator.SetTrigger("Walk");
      RunFor(0.3);

      int plantedFrames = 0;
      for (int frame = 0; frame < 120; frame++) {
        const Vector2 before = foot.WorldPosition();
        // The body is moved by one frame's share of the speed before the frame runs, so the clip
        // has to carry the foot back by the same distance. Frames in which the foot is raised at
        // either end are skipped.
        figure.transform().SetPosition(figure.transform().Position() + Vector2{speed / FramesPerSecond, 0});
        RunFrames();
        if (before.Y > ground || foot.WorldPosition().Y > ground) continue;
        plantedFrames++;
        EXPECT_NEAR(foot.WorldPosition().X, before.X, 0.1f);
      }
      // Without this minimum the check would also pass if the foot never touched the ground.
      EXPECT_GE(plantedFrames, 15);
    }
  }
}

TEST_F(GaitTest, EachFigureAnswersItsTriggersInTheTimeThatItsWorkAllows) {
  const struct {
    const char* Layout;
    // These are set together before a frame runs, so a row shows how pending triggers are worked
    // off. Leave is not left again, Scoop holds back Walk until somewhere between 0.15 and 0.25
    // seconds, and a Visitor without triggers goes from Hire to Idle by itself.
    std::vector<const char*> Triggers;
    double Seconds;
    const char* State;
  } cases[] = {{"Figures/Trimmer", {"Hire", "Walk"}, 0.75, "Walk"},
               {"Figures/Trimmer", {"Trim", "Idle", "Walk"}, 0.15, "Walk"},
               {"Figures/Trimmer", {"Leave", "Trim", "Idle"}, 5, "Leave"},
               {"Figures/Sweeper", {"Scoop", "Walk"}, 0.15, "Scoop"},
               {"Figures/Sweeper", {"Scoop", "Walk"}, 0.25, "Walk"},
               {"Figures/Sweeper", {"Toss", "Idle", "Walk"}, 0.25, "Walk"},
               {"Figures/Visitor", {}, 0.3, "Hire"},
               {"Figures/Visitor", {}, 1, "Idle"},
               {"Figures/Visitor", {"Celebrate"}, 3, "Idle"}};
  for (const auto& [layout, triggers, seconds, state] : cases) {
    Animator& animator = *FindOn<Animator>(Layouts::Instantiate(layout, Root()));
    for (const char* trigger : triggers) animator.SetTrigger(trigger);
    RunFor(seconds);
    EXPECT_EQ(animator.CurrentState(), state) << layout << " after " << seconds;
  }
}

TEST_F(GaitTest, ATrimmerSnipsForAsLongAsItIsWorking) {
  Animator& animator = *FindOn<Animator>(Layouts::Instantiate("Figures/Trimmer", Root()));
  animator.SetBool("Working", true);
  animator.SetTrigger("Idle");
  // Three seconds show that the working flag keeps the trimming clip going although Idle was
  // triggered.
  RunFor(3);
  EXPECT_EQ(animator.CurrentClipName(), "Trim");
  animator.SetBool("Working", false);
  RunFrames(2);
  EXPECT_EQ(animator.CurrentClipName(), "Idle");
}

}  // namespace
}  // namespace Tovra
