/*
 * Checks which balances the HUD shows in each kind of event and at home, and that doobers find a
 * target only for a balance in use. Arrive moves the player, announces the change and runs frames,
 * so it must come before the checks.
 */
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Search.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/UI/Doobers/DooberTarget.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using namespace Engine;

struct EventBalancesTest : SmallWorldTest {
  EventBalancesTest() {
    for (const char* part : {"Hud/Events/Balance", "Hud/Events/SkillTree"})
      Layouts::Instantiate(part, World::Current().Root());
  }

  void Arrive(std::string_view locationId) {
    StandAt(locationId);
    GameEvents::Trigger_LocationChanged();
    RunFrames(3);
  }

  // What the balance of that name says. Empty while it is out of sight.
  static std::string Shown(std::string_view name) {
    const Ref<Label> label = FindBelow<Label>(*FindNamed(World::Current().Root(), name));
    return label ? label->Text() : "";
  }
};

TEST_F(EventBalancesTest, EachKindOfEventShowsWhatItIsPaidWith) {
  EventState& event = EnterEvent("Concentrate");
  event.AddGears(7, "test");
  event.AddSkillPoints(5, "test");
  Arrive("eventA");
  EXPECT_EQ(Shown("Gears"), "7");
  // The event does hold 5 skill points, but this kind is paid in gears, so they stay hidden.
  EXPECT_EQ(Shown("Research points"), "");
  EXPECT_EQ(Shown("Skill tree"), "");
  EXPECT_TRUE(DooberTarget::Find(DooberKind::Gears));
  EXPECT_FALSE(DooberTarget::Find(DooberKind::SkillPoints));

  Arrive("1");
  EXPECT_EQ(Shown("Gears") + Shown("Research points") + Shown("Skill tree"), "");
  EXPECT_FALSE(DooberTarget::Find(DooberKind::Gears));

  // The same event becomes another kind while its state stays: the 5 points from before now show,
  // and the 7 gears do not.
  PutEventBalance("SkillTree");
  Arrive("eventA");
  EXPECT_EQ(Shown("Gears"), "");
  EXPECT_EQ(Shown("Research points"), "5");
  EXPECT_TRUE(DooberTarget::Find(DooberKind::SkillPoints));
  EXPECT_EQ(Shown("Skill tree"), "Research");
}

}  // namespace
}  // namespace Tovra
