/*
 * Builds objects from layout text and checks how references, parameters and handlers are
 * connected, how copies are made and how faults are reported. The components below list their
 * members in Fields, which gives the layout the names it may set, bind or call. The fixture
 * defines one fragment that the tests use with and without parameters. Tests of faults also read
 * the log, and taking it must leave nothing behind for the next case.
 */
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "tests/support/StageTest.h"

namespace Engine {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

// A plain value and no component, so it is reached only through a field of one, and messages name
// its members by path, such as "Top.Picture".
struct Shelf {
  void Fields(FieldList& f) {
    f("Weight", Weight);
    f("Picture", Picture);
  }

  int Weight = 0;
  Ref<Image> Picture;
};

struct TestCard : Component {
  void Pick(int number) { Picked = number; }
  void Fields(FieldList& f) {
    f("Name", Name);
    f("Stars", Stars);
    f("Shelves", Shelves);
    // Without this option an unbound reference is reported, as the bare TestCard among the faults
    // shows for Name.
    f("Preset", Preset, FieldOption::MayBeAbsent);
    // Listed under a name like a field, the method becomes a handler that "Pick(7)" in a layout
    // can call with a number.
    f("Pick", &TestCard::Pick);
  }

  Ref<Label> Name;
  std::vector<Ref<Image>> Stars;
  std::vector<Shelf> Shelves;
  Ref<SceneObject> Preset;
  int Picked = 0;
};

struct TestCupboard : Component {
  void Fields(FieldList& f) { f("Top", Top); }

  Shelf Top;
};

struct TestLever : Component {
  // The layout's name for the field differs from the member's: the attribute is written "pull".
  void Fields(FieldList& f) { f("pull", Pull); }

