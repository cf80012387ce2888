/*
 * Builds small scenes from markup and checks which box colliders a point hits, in which order, and
 * how a collider takes on the bounds of a drawable.
 */
#include "engine/Input/BoxCollider.h"
#include "engine/Interface/Image.h"
#include "tests/support/StageTest.h"

using namespace Engine;
using testing::ElementsAre;

using BoxColliderTest = StageTest;

// At (5, 0) Dog leads with its Image of order 9. Table, which spans x 0 to 20 through its offset,
// precedes the Room around it, even though Room also holds an Image of order 20.
TEST_F(BoxColliderTest, APointFindsTheRunningBoxesOfItsLayerTopmostFirstAndInnerBeforeOuter) {
  Build(R"(<Object>
    <BoxCollider name="Dog" layer="Floor" size="50 50"><Image order="9"/></BoxCollider>
    <BoxCollider name="Room" layer="Floor" size="900 900">
      <BoxCollider name="Table" layer="Floor" boxSize="20 20" offset="10 0"><Image/></BoxCollider>
      <Image order="20"/>
    </BoxCollider>
    <BoxCollider name="Other layer" size="50 50"/>
    <BoxCollider name="Hidden" layer="Floor" size="50 50" active="false"/>
    <BoxCollider name="Flat" layer="Floor" size="50 50" scale="0 0"/>
  </Object>)");
  const auto namesAt = [](Vector2 point) {
    std::vector<Ref<BoxCollider>> hits;
    BoxCollider::FindAt(point, "Floor", hits);
    std::vector<std::string> names;
    for (const Ref<BoxCollider>& hit : hits) names.push_back(hit->Object().Name());
    return names;
  };
  EXPECT_THAT(namesAt({5, 0}), ElementsAre("Dog", "Table", "Room"));
  Object("Dog").Destroy();
  // Destroying Dog counts at once, without a frame in between, and -5 is left of Table.
  EXPECT_THAT(namesAt({-5, 0}), ElementsAre("Room"));
  EXPECT_FALSE(BoxCollider::TopmostAt({500, 0}, "Floor"));
}

TEST_F(BoxColliderTest, FitsToADrawableOfAnotherObject) {
  Build(R"(<BoxCollider name="Box" position="100 0" scale="2 2">
    <Image name="Art" position="10 20" size="30 40"/></BoxCollider>)");
  Get<BoxCollider>("Box").FitTo(Get<Image>("Art"));
  // The centre is 100 + 2 * 10 = 120 and 2 * 20 = 40, the size 2 * 30 by 2 * 40.
  EXPECT_EQ(Get<BoxCollider>("Box").WorldBounds(), Rect::Around({120, 40}, {60, 80}));
}
