/*
 * Runs one second of the furnished floor at two frame rates and compares the cost. One side keeps
 * the camera still at the untouched rate, the other sweeps it at the full rate. Both lambdas share
 * one game, one offscreen display and one camera, so each run sets its own frame length first.
 */
#include <cmath>

#include "bench/figures/Figure.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Platform/Display.h"
#include "engine/Platform/WindowPlatform.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Input/TouchController.h"

namespace Bench {
namespace {

using namespace Engine;

// What a second of the late floor costs once the player has left it alone, over what it costs while he looks
// around.
double UntouchedToPlay() {
  constexpr PixelSize Screen{1280, 720};
  Display display(Display::Kind::Offscreen, "", Screen);
  PlayedGame played(Screen);
  FurnishLateFloor(played);
  played.LookAt(AmongTheTables);
  played.game.RunFor(1);
  Tovra::DraggableCamera& camera = *Tovra::TouchController::Instance()->draggableCamera;
  const auto runSecondAt = [&](int framesPerSecond, float widthOfLook) {
    // Frame length times frame count gives one second of game time at either rate.
    played.platform.SetFrameLength(1.0 / framesPerSecond);
    for (int frame = 0; frame < framesPerSecond; frame++) {
      // The share falls from 1 to 0 and climbs back: of 60 frames, frame 0 gives 1, frame 15 gives
      // 0.5, frame 30 gives 0. With a width of 0 the camera stays put.
      const float share =
          std::abs(2.0f * static_cast<float>(frame) / static_cast<float>(framesPerSecond) - 1);
      camera.transform().SetPosition({AmongTheTables + widthOfLook * share, 0});
      played.game.RunFrame();
      display.Present(Application::Current().Drawing());
    }
  };
  return MedianRatio([&] { runSecondAt(WindowPlatform::FramesPerSecondUntouched, 0); },
                     [&] { runSecondAt(FramesPerSecond, 600); }, 101);
}

const FigureRegistration RegisteredUntouchedToPlay({"frames", "untouched-to-play", 0.5, UntouchedToPlay});

}  // namespace
}  // namespace Bench