  Binding Pull;
};

const ComponentRegistration<TestCard> RegisteredTestCard;
const ComponentRegistration<TestCupboard> RegisteredTestCupboard;
const ComponentRegistration<TestLever> RegisteredTestLever;

class LayoutsTest : public StageTest {
 protected:
  LayoutsTest() {
    // Both parameters have defaults, so the fragment can be used bare. "{0}" names no parameter
    // and stays in the text. Children given by the user of the fragment land in Slot.
    Layouts::Current().Define("Frame", R"(<Fragment title="Untitled" pull="">
      <Image sprite="Popup-Frame" size="500">
        <Label id="Title" text="{title} {0}" fontSize="50"/>
        <TestLever id="Close" pull="{pull}"/>
        <Object id="Slot"/>
      </Image></Fragment>)");
  }
};

TEST_F(LayoutsTest, ACopyLeadsToItsOwnPartsAndKeepsWhatLiesOutside) {
  // Shelves refers to Second before that element appears, so references have to be resolved after
  // the elements are built.
  SceneObject& original = Build(R"xml(<TestCard Preset="Frame">
      <field of="Shelves"><item Weight="3" Picture="#Second"/></field>
      <Label bind="Name" text="Old"/>
      <Object><Image bind="Stars"/><Image id="Second" bind="Stars" enabled="false"/></Object>
      <Object name="Lever"><with><Image/><TestLever pull="Pick(7)"/></with></Object>
    </TestCard>)xml");
  // Changed after building, so the copy must come from the living object and not from the layout.
  FindOn<TestCard>(original)->Name->SetText("Changed while alive");
  TestCard& card = Instantiate(*FindOn<TestCard>(original), Root());
  // With the original gone, a reference of the copy that still led to it would be exposed, and the
  // lookup of Second by name can only find the copy's.
  original.Destroy();
  RunFrames();

  EXPECT_EQ(card.Name->Text(), "Changed while alive");
  ASSERT_EQ(card.Stars.size(), 2u);
  EXPECT_FALSE(card.Stars[1]->IsEnabled());
  EXPECT_EQ(card.Shelves.at(0).Weight, 3);
  EXPECT_EQ(card.Shelves.at(0).Picture.Get(), &Get<Image>("Second"));
  // The template lies outside the copied tree, so the reference to it is kept and not copied.
  EXPECT_EQ(card.Preset.Get(), &Layouts::Current().Template("Frame"));
  Get<TestLever>("Lever").Pull.Invoke();
  // The copied lever calls Pick on the copied card, since the binding follows the copy as
  // references do.
  EXPECT_EQ(card.Picked, 7);
}

TEST_F(LayoutsTest, AFragmentTakesParametersOverridesAndChildren) {
  // Attributes that match a parameter fill it in; the others, here size and color, go to the
  // fragment's outermost element. The set element changes one inside by its id, and it can bind
  // that part to the card around the fragment.
  SceneObject& root = Build(R"xml(<TestCard>
      <Use file="Frame" id="Front" title="Hello" pull="Pick(2)" size="600 400" color="#ff0000">
        <set of="Title" fontSize="20" bind="Name"/>
        <Image name="Inside"/>
      </Use>
      <Use file="Frame"/>
      <field of="Stars"><item value="#Front"/></field>
    </TestCard>)xml");
  TestCard& card = *FindOn<TestCard>(root);

  EXPECT_EQ(card.Name->Text(), "Hello {0}");
  EXPECT_EQ(card.Name->Style().Size, 20);
  EXPECT_EQ(card.Stars.at(0)->color(), Color::FromRgb(0xff0000));
  EXPECT_EQ(card.Stars.at(0)->transform().Size(), Vector2(600, 400));
  EXPECT_TRUE(FindChild(root, "Front/Slot/Inside"));
  // A use without an id is named after its file and shows the default title.
  EXPECT_EQ(FindOn<Label>(*FindChild(root, "Frame/Title"))->Text(), "Untitled {0}");
  FindOn<TestLever>(*FindChild(root, "Frame/Close"))->Pull.Invoke();
  // The default pull is empty, so invoking it calls nothing and raises nothing.
  EXPECT_EQ(card.Picked, 0);
  FindOn<TestLever>(*FindChild(root, "Front/Close"))->Pull.Invoke();
  EXPECT_EQ(card.Picked, 2);
}

TEST_F(LayoutsTest, AFaultIsNamedWithFileLineAndReasonAndTheRestIsBuilt) {
  // Each row holds exactly one fault, so rows that need a Name bring their own Label. Rows 17 and
  // 18, counted from 0, refer to the layout they are themselves defined as: adding or removing a
  // row above them means renaming both.
  const std::pair<const char*, const char*> cases[] = {
      {"<Imagee/>", "no component class Imagee"},
      {R"(<Image colour="red"/>)", "Image has no field colour"},
      {R"(<Image sprite="Nothing"/>)", R"("Nothing" is no Sprite)"},
      {R"(<Image size="wide"/>)", R"(size: "wide" is no)"},
      {R"(<Image layer="Attic"/>)", R"("Attic" is no)"},
      {R"(<Image bind="Name"/>)", "has no Label"},
      {R"(<Image bind="Nmae"/>)", "reference named Nmae"},
      {"<TestCard/>", "nothing is bound to TestCard's Name"},
      {"<TestCupboard/>", "nothing is bound to TestCupboard's Top.Picture"},
      {R"(<TestCard Preset="#Lost"><Label bind="Name"/></TestCard>)", "no element has the id Lost"},
      {R"(<TestCard Preset="Lost"><Label bind="Name"/></TestCard>)", "no layout Lost"},
      {R"(<TestLever pull="Push"/>)", "handler named Push"},
      {R"xml(<TestLever pull="Pick(many)"/>)xml", "Pick does not take"},
      {R"(<TestCupboard><field of="Top" Mass="1" Picture="#A"/><Image id="A"/></TestCupboard>)",
       "Shelf has no field Mass"},
      {R"(<Use file="Frame"><set of="Tilte"/></Use>)", "no element has the id Tilte"},
      {R"(<Use file="Lost"/>)", "Lost.xml"},
      {R"(<Use file="../fonts/Fonts"/>)", "Fonts.xml"},
      {R"(<Use file="Faulty17"/>)", "uses itself"},
      {R"(<TestCard Preset="Faulty18"><Label bind="Name"/></TestCard>)", "refers to itself"},
      {R"(<Object id="A"><Object id="A"/></Object>)", "the id A is taken"},
  };
  for (int index = 0; const auto& [element, reason] : cases) {
    const std::string name = "Faulty" + std::to_string(index++);
    Layouts::Current().Define(name,
                              std::string("<TestCard>\n") + element + R"(<Label bind="Name"/></TestCard>)");
    // The label after the fault must still be bound, which shows that building went on.
    EXPECT_TRUE(FindOn<TestCard>(Layouts::Instantiate(name, Root()))->Name) << element;
    EXPECT_THAT(TakeLog(), ElementsAre(AllOf(HasSubstr("layouts/" + name + ".xml:2: "), HasSubstr(reason))));
  }
}

TEST_F(LayoutsTest, AMissingLayoutIsReportedOnceAndShowsTheStandIn) {
  // Asking with Find reports nothing, so the one log entry below comes from the two Instantiate
  // calls together.
  EXPECT_FALSE(Layouts::Current().Find("Lost"));
  Layouts::Instantiate("Lost", Root());
  SceneObject& standIn = Layouts::Instantiate("Lost", Root());
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("layouts/Lost.xml")));
  EXPECT_EQ(FindOn<SpriteRenderer>(standIn)->sprite(), &SpriteLibrary::Current().StandIn());
}

}  // namespace
}  // namespace Engine
