/*
 * Builds a furnished game from command-line options and writes pictures of its floor as a PNG.
 * ShootFloor takes one picture, or hands over to ShootFloors for a sheet of several locations;
 * FilmFloor captures a strip over time. Each of them takes its other options first and calls
 * TakeFile last, because that also expects no argument to be left.
 */
#include "tools/lab/FloorPictures.h"

#include "bench/samples/PlayedGame.h"
#include "engine/Graphics/Picture.h"
#include "engine/Storage/Files.h"
#include "game/Util/Strings.h"
#include "tools/lab/FilmStrip.h"

namespace Tools::Lab {
namespace {

using namespace Engine;

// A missing option gives the fallback. A given number is clamped to 0 to 10000 and loses its
// fraction, so -5 gives 0 and 2.7 gives 2.
int TakeCount(Arguments& arguments, std::string_view name, int otherwise) {
  return static_cast<int>(std::clamp(arguments.TakeNumber(name).value_or(otherwise), 0.0, 10'000.0));
}

// The game on the floor that the options describe, at work for some time already.
struct Stage {
  Stage(Arguments& arguments, PixelSize usualSize, float usualCamera)
      : played(arguments.TakeSize("--size").value_or(usualSize)) {
    played.platform.SetSafeAreaInsets(arguments.TakeEdges("--safe-area").value_or(Edges{}));
    const auto camera = static_cast<float>(arguments.TakeNumber("--camera").value_or(usualCamera));
    // So that the shelves fill.
    const Bench::Furnishing furnishing = TakeFurnishing(arguments, "dispensary");
    // The furnishing options have been taken by now, so they are used up even where --late or
    // --new builds a floor without them.
    if (arguments.TakeFlag("--late")) {
      Bench::FurnishLateFloor(played);
    } else if (!arguments.TakeFlag("--new")) {
      Bench::Furnish(played, furnishing);
    }
    played.LookAt(camera);
    played.game.RunFor(arguments.TakeNumber("--after").value_or(40));
  }

  Bench::PlayedGame played;
};

std::string TakeFile(Arguments& arguments) {
  std::string file = arguments.TakeWord("picture file");
  arguments.ExpectEnd();
  return file;
}

// Each location alike, in rows of three.
void ShootFloors(Arguments& arguments, std::string_view ids) {
  constexpr int Columns = 3;
  const std::vector<std::string_view> locations = Tovra::Strings::Split(ids, ',');
  const auto camera = static_cast<float>(arguments.TakeNumber("--camera").value_or(1500));
  const double seconds = arguments.TakeNumber("--after").value_or(10);
  const auto [width, height] = arguments.TakeSize("--size").value_or(PixelSize{960, 540});
  // Its LocationId is overwritten for each location below; the other options hold for all of them.
  Bench::Furnishing furnishing = TakeFurnishing(arguments);
  const std::string file = TakeFile(arguments);

  Bench::PlayedGame played({width, height});
  // Rounds up, so 4 locations need (4 + 2) / 3 = 2 rows.
  const int rows = (static_cast<int>(locations.size()) + Columns - 1) / Columns;
  Picture sheet({Columns * width, rows * height});
  for (int index = 0; const std::string_view id : locations) {
    furnishing.LocationId = id;
    Bench::Furnish(played, furnishing);
    played.LookAt(camera);
    played.game.RunFor(seconds);
    // With index 4 the picture lands in column 1 of row 1.
    Paste(played.game.Capture(), sheet, index % Columns * width, index / Columns * height);
    index++;
  }
  Files::Write(file, sheet.ToPng());
}

}  // namespace

Bench::Furnishing TakeFurnishing(Arguments& arguments, std::string usualBottleneck) {
  Bench::Furnishing furnishing;
  furnishing.LocationId = arguments.TakeText("--location").value_or(furnishing.LocationId);
  furnishing.Rooms = TakeCount(arguments, "--rooms", furnishing.Rooms);
  furnishing.Level = TakeCount(arguments, "--level", furnishing.Level);
  furnishing.EmptyTables = TakeCount(arguments, "--empty", 0);
  furnishing.HasBoosts = arguments.TakeFlag("--boosts");
  const std::string room = arguments.TakeText("--bottleneck").value_or(usualBottleneck);
  // The position in this list is cast to ManagerRoles further down, so the order must follow the
  // values of that enum; "dispensary" becomes 2.
  constexpr std::array<std::string_view, 3> Rooms{"grow", "processing", "dispensary"};
  const auto found = std::ranges::find(Rooms, room);
  if (found == Rooms.end()) throw std::invalid_argument("the rooms are grow, processing and dispensary");
  furnishing.Bottleneck = static_cast<Tovra::ManagerRoles>(found - Rooms.begin());
  return furnishing;
}

void ShootFloor(Arguments& arguments) {
  if (const auto ids = arguments.TakeText("--side-by-side")) return ShootFloors(arguments, *ids);
  Stage stage(arguments, HeadlessPlatform::DefaultSize, 0);
  Files::Write(TakeFile(arguments), stage.played.game.Capture().ToPng());
}

void FilmFloor(Arguments& arguments) {
  const double seconds = arguments.TakeNumber("--seconds").value_or(6);
  Stage stage(arguments, {1280, 720}, 1500);
  const std::string file = TakeFile(arguments);
  const Picture strip = DrawFilmStrip(stage.played.platform.ScreenSize(), [&] {
    // Captures before it runs on, so the first picture shows the start. 12 pictures have 11 gaps
    // between them: 6 seconds make steps of about 0.545, and the last picture shows the end.
    Picture picture = stage.played.game.Capture();
    stage.played.game.RunFor(seconds / (FramesOfFilmStrip - 1));
    return picture;
  });
  Files::Write(file, strip.ToPng());
}

}  // namespace Tools::Lab
