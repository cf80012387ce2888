/*
 * Tries layouts that a server could send against the rules for places, and makes sure that the
 * packages in the built-in catalogue pass. Refusal puts one layout into an in-memory set of
 * resources, runs PlaceCheck::Expect on it and turns an exception into its text, so one table can
 * hold accepted and refused layouts side by side. The second test takes real packages through
 * PackageCheck::Unpack, which shows when a rule has become too strict for what the game itself
 * hands out.
 */
#include <gmock/gmock.h>

#include <string>
#include <utility>
#include <vector>

#include "engine/Storage/Archive.h"
#include "engine/Storage/PackageIndex.h"
#include "engine/Storage/Resources.h"
#include "game/Skins/PackageCheck.h"
#include "game/Skins/PlaceCheck.h"

namespace Tovra {
namespace {

using Engine::PackageIndex;
using Engine::Resources;

// Why a package is refused that holds this beside what others lead to.
std::string Refusal(const std::string& layout) {
  const std::string folder(PackageCheck::OwnLayouts);
  // Own.xml is the layout under test. The other three give it a map, a plain object and an outdoor
  // room to refer to: a skin whose OutdoorSceneArt is Packages/Outdoors is taken, one that names
  // Packages/Frame there is refused.
  const Resources files({{folder + "Own.xml", layout},
                         {folder + "Map.xml", "<MapLandmarksCountryWidget/>"},
                         {folder + "Frame.xml", "<Object/>"},
                         {folder + "Outdoors.xml", R"(<Use file="Rooms/Outdoors"/>)"}});
  try {
    // Reaching the next line means that the layout was accepted. An exception that is no
    // std::runtime_error is not turned into text and fails the test.
    PlaceCheck::Expect(files);
    return "none";
  } catch (const std::runtime_error& error) {
    return error.what();
  }
}

std::string OnMap(const std::string& part) {
  return "<MapLandmarksCountryWidget>" + part + "</MapLandmarksCountryWidget>";
}

std::string InSkin(const std::string& part) { return "<LocationSkin>" + part + "</LocationSkin>"; }

TEST(PlaceCheck, AServersLayoutsAreThoseOfPlacesAndLieOverNothing) {
  // Pairs a layout with the end of the message that refuses it, or with "none" where it must be
  // accepted.
  const std::vector<std::pair<std::string, std::string>> refusals{
      {R"(<Use file="Rooms/Skin" skin="9" OutdoorSceneArt="Packages/Outdoors" wall="#2f7058"/>)", "none"},
      {R"(<LocationSkin EntryFrame="Packages/Frame" Customer="Floor/Figures/Customer"/>)", "none"},
      {InSkin(R"(<field of="BottlerSkin" Claw="Fair-Claw" ClawPos="4 9"/>)"), "none"},
      {R"(<CountrySkin countryId="1" map="Packages/Map"/>)", "none"},
      {R"(<Object><Image sprite="Toast" size="900 500"/><Label text="24/7" fontSize="60"/></Object>)",
       "none"},
      {OnMap(R"(<Use file="Map/Place" bind="LocationVisuals" location="1" at="416 200"/>)"), "none"},
      {OnMap(R"(<Use file="Map/Station"><Use file="Map/Moving" scale="0.8"/></Use>)"), "none"},

      // Above all else, however it is written.
      {R"(<Object><Image layer="Boot"/></Object>)", "layer"},
      {R"(<Object><Image Layer="Boot"/></Object>)", "Layer"},
      {R"(<Object><Image><field of="layer" value="Boot"/></Image></Object>)", "field"},
      {R"(<Object><Image><with><Canvas layer="Boot"/></with></Image></Object>)", "with"},
      {R"(<Object><Label order="30000"/></Object>)", "order"},
      {OnMap(R"(<Use file="Map/Moving" layer="Boot"/>)"), "layer"},
      {OnMap(R"(<Use file="Map/Station"><set of="Slot" layer="Boot"/></Use>)"), "set"},

      // Parts of the game that are none of a place's, or stand where another belongs.
      {R"(<Use file="Floor/LocationIntro"/>)", "Floor/LocationIntro"},
      {R"(<Object><Button click="Hide"/></Object>)", "Button"},
      {OnMap(R"(<Use file="Map/Moving" clip="../Kit/Pulse"/>)"), "../Kit/Pulse"},
      {R"(<CountrySkin map="Screens/PopupServer"/>)", "Screens/PopupServer"},
      {R"(<LocationSkin Customer="Floor/FloatingText"/>)", "Floor/FloatingText"},
      {R"(<LocationSkin OutdoorSceneArt="Packages/Frame"/>)", "Packages/Frame"},
      {InSkin(R"(<field of="Customer"><item value="Floor/FloatingText"/></field>)"), "Floor/FloatingText"},
      {InSkin(R"(<Object active="false"><Use file="Rooms/GrowRoom" bind="Customer"/></Object>)"), "Customer"},
      {InSkin(R"(<Object active="false"><Label text="Pay!"/></Object>)"), "Label"},

      // Larger than any place.
      {R"(<Object><Image size="90000 90000"/></Object>)", "90000 90000"},
      {R"(<Object><Image anchor="-9 -9 9 9"/></Object>)", "-9 -9 9 9"},
      {R"(<Object><Label text="Pay!" fontSize="9000"/></Object>)", "9000"},
      {OnMap(R"(<Use file="Map/Hen" scale="900"/>)"), "900"},

      // More than a device can draw.
      {R"(<Object><Image tiled="true"/></Object>)", "tiled"},
      {R"(<Object><ParticleSystem/></Object>)", "ParticleSystem"},
      {R"(<Object><Use file="Packages/Frame"/></Object>)", "Packages/Frame"},
      {InSkin(R"(<Object><Use file="Rooms/GrowRoom"/></Object>)"), "rooms in sight"},
      {"<Object><Label text=\"" + std::string(20000, 'x') + "\"/></Object>", "too long"},
  };
  // Comparing the end of the message ties the refusal to the offending name or value, so a layout
  // refused for some other reason still fails. The layout is cut to 200 characters in the output
  // because the last row holds a text of 20000.
  for (const auto& [layout, refusal] : refusals)
    EXPECT_THAT(Refusal(layout), testing::EndsWith(refusal)) << layout.substr(0, 200);
}

TEST(PlaceCheck, AllThatTheGamesOwnServerHandsOutIsTaken) {
  const Resources& builtIn = Resources::BuiltIn();
  // A refusal shows as an exception from Unpack, so a new rule has to hold for the whole catalogue
  // before it can be added.
  for (const auto& package : PackageIndex::Read(builtIn.Read("Packages/Catalogue.json")).Packages)
    EXPECT_NO_THROW(PackageCheck::Unpack(package, builtIn.Read("Packages/" + package.FileName())));
}

}  // namespace
}  // namespace Tovra
