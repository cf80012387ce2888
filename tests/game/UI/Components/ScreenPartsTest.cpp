#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "tests/support/StageTest.h"

namespace Tovra {
namespace {

using namespace Engine;

using ScreenPartsTest = StageTest;

TEST_F(ScreenPartsTest, AToggleKeepsWhatItWasToldBeforeItFirstShowed) {
  SceneObject& panel = Build(R"(<TransformToggle active="false" defaultContentName="A" hideAllOnAwake="true">
      <Object name="A"/><Object name="B"/><Object name="C"/></TransformToggle>)");
  TransformToggle& toggle = *FindOn<TransformToggle>(panel);
  const auto shown = [&] {
    std::string names;
    panel.ForEachChild([&](SceneObject& child) { names += child.IsActive() ? child.Name() : ""; });
    return names;
  };
  toggle.Show("B");
  panel.SetActive(true);
  RunFrames();
  EXPECT_EQ(shown(), "B");
  toggle.Show("C", false);
  EXPECT_EQ(shown(), "BC");
  toggle.Show("D");
  EXPECT_EQ(shown() + toggle.ActiveContentName(), "");
  EXPECT_THAT(TakeLog(), testing::Each(testing::HasSubstr("UNABLE TO FIND CHILD TO SHOW: D")));
}

TEST_F(ScreenPartsTest, EachArrangerPutsItsSubjectWhereItBelongs) {
  const struct {
    const char* Layout;
    Vector2 Center, Size;
  } cases[] = {{R"(<CenteredGridLayoutGroup size="300 200" constraint="Columns" count="3">
          <Object/><Object/><Object/><Object name="It"/><Object/></CenteredGridLayoutGroup>)",
                {-50, -50},
                {100, 100}},
               {R"(<Object size="300 200"><ShowcaseGrid anchor="fill" largest="1.5" cell="50 80">
          <Object name="It"/><Object/></ShowcaseGrid></Object>)",
                {-37.5f, 0},
                {50, 80}},
               {R"(<Object size="300 200"><ShowcaseGrid anchor="fill" cell="100" stretch="2">
          <Object/><Object/><Object name="It"/><Object/></ShowcaseGrid></Object>)",
                {-75, -50},
                {150, 100}},
               {R"(<Object size="300 200"><ShowcaseGrid anchor="fill" cell="100">
          <Object/><Object/><Object/><Object/><Object/><Object/><Object name="It"/></ShowcaseGrid></Object>)",
                {0, -100},
                {100, 100}},
               {R"(<Object><Object id="Leader" position="30 40"/>
          <UIWorldAnchor name="It" target="#Leader" offset="1 1" followY="false"/></Object>)",
                {31, 0},
                {}}};
  for (const auto& [layout, center, size] : cases) {
    SceneObject& root = Build(layout);
    RunFrames(2);
    EXPECT_EQ(Object("It").transform().WorldBounds().Center(), center) << layout;
    EXPECT_EQ(Object("It").transform().Size(), size) << layout;
    root.Destroy();
  }
}

}  // namespace
}  // namespace Tovra
