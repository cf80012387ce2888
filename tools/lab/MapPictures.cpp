/*
 * Builds up countries in a game that runs for the lab alone, opens the map popup over them and
 * writes what the screen shows as a PNG. ShootMap fills a sheet with a row for each country and a
 * column for each screen width, and gathers layout faults on the way. The sheet is written before
 * the faults are thrown, so that a failed run still leaves a picture to look at. FilmTravel
 * prepares its towns in the same way, but takes a strip of frames while the map goes to another
 * country. Both create the PlayedGame first, because the towns and countries are reached through
 * the game's singletons.
 */
#include "tools/lab/MapPictures.h"

#include <cstdio>
#include <set>
#include <stdexcept>

#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Core/Arguments.h"
#include "engine/Drawing/View.h"
#include "engine/Graphics/Picture.h"
#include "engine/Storage/Files.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Map/MapLocationWidget.h"
#include "game/UI/Popup/Map/SingleCountryMapPopup.h"
#include "tools/lab/FilmStrip.h"

namespace Tools::Lab {
namespace {

using namespace Engine;
using namespace Tovra;

// 4:3, 16:9 and 20:9, at half their size.
constexpr int MapHeight = 540;
// ShootMap adds up three widths for its sheet and starts the game at the middle one, so another
// width needs a change there too.
constexpr int MapWidths[] = {720, 960, 1200};

// The first towns work, the next one is for sale, and the cash covers part of its price.
void OpenTowns(const CountrySetting& country, int count, double shareOfPrice) {
  for (int index = 0; index < std::ssize(country.Locations); index++) {
    const std::string& id = country.Locations[index];
    if (index >= count) {
      // A town past the count gets a state but no rooms.
      GameStateManager::State()->FindOrCreateLocationState(id);
      continue;
    }
    // Earlier towns are larger: with a count of 3 they have 3, 2 and 1 rooms at levels 120, 80 and
    // 40, and 37,035, 24,690 and 12,345 in uncollected cash.
    const int size = count - index;
    ::Bench::BuildBusiness({.LocationId = id, .Rooms = size, .Level = 40 * size}).UncollectedCash =
        12'345.0 * size;
  }
  // Asked only after the loop, since building decides which town is the first locked one. Where
  // none is left, the cash is 0.
  const auto next = CountryManager::Instance()->FindFirstLockedLocationInCountry(country.Id);
  GameStateManager::State()
      ->FindOrCreateCountryState(country.Id)
      ->SetCash(next ? next->UnlockCost() * shareOfPrice : 0);
}

// Compares each pair of parts once, as the inner loop starts behind the outer one. The set keeps a
// fault that shows at several widths from being reported more than once.
void FindOverlaps(std::set<std::string>& faults) {
  std::vector<SceneObject*> parts;
  SceneObject& popup = SingleCountryMapPopup::Instance()->Object();
  for (const Ref<MapLocationWidget>& marker : FindAllBelow<MapLocationWidget>(popup))
    parts.push_back(&marker->Object());
  for (const char* name : {"Country", "Income", "Collect", "Boost", "Close", "Countries", "Next country",
                           "Golden chicken", "Event island"}) {
    // A name that no active object bears adds nothing, so a button that this country's map doesn't
    // show is no fault.
    AnyBelow(popup, Among::Active, [&](SceneObject& object) {
      if (object.Name() == name) parts.push_back(&object);
      return object.Name() == name;
    });
  }
  for (auto part = parts.begin(); part != parts.end(); ++part) {
    const Rect area = (*part)->transform().WorldBounds();
    // The intersection equals the part's own area only if the part lies wholly within the view.
    if (View::Area().Intersection(area) != area) faults.insert((*part)->Name() + " leaves the screen");
    for (auto other = part + 1; other != parts.end(); ++other) {
      if (!area.Intersection((*other)->transform().WorldBounds()).IsEmpty())
        faults.insert((*part)->Name() + " lies on " + (*other)->Name());
    }
  }
}

std::vector<Ptr<CountrySetting>> Countries(const std::optional<std::string>& only) {
  return CountryManager::Instance()->FindCountrySettings([&](const CountrySetting& country) {
    return country.Id != CountryManager::TUTORIAL_COUNTRY_ID && (!only || country.Id == *only);
  });
}

}  // namespace

void ShootMap(Arguments& arguments) {
  const std::optional<std::string> only = arguments.TakeText("--country");
  const int towns = static_cast<int>(arguments.TakeNumber("--towns").value_or(3));
  const double share = arguments.TakeNumber("--cash").value_or(0.6);
  const Edges insets = arguments.TakeEdges("--safe-area").value_or(Edges{});
  const std::string file = arguments.TakeWord("picture file");
  arguments.ExpectEnd();

  ::Bench::PlayedGame played({MapWidths[1], MapHeight});
  played.platform.SetSafeAreaInsets(insets);
  const auto countries = Countries(only);
  if (countries.empty()) throw std::invalid_argument("there is no country " + *only);
  Picture sheet({MapWidths[0] + MapWidths[1] + MapWidths[2], MapHeight * static_cast<int>(countries.size())});
  std::set<std::string> faults;
  for (int top = 0; const auto& country : countries) {
    OpenTowns(*country, towns, share);
    played.TravelTo(country->Locations.front());
    Screens::Show("SingleCountryMapPopup");
    played.game.RunFor(2);
    // The popup has to show the country just travelled to, or the row would picture another one.
    if (SingleCountryMapPopup::Instance()->CurrentCountryId() != country->Id)
      faults.insert("there is no map of " + country->Name.English);
    for (int left = 0; const int width : MapWidths) {
      played.platform.SetScreenSize({width, MapHeight});
      // The new screen size gets a moment to take effect before bounds are measured and the
      // picture is taken.
      played.game.RunFor(0.1);
      FindOverlaps(faults);
      // The exchange hands over the old left edge and moves it on, so the columns start at 0, 720
      // and 1680.
      Paste(played.game.Capture(), sheet, std::exchange(left, left + width), top);
    }
    // Closed before the next country, so that its map is opened anew instead of being left over
    // from this one.
    Screens::HideAll();
    played.game.RunFor(0.5);
    top += MapHeight;
  }
  Files::Write(file, sheet.ToPng());
  for (const std::string& fault : faults) std::printf("%s\n", fault.c_str());
  if (!faults.empty()) throw std::runtime_error("some maps are not as they should be");
}

void FilmTravel(Arguments& arguments) {
  const PixelSize size = arguments.TakeSize("--size").value_or(PixelSize{960, 540});
  const std::string to = arguments.TakeText("--country").value_or("2");
  const std::string file = arguments.TakeWord("picture file");
  arguments.ExpectEnd();

  ::Bench::PlayedGame played(size);
  for (const auto& country : Countries({})) {
    // One town is open in both countries, and the cash is twice the price of the next, so that it
    // can be bought.
    if (country->Id == "1" || country->Id == to) OpenTowns(*country, 1, 2);
  }
  played.TravelTo("1");
  played.game.RunFor(1.5);
  Screens::Show("SingleCountryMapPopup");
  played.game.RunFor(0.5);
  // The map is already open at country 1 here, so this call starts the move that is filmed.
  SingleCountryMapPopup::Instance()->Open({.Key = to, .Source = "unlocked"});
  played.game.RunFrame();
  Files::Write(file, DrawFilmStrip(size, [&] {
                       Picture picture = played.game.Capture();
                       // The game moves on after the capture, so the first picture shows the frame
                       // right after the call to Open, and the others follow 0.32 seconds apart.
                       played.game.RunFor(0.32);
                       return picture;
                     }).ToPng());
}

}  // namespace Tools::Lab
