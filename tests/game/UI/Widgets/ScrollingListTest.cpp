/*
 * Checks that a long list in a scroll view keeps just the items near the view awake, whatever
 * layout surrounds it, and does no work at rest. Open builds a hidden screen, fills its list,
 * shows it and scrolls to the start. Look moves the view and runs frames so that the list can
 * react, and Seen then gathers the values of the awake buttons. Close destroys the screen so that
 * the next layout can use the same names.
 */
#include "engine/Core/Counters.h"
#include "engine/Interface/ScrollView.h"
#include "game/UI/Widgets/ButtonOptionGrid.h"
#include "tests/support/StageTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using testing::AllOf;
using testing::Contains;
using testing::Not;

std::vector<std::string> Numbers(int first, int count) {
  std::vector<std::string> numbers;
  for (int number = first; number < first + count; number++) numbers.push_back(std::to_string(number));
  return numbers;
}

// A plain list of squares of 100 in a view of 400. Its content is given as the layout around the list.
class ScrollingListTest : public StageTest {
 protected:
  // The text before the list must hold the element with the id Page and end inside an open with,
  // which is closed right after the list. The text after it closes the remaining elements.
  ButtonOptionGrid& Open(const std::string& beforeList, const std::string& afterList = "") {
    Build(R"(<Object name="Screen" active="false"><ScrollView name="View" size="400" content="#Page"
      horizontal="true">)" +
          beforeList + R"(<SizeFitter width="true" height="true"/>
      <ButtonOptionGrid name="List" listItemPrefab="#Item"/></with>)" +
          afterList + R"(</ScrollView><GenericGridButton id="Item" active="false" size="100"/></Object>)");
    // The screen is still inactive here, so the search has to include sleeping objects.
    ButtonOptionGrid& list = *FindBelow<ButtonOptionGrid>(Object("Screen"), Among::All);
    list.SetOptions(Numbers(0, 100));
    Object("Screen").SetActive(true);
    RunFrames();
    Look({0, 1});
    return list;
  }
  static void Close() { Object("Screen").Destroy(); }
  void Look(Vector2 position) {
    Get<ScrollView>("View").SetNormalizedPosition(position);
    RunFrames();
  }
  // What all show that could be seen. Each has to show the datum of its place.
  static std::vector<std::string> Seen(const ButtonOptionGrid& list) {
    std::vector<std::string> seen;
    for (const auto& button : FindAllBelow<GenericGridButton>(Object("Screen"))) {
      // An item's place among its siblings is the index of its datum, so sleeping items must keep
      // their places too. A button beyond the data makes at() throw.
      EXPECT_EQ(button->Value, list.DataItems().at(button->Object().SiblingIndex()));
      seen.push_back(button->Value);
    }
    return seen;
  }
};

TEST_F(ScrollingListTest, OnlyItemsNearTheViewAreAwakeInAnyLayoutAndAtAnyDepth) {
  const std::pair<std::string, std::string> layouts[] = {
      {R"(<Column id="Page" anchor="top" align="Top"><with>)", "</Column>"},
      {R"(<Row id="Page" anchor="top-left"><with>)", "</Row>"},
      {R"(<Grid id="Page" anchor="top" cell="100" constraint="Columns" count="3"><with>)", "</Grid>"},
      {R"(<Column id="Page" anchor="top"><with><SizeFitter height="true"/></with><Object size="400 150"/>
         <Column><with><SizeFitter height="true"/></with><Grid cell="100" constraint="Columns" count="3"><with>)",
       R"(</Grid></Column><Object size="400 150"/></Column>)"}};
  for (const auto& [before, after] : layouts) {
    SCOPED_TRACE(before);
    ButtonOptionGrid& list = Open(before, after);
    // The view has room for four squares in a line, 0 to 3. Even with three columns, item 60
    // stands in row 20, 2000 below the top.
    EXPECT_THAT(Seen(list), AllOf(Contains("0"), Contains("3"), Not(Contains("60"))));
    // Right and bottom at once, so the same call reaches the end of a row and of a column.
    Look({1, 0});
    EXPECT_THAT(Seen(list), AllOf(Contains("99"), Contains("96"), Not(Contains("40"))));

    list.SetOptions(Numbers(200, 150));
    RunFrames();
    Look({1, 0});
    // The last of 150 numbers from 200 on is 349. The value 299 has index 99, which was the end of
    // the list before it grew.
    EXPECT_THAT(Seen(list), AllOf(Contains("349"), Not(Contains("299"))));
    // The list shrinks while the view stands at its far end, so the view has to find its way back
    // to the two items left.
    list.SetOptions(Numbers(7, 2));
    RunFor(1);
    EXPECT_THAT(Seen(list), testing::ElementsAre("7", "8"));
    Close();
  }
}

TEST_F(ScrollingListTest, ARestingListOfThousandsCostsNothingAndHoldsFewObjects) {
  ButtonOptionGrid& list = Open(R"(<Column id="Page" anchor="top"><with>)", "</Column>");
  list.SetOptions(Numbers(0, 5000));
  RunFrames();
  Look({0, 0.5f});
  RunFrames(200);
  // After 200 frames of rest, ten more may add one step each and change no other counter.
  Counters::WorkCounts expected = Counters::Work;
  RunFrames(10);
  // The scroll view looks after itself.
  expected.Steps += 10;
  EXPECT_EQ(Counters::Work, expected);
  EXPECT_LT(Seen(list).size(), 10);
}

TEST_F(ScrollingListTest, ItemsWithoutASizeTakeThatOfTheirText) {
  Build(R"(<ScrollView name="View" size="400" content="#Page"><Column id="Page" anchor="top"><with>
    <SizeFitter width="true" height="true"/><ButtonOptionGrid name="List" listItemPrefab="#Item"/></with></Column>
    <GenericGridButton id="Item" Label="#Item" active="false"><with><Label fontSize="50"/></with></GenericGridButton>
    </ScrollView>)");
  Get<ButtonOptionGrid>("List").SetOptions(Numbers(0, 100));
  RunFrames(3);
  // The item has no size of its own, so a height of more than 40 on average can come only from its
  // label with font size 50.
  EXPECT_GT(Object("List").transform().Size().Y, 100 * 40);
}

}  // namespace
}  // namespace Tovra
