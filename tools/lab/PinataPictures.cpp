#include "tools/lab/PinataPictures.h"

#include "bench/samples/PlayedGame.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/SideGigs/PinataStage.h"
#include "game/UI/Popup/SideGigs/PopupPinataSideGig.h"
#include "tools/lab/Paste.h"

namespace Tools::Lab {

using namespace Engine;
using namespace Tovra;

Picture DrawPinataFilm(PixelSize size) {
  // Since the tap.
  constexpr double Moments[] = {0, 0.034, 0.067, 0.1, 0.15, 0.2, 0.3, 0.45, 0.6, 0.8, 1.1, 1.4};
  constexpr int Columns = 4;
  const auto [width, height] = size;
  const int rows = std::size(Moments) / Columns;
  ::Bench::PlayedGame played(size);
  Picture film({Columns * width, 4 * rows * height});
  Screens::Show("PopupPinataSideGig");
  PinataStage& stage = PopupPinataSideGig::Instance()->Stage();
  for (int take = 0; take < 4; take++) {
    stage.Show("Pinata-Hen", false);
    stage.SetBat(true, take == 3);
    played.game.RunFor(2);
    stage.Strike({.Weight = static_cast<WhackWeight>(take), .IsGolden = take == 3, .Candy = 20, .IsBroken = true, .Jar = {700, 300}, .News = "Clucky burst!", .BurstCandy = 40});
    double now = 0;
    for (int frame = 0; frame < static_cast<int>(std::size(Moments)); frame++) {
      if (Moments[frame] > now) played.game.RunFor(Moments[frame] - now);
      now = Moments[frame];
      Paste(played.game.Capture(), film, frame % Columns * width, (take * rows + frame / Columns) * height);
    }
  }
  return film;
}

}  // namespace Tools::Lab
