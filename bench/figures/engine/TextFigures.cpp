#include <optional>
#include <vector>

#include "bench/figures/Figure.h"
#include "bench/rivals/GlyphAtlasLabels.h"
#include "bench/rivals/GraphicsContext.h"
#include "engine/Platform/Display.h"
#include "engine/Storage/Resources.h"
#include "engine/Text/FontLibrary.h"
#include "engine/Text/TextMesh.h"

namespace Bench {
namespace {

using namespace Engine;

// Enough that changing the graphics context between the two sides weighs nothing.
constexpr int FramesPerTurn = 20;

double MeasureLabels() {
  const Resources resources = Resources::BuiltIn();
  Display display(Display::Kind::Offscreen, "", Labels::Screen);
  const FontLibrary fonts(resources);
  const GraphicsContext context;
  GlyphAtlasLabels rival(resources.Read("fonts/Quicksand-Bold.ttf"));

  const TextStyle style{.Size = Labels::Size};
  std::vector<TextMesh> meshes(Labels::Count);
  DrawList list;
  const auto drawFrame = [&](int frame) {
    list.Begin(Labels::Screen, {640, 360});
    for (int label = 0; label < Labels::Count; label++) {
      Labels::Buffer buffer;
      meshes[label].Build(Labels::TextOf(label, frame, buffer), style, Rect::Around({}, {105, 30}));
      list.SetPlacement({.Origin = Labels::PlaceOf(label)});
      meshes[label].Draw(list);
    }
    display.Present(list);
    GraphicsContext::FinishFrame();
  };
  return MedianRatio(
      [&] {
        context.MakeCurrent();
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
    fonts.emplace(Resources::BuiltIn());
    show("...");
  };
  forgetLetters();
  return MedianFrames([&] { show("абвгдеёжзийклмнопрстуфхцчшщъыьэюя АБВГДЕЖ"); }, forgetLetters);
}

const FigureRegistration LabelsFigure({"engine", "labels", 2, MeasureLabels});
const FigureRegistration NewLettersFigure({"engine", "new-letters", 0.25, MeasureNewLetters});

}  // namespace
}  // namespace Bench
