/*
 * Weighs the engine's text in two ways. One figure sets the text of a whole panel of labels in
 * every frame and compares the time with that of a rival drawing as many frames. The other shows
 * letters that a freshly made font library has not met yet.
 */
#include <optional>
#include <vector>

#include "bench/figures/DrawnStage.h"
#include "bench/figures/Figure.h"
#include "bench/rivals/GlyphAtlasLabels.h"
#include "bench/rivals/GraphicsContext.h"
#include "engine/Interface/Label.h"
#include "engine/Platform/Display.h"
#include "engine/Scene/World.h"
#include "engine/Storage/Resources.h"
#include "engine/Text/FontLibrary.h"
#include "engine/Text/TextMesh.h"

namespace Bench {
namespace {

using namespace Engine;

// Enough that changing the graphics context between the two sides weighs nothing.
constexpr int FramesPerTurn = 20;

double MeasureLabels() {
  DrawnStage stage(Labels::Screen);
  const GraphicsContext context;
  GlyphAtlasLabels rival(Resources::BuiltIn().Read("fonts/Quicksand-Bold.ttf"));

  SceneObject& panel = World::Current().Root().AddChild("Panel");
  // Half the screen back on both axes, so that places counted from a corner fit a view with its
  // zero in the middle.
  panel.transform().SetPosition({-Labels::Screen.Width / 2, -Labels::Screen.Height / 2});
  std::vector<Ref<Label>> labels;
  for (int index = 0; index < Labels::Count; index++) {
    SceneObject& object = panel.AddChild("Label");
    object.transform().SetPosition(Labels::PlaceOf(index));
    object.transform().SetSize({105, 30});
    labels.emplace_back(object.Add<Label>())->SetFontSize(Labels::Size);
  }
  const auto drawFrame = [&](int frame) {
    for (int index = 0; index < Labels::Count; index++) {
      Labels::Buffer buffer;
      labels[index]->SetText(Labels::TextOf(index, frame, buffer));
    }
    stage.RunFrame();
    GraphicsContext::FinishFrame();
  };
  return MedianRatio(
      [&] {
        context.MakeCurrent();
        // Both sides count from 0 to 19 in every turn, so they get the same frame numbers.
        for (int frame = 0; frame < FramesPerTurn; frame++) drawFrame(frame);
      },
      [&] {
        for (int frame = 0; frame < FramesPerTurn; frame++) rival.DrawFrame(frame);
      });
}

// A popup whose 40 letters were never shown before, in frames. A phone may be four times slower.
double MeasureNewLetters() {
  Display display(Display::Kind::Offscreen, "", Labels::Screen);
  std::optional<FontLibrary> fonts;
  DrawList list;
  const auto show = [&](std::string_view text) {
    TextMesh mesh;
    mesh.Build(text, {}, {});
    list.Begin(Labels::Screen);
    mesh.Draw(list);
    display.Present(list);
  };
  const auto forgetLetters = [&] {
    // emplace destroys the old library before it makes the new one, so nothing that the old one
    // held is left.
    fonts.emplace(Resources::BuiltIn());
    show("...");
  };
  forgetLetters();
  // 33 small letters and 7 capitals make the 40, none of them twice.
  return MedianFrames([&] { show("абвгдеёжзийклмнопрстуфхцчшщъыьэюя АБВГДЕЖ"); }, forgetLetters);
}

const FigureRegistration LabelsFigure({"engine", "labels", 2, MeasureLabels});
const FigureRegistration NewLettersFigure({"engine", "new-letters", 0.25, MeasureNewLetters});

}  // namespace
}  // namespace Bench
