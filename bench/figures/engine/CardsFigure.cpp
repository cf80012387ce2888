/*
 * Measures the processor time that it takes to build 150 cards from a layout text, expressed in
 * frames. The layout is defined once; each round instantiates it under a new list and then clears
 * the world untimed. MeasuredCard is the receiving end: its Fields lists the names that the
 * layout's bind and click attributes refer to.
 */
#include "bench/figures/Figure.h"
#include "engine/Application/Application.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/World.h"

namespace Bench {
namespace {

using namespace Engine;

constexpr int CardCount = 150;

struct MeasuredCard : Component {
  // Does nothing, but gives the button's click a method to be bound to.
  void Upgrade() {}
  void Fields(FieldList& f) {
    f("Name", Name);
    f("Level", Level);
    f("Picture", Picture);
    f("Stars", Stars);
    f("Upgrade", &MeasuredCard::Upgrade);
  }

  Ref<Label> Name;
  Ref<Label> Level;
  Ref<Image> Picture;
  // Sixteen images share this bind name, so they are gathered in a list.
  std::vector<Ref<Image>> Stars;
};

// Eight elements and sixteen stars of two.
std::string CardLayout() {
  std::string layout = R"(<MeasuredCard size="260 380">
    <Image sprite="Card-Rare" anchor="fill"/>
    <Image bind="Picture" sprite="Portrait-Plant" greyscale="true"/>
    <Label bind="Name" text="A name of some length" fontSize="28"/>
    <Label bind="Level" text="Level 12"/>
    <Image sprite="Badge"/>
    <Button click="Upgrade"><with><Image sprite="Button-Green"/></with><Label text="Upgrade"/></Button>)";
  for (int star = 0; star < 16; star++) {
    layout +=
        R"(<Object><Image bind="Stars" sprite="Icon-Star-Empty" size="24" color="#ffffff80"/></Object>)";
  }
  return layout + "</MeasuredCard>";
}

// Made, bound, created and enabled.
double MeasureCards() {
  HeadlessPlatform platform;
  Application application(platform, {});
  Layouts::Current().Define("Card", CardLayout());
  return MedianFrames(
      [] {
        SceneObject& list = World::Current().Root().AddChild("List");
        for (int card = 0; card < CardCount; card++) Layouts::Instantiate("Card", list);
      },
      [&] {
        World::Current().DestroyAll();
        // A frame after the destruction keeps any work left over from it out of the next round.
        application.RunFrame();
      });
}

const ComponentRegistration<MeasuredCard> RegisteredMeasuredCard;
// A third of a frame is about 5.6 milliseconds, or 37 microseconds for each card.
const FigureRegistration Registration({"engine", "cards", 1.0 / 3, MeasureCards});

}  // namespace
}  // namespace Bench
