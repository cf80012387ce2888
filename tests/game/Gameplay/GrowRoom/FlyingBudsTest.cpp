/*
 * Checks that moments in a clip reach the controllers of the flying buds and hide, destroy or
 * re-sort the right object. Three small clips and a layout are defined on the spot, and the
 * players start as soon as the layout is instantiated, so the clips must be defined first. Time is
 * then advanced to points between and after the moments.
 */
#include "engine/Clips/Clips.h"
#include "engine/Drawing/SortingGroup.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "tests/support/GrowRoomTest.h"

using namespace Engine;

namespace {

using FlyingBudsTest = GrowRoomTest;

TEST_F(FlyingBudsTest, ClipsHideRemoveAndSortTheBudsThatTheyLetFly) {
  Clips::Current().Define("ToBelt", R"xml(<Clip length="1">
      <Moment at="0.2" call="HideBud"/><Moment at="0.6" call="DestroyBud"/></Clip>)xml");
  Clips::Current().Define("ToCart", R"xml(<Clip length="1"><Moment at="0.2" call="HideBud"/></Clip>)xml");
  Clips::Current().Define("ToHopper", R"xml(<Clip length="1">
      <Moment at="0.2" call="SortInFrontOfHopper"/><Moment at="0.6" call="SortBehindHopper"/></Clip>)xml");
  Layouts::Current().Define("FlyingBuds", R"xml(<Object>
      <BudToConveyorAnimationController plantBud="#Belt">
        <with><ClipPlayer clip="ToBelt" playsOnEnable="true"/></with>
        <Object id="Belt"/>
      </BudToConveyorAnimationController>
      <BasketBudToCartAnimationController basketBud="#Cart">
        <with><ClipPlayer clip="ToCart" playsOnEnable="true"/></with>
        <Object id="Cart"/>
      </BasketBudToCartAnimationController>
      <CartBudToHopperAnimationController BudSortingGroup="#Hopper">
        <with><ClipPlayer clip="ToHopper" playsOnEnable="true"/></with>
        <SortingGroup id="Hopper"/>
      </CartBudToHopperAnimationController></Object>)xml");
  SceneObject& buds = Layouts::Instantiate("FlyingBuds", World::Current().Root());
  // The reference notices when its object is destroyed, so it can be tested after the bud is gone.
  const Ref<SceneObject> onBelt = FindNamed(buds, "Belt", Among::All);
  SortingGroup& inHopper = *FindBelow<SortingGroup>(buds);

  // At 0.4 seconds the moments at 0.2 have fired and those at 0.6 have not, so the bud on the belt
  // is hidden but still exists.
  RunFor(0.4);
  EXPECT_FALSE(onBelt->IsActive());
  EXPECT_FALSE(FindNamed(buds, "Cart", Among::All)->IsActive());
  EXPECT_EQ(inHopper.sorting().Over({}).Order, 3);
  // At 0.8 seconds the later moments have fired too, which removes the bud and returns the sorting
  // order from 3 to 0.
  RunFor(0.4);
  EXPECT_FALSE(onBelt);
  EXPECT_EQ(inHopper.sorting().Over({}).Order, 0);
}

}  // namespace
