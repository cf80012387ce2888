/*
 * Films four hits on a pinata, each at a set closing of the ring, as a sheet of stills. A game
 * joins a team and opens the popup, and a scripted finger taps when the ring reaches the next
 * value. After each tap the game runs from moment to moment and is captured at each of them. All
 * takes share one game, so every hit builds on the damage of those before.
 */
#include "tools/lab/PinataPictures.h"

#include <iterator>

#include "bench/samples/PlayedGame.h"
#include "engine/Application/Application.h"
#include "engine/Input/ScriptedFinger.h"
#include "engine/Scene/SceneObject.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/SideGigs/HitCircle.h"
#include "game/UI/Popup/SideGigs/PinataStage.h"
#include "game/UI/Popup/SideGigs/PopupPinataSideGig.h"
#include "tools/lab/Bash.h"
#include "tools/lab/Paste.h"

namespace Tools::Lab {
namespace {

using namespace Engine;
using namespace Tovra;

// How far the ring has closed at each tap. The first pinata bursts with the fourth hit.
constexpr float Taps[] = {0.45f, 0.63f, 0.685f, 0.685f};
// Since the tap.
constexpr double Moments[] = {0.017, 0.05, 0.084, 0.117, 0.167, 0.234, 0.317, 0.45, 0.6, 0.8, 1.05, 1.3};
constexpr int Columns = 4;
// Twelve moments in four columns give three rows for each tap. Their number must stay a multiple
// of Columns, or the last row would overlap the next take.
constexpr int Rows = std::size(Moments) / Columns;

}  // namespace

Picture DrawPinataFilm(PixelSize size) {
  const auto [width, height] = size;
  ::Bench::PlayedGame played(size);
  const std::string id = JoinBash(played);
  const IPinataSideGigController& gig = *PinataSideGigTypeHandler::Instance()->FindController(id);
  Screens::Show("PopupPinataSideGig", {.Key = id});
  played.game.RunFor(2);
  const SceneObject& pinata = PopupPinataSideGig::Instance()->Stage().Circle().Object();
  ScriptedFinger finger(played.platform, Application::Current());
  // This tap is not filmed; the takes begin with the taps in the loop.
  finger.Tap(pinata);
  Picture film({Columns * width, static_cast<int>(std::size(Taps)) * Rows * height});
  for (int take = 0; take < static_cast<int>(std::size(Taps)); take++) {
    played.RunUntil([&] { return gig.IsWhackSwingActive() && gig.WhackProgress() >= Taps[take]; });
    finger.Tap(pinata);
    // Both frames of the tap.
    double now = 2.0 / FramesPerSecond;
    for (int moment = 0; moment < static_cast<int>(std::size(Moments)); moment++) {
      // A moment that the tap's own frames have already passed is captured as it stands, and now
      // keeps its value.
      if (Moments[moment] > now) {
        played.game.RunFor(Moments[moment] - now);
        now = Moments[moment];
      }
      // Moment 5 of take 1 lands in column 1 of row 1 * 3 + 1 = 4.
      Paste(played.game.Capture(), film, moment % Columns * width, (take * Rows + moment / Columns) * height);
    }
  }
  return film;
}

}  // namespace Tools::Lab
