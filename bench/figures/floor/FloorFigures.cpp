#include "bench/figures/Figure.h"
#include "bench/rivals/GeometryRival.h"
#include "bench/rivals/GraphicsContext.h"
#include "bench/samples/Allocations.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/LineMeter.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Application/Application.h"
#include "engine/Drawing/Camera.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Platform/Display.h"
#include "engine/Scene/World.h"

namespace Bench {
namespace {

using namespace Engine;

constexpr PixelSize Screen{1280, 720};

const DrawList& Drawing() { return Application::Current().Drawing(); }

// The game's rules are the frame steps of its components. What they move still has to be posed, placed,
// ordered and drawn, and that is left when their time is taken off.
double secondsInSteps = 0;

double Now() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

struct StepsBegin : Component {
  static constexpr int StepOrder = std::numeric_limits<int>::min();
  void Step() override { secondsInSteps -= Now(); }
};

struct StepsEnd : Component {
  static constexpr int StepOrder = std::numeric_limits<int>::max();
  void Step() override { secondsInSteps += Now(); }
};

// The first frames after a change of the graphics context pay for that, and are left out on both sides.
double SecondsOfTurn(const std::function<void()>& frame) {
  const auto run = [&](int frames) {
    for (int count = 0; count < frames; count++) {
      frame();
      GraphicsContext::FinishFrame();
    }
  };
  run(3);
  secondsInSteps = 0;
  return SecondsOf([&] { run(30); });
}

double AgainstReplay(bool withRules) {
  Display display(Display::Kind::Offscreen, "", Screen);
  PlayedGame played(Screen);
  FurnishLateFloor(played);
  played.LookAt(AmongTheTables);
  played.game.RunFor(1);
  World::Current().Root().AddChild("First").Add<StepsBegin>();
  World::Current().Root().AddChild("Last").Add<StepsEnd>();

  const GraphicsContext ourContext;
  GeometryRival rival(Screen, {1, 1}, {});
  const GraphicsContext rivalsContext;
  std::vector<double> ratios;
  for (int turn = 0; turn < Rounds(101); turn++) {
    ourContext.MakeCurrent();
    double ours = SecondsOfTurn([&] {
      played.game.RunFrame();
      display.Present(Drawing());
    });
    if (!withRules) ours -= secondsInSteps;
    rivalsContext.MakeCurrent();
    rival.Record(Drawing());
    ratios.push_back(ours / SecondsOfTurn([&] { rival.Replay(); }));
  }
  std::ranges::sort(ratios);
  return ratios[ratios.size() / 2];
}

// What eight times 50 seconds of the late floor cost, with the camera sweeping from end to end.
struct Sweep {
  Sweep() {
    const int frames = Rounds(8) * 50 * FramesPerSecond;
    PlayedGame played(Screen);
    FurnishLateFloor(played);
    // Once to and fro first, so that every label and pool has been in use.
    Run(played, 50 * FramesPerSecond);
    FrameSeconds.clear();
    AllocatingFrames = 0;
    LineMeter meter;
    Run(played, frames, &meter);
    Share = meter.Cash / meter.Promised;
    std::ranges::sort(FrameSeconds);
  }

  static const Sweep& Once() {
    static const Sweep sweep;
    return sweep;
  }

  // In frames at 60 a second.
  double Percentile(double share) const {
    return FrameSeconds[static_cast<std::size_t>(share * (FrameSeconds.size() - 1))] * FramesPerSecond;
  }

  void Run(PlayedGame& played, int frames, LineMeter* meter = nullptr) {
    for (int frame = 0; frame < frames; frame++) {
      Camera::Main()->transform().SetPosition({std::abs((frame % 3000 - 1500) * 10.0f) - 600, 0});
      FrameSeconds.push_back(
          SecondsOf([&] { AllocatingFrames += AllocationsDuring([&] { played.game.RunFrame(); }) > 0; }));
      if (meter) meter->Step();
      DrawCalls = std::max<double>(DrawCalls, Drawing().Batches().size());
      TextureChanges = std::max<double>(TextureChanges, TextureChangesOfFrame());
      Screens = std::max(Screens, ScreensOfQuads());
    }
  }

  static int TextureChangesOfFrame() {
    const std::span<const Batch> batches = Drawing().Batches();
    int changes = 0;
    for (std::size_t index = 1; index < batches.size(); index++) {
      changes += batches[index].material.texture != batches[index - 1].material.texture;
    }
    return changes;
  }

  static double ScreensOfQuads() {
    double area = 0;
    for (const Quad& quad : Drawing().Quads()) {
      Rect bounds{quad[0].Position, quad[0].Position};
      for (const Vertex& vertex : quad) bounds = bounds.Union({vertex.Position, vertex.Position});
      bounds = bounds.Intersection(Drawing().View());
      if (!bounds.IsEmpty()) area += bounds.Width() * bounds.Height();
    }
    return area / (Drawing().View().Width() * Drawing().View().Height());
  }

  std::vector<double> FrameSeconds;
  double AllocatingFrames = 0;
  double DrawCalls = 0;
  double TextureChanges = 0;
  double Screens = 0;
  double Share = 0;
};

const FigureRegistration Registrations[] = {
    FigureRegistration({"floor", "frame-without-rules", 2, [] { return AgainstReplay(false); }}),
    FigureRegistration({"floor", "frame-with-rules", 3, [] { return AgainstReplay(true); }}),
    // A twentieth of a frame is twenty times faster than real time.
    FigureRegistration(
        {"floor", "sweep-median-percent", 5, [] { return 100 * Sweep::Once().Percentile(0.5); }}),
    FigureRegistration(
        {"floor", "sweep-99th-percent", 25, [] { return 100 * Sweep::Once().Percentile(0.99); }}),
    FigureRegistration(
        {"floor", "sweep-worst-percent", 100, [] { return 100 * Sweep::Once().Percentile(1); }}),
    // Those in which the game is saved or asks for the time.
    FigureRegistration(
        {"floor", "sweep-allocating-percent", 1,
         [] { return 100 * Sweep::Once().AllocatingFrames / Sweep::Once().FrameSeconds.size(); }}),
    FigureRegistration({"floor", "sweep-draw-calls", 30, [] { return Sweep::Once().DrawCalls; }}),
    FigureRegistration({"floor", "sweep-texture-changes", 20, [] { return Sweep::Once().TextureChanges; }}),
    FigureRegistration({"floor", "sweep-screens-of-quads", 4, [] { return Sweep::Once().Screens; }}),
    FigureRegistration(
        {"floor", "sweep-percent-off-rate", 3, [] { return 100 * std::abs(Sweep::Once().Share - 1); }}),
};

}  // namespace
}  // namespace Bench
