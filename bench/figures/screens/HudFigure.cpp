/*
 * Times frames of the HUD in which the cash changes, against a rival that draws the same number of
 * labels. Both sides draw 20 frames per turn. Counters check that the HUD rebuilt the text of the
 * cash and nothing else, so the figure cannot quietly turn into a measurement of idle frames or of
 * a full layout.
 */
#include <stdexcept>

#include "bench/figures/Figure.h"
#include "bench/rivals/GlyphAtlasLabels.h"
#include "bench/rivals/GraphicsContext.h"
#include "bench/samples/HudStage.h"
#include "engine/Core/Counters.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "engine/Storage/Resources.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"

namespace Bench {
namespace {

using namespace Engine;

constexpr int FramesPerTurn = 20;

// The whole HUD, with its plates and icons, against a rival that draws as many labels and nothing else.
double MeasureHud() {
  HeadlessPlatform platform(Labels::Screen);
  Display display(Display::Kind::Offscreen, "", Labels::Screen);
  HudStage stage(platform);
  const GraphicsContext context;
  GlyphAtlasLabels rival(Resources::BuiltIn().Read("fonts/Quicksand-Bold.ttf"));
  // Counted after the stage has been built, since the search goes through the current world.
  const auto labels = static_cast<int>(FindAllBelow<Label>(World::Current().Root()).size());

  return MedianRatio(
      [&] {
        // The two sides alternate, so this one claims its context again before it draws.
        context.MakeCurrent();
        // Cleared at the start of each turn, because the check below expects the work of exactly
        // one turn.
        Counters::Work = {};
        for (int frame = 0; frame < FramesPerTurn; frame++) {
          // Steps of 1.1 million, 123.4 then 124.5 then 125.6, give each frame an amount different
          // from the last.
          stage.State->CurrentCountryState()->SetCash(123.4e6 + frame * 1.1e6);
          stage.Rules.RunFrames();
          display.Present(Application::Current().Drawing());
          GraphicsContext::FinishFrame();
        }
        if (Counters::Work.TextMeshes != FramesPerTurn || Counters::Work.Layouts != 0) {
          throw std::logic_error("Something else than the cash was laid out, or the cash was not");
        }
      },
      [&] {
        for (int frame = 0; frame < FramesPerTurn; frame++) rival.DrawFrame(frame, labels);
      });
}

const FigureRegistration HudFigure({"screens", "hud", 2, MeasureHud});

}  // namespace
}  // namespace Bench
