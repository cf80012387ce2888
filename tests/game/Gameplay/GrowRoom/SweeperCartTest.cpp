/*
 * Fills a cart from a row whose three baskets hold two strains and compares the pictures shown
 * with the expected mix. The cart first takes the mix from the row through RefreshBudImages, then
 * SetFill decides how many of its pictures appear.
 */
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/World.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Gameplay/GrowRoom/SweeperCart.h"
#include "game/Gameplay/GrowRoom/TableBasket.h"
#include "tests/support/GrowRoomTest.h"

using namespace Engine;
using namespace Tovra;

namespace {

using SweeperCartTest = GrowRoomTest;

TEST_F(SweeperCartTest, ACartShowsTheMixOfItsRowsBaskets) {
  Plant(3, 0);
  Open();
  Table(2).plotState()->SetStrainKey("Other");
  RunFrames(2);
  const double amounts[] = {0.6, 0.3, 0.1};
  // Set after the last frame that is run, so the floor's own work cannot change the amounts before
  // the cart reads them.
  for (int index = 1; index <= 3; index++) Table(index).plotState()->ProductionAmount = amounts[index - 1];
  const Ref<TableBasket> heap =
      FindBelow<TableBasket>(Layouts::Instantiate("Floor/Grow/Basket", World::Current().Root()));
  SweeperCart& cart = heap->Object().Add<SweeperCart>();
  cart.RefreshBudImages(*room->PlotGroups()[0]);
  const Sprite* const plain = Table(1).BudSprite();
  const Sprite* const other = Table(2).BudSprite();
  ASSERT_NE(plain, other);
  // The number shown matches ten times the fill, rounded up: 0.01 still shows one bud and 0.75
  // shows 8.
  for (const auto& [fill, buds] : {std::pair(0.0f, 0u), {0.01f, 1u}, {0.75f, 8u}, {1.0f, 10u}}) {
    cart.SetFill(fill);
    std::vector<const Sprite*> shown;
    for (const auto& picture : FindAllBelow<SpriteRenderer>(heap->Object())) {
      if (picture->sprite()) shown.push_back(picture->sprite());
    }
    // Pictures follow the tables' order, 6, 3 and 1, so the third table's plain bud comes last and
    // is not joined to the first six.
    std::vector<const Sprite*> mix(6, plain);
    mix.insert(mix.end(), 3, other);
    mix.push_back(plain);
    mix.resize(buds);
    EXPECT_EQ(shown, mix) << fill;
  }
}

}  // namespace
