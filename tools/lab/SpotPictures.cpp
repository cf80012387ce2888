/*
 * Films the fake ad's spots on a headless platform and returns one picture holding eight captures
 * of each. A spot gets a fresh screen, the game runs frame by frame until the clip reaches each
 * set moment, and what it shows then is pasted into the next cell.
 */
#include "tools/lab/SpotPictures.h"

#include <stdexcept>

#include "engine/Clips/ClipPlayer.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Boot/Game.h"
#include "game/UI/Popup/Prompts/PopupFakeAd.h"
#include "tools/lab/Paste.h"

namespace Tools::Lab {

using namespace Engine;

Picture DrawSpotsFilm(PixelSize size, std::string_view only) {
  constexpr int Frames = 8;
  HeadlessPlatform platform(size);
  Application application(platform, {.SortingLayers = Tovra::Game::EngineSettings().SortingLayers});
  std::vector<std::string> spots =
      FindOn<Tovra::PopupFakeAd>(Layouts::Current().Template("Screens/PopupFakeAd"))->Spots;
  // Names are matched by their end, so an empty one keeps all spots.
  std::erase_if(spots, [only](const std::string& spot) { return !spot.ends_with(only); });
  if (spots.empty()) throw std::invalid_argument("there is no spot " + std::string(only));

  const int cells = static_cast<int>(spots.size()) * Frames;
  // One spot makes 8 cells in 4 columns and 2 rows; three make 24 in 8 columns, one row to a spot.
  const int columns = cells > Frames ? Frames : Frames / 2;
  Picture film({columns * size.Width, cells / columns * size.Height});
  for (int cell = 0; const std::string& spot : spots) {
    SceneObject& screen = Layouts::Instantiate("Lab/SpotStage", World::Current().Root());
    ClipPlayer& player = *FindOn<ClipPlayer>(Layouts::Instantiate(spot, *FindNamed(screen, "Stage")));
    player.Play();
    for (int frame = 0; frame < Frames; frame++) {
      // Counting from 1 puts the first picture an eighth into the clip and the eighth at its full
      // length.
      const float time = player.Length() * static_cast<float>(frame + 1) / Frames;
      while (player.IsPlaying() && player.Time() < time) application.RunFrame();
      Paste(application.Capture(), film, cell % columns * size.Width, cell / columns * size.Height);
      cell++;
    }
    screen.Destroy();
  }
  return film;
}

}  // namespace Tools::Lab
