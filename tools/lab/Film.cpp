/*
 * Draws the picture that the subject word asks for and writes it as a PNG file. Floor and travel
 * have arguments of their own and take over before anything else is read; otherwise the line is
 * read to its end before any drawing starts. Each subject has a default size that --size replaces.
 */
#include <stdexcept>

#include "engine/Core/Arguments.h"
#include "engine/Graphics/Picture.h"
#include "engine/Storage/Files.h"
#include "tools/lab/FigureSheets.h"
#include "tools/lab/FloorPictures.h"
#include "tools/lab/HudPictures.h"
#include "tools/lab/MapPictures.h"
#include "tools/lab/PinataPictures.h"
#include "tools/lab/RevealPictures.h"
#include "tools/lab/SpotPictures.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {

void Film(Engine::Arguments& arguments) {
  if (arguments.TakeFlag("floor")) return FilmFloor(arguments);
  if (arguments.TakeFlag("travel")) return FilmTravel(arguments);
  const auto size = arguments.TakeSize("--size");
  const std::string only = arguments.TakeText("--only").value_or("");
  const std::string subject = arguments.TakeWord("subject");
  const std::string file = arguments.TakeWord("picture file");
  arguments.ExpectEnd();
  if (subject == "reveal" || subject == "crate") {
    const auto film = DrawRevealFilm(size.value_or(Engine::PixelSize{480, 270}), subject == "crate");
    return Engine::Files::Write(file, film.ToPng());
  }
  if (subject == "pinata")
    return Engine::Files::Write(file, DrawPinataFilm(size.value_or(Engine::PixelSize{640, 360})).ToPng());
  if (subject == "spots")
    return Engine::Files::Write(file,
                                DrawSpotsFilm(size.value_or(Engine::PixelSize{432, 255}), only).ToPng());
  if (subject != "figures" && subject != "reward")
    throw std::invalid_argument("there is no subject " + subject);

  // Figures and reward draw on a platform built here, whose size must be settled before they
  // start; the subjects above are given a size instead.
  Engine::HeadlessPlatform platform(
      size.value_or(subject == "figures" ? FigureSheetSize : Engine::PixelSize{960, 540}));
  Engine::Files::Write(file, (subject == "figures" ? DrawFigureFilm : DrawRewardFilm)(platform).ToPng());
}

}  // namespace Tools::Lab
