/*
 * Holds the layouts of a package against fixed tables of what a place may contain, and throws at
 * the first thing they do not allow. Expect limits the size, then ExpectPart walks down each file
 * from its root. It checks every element against the part above it, and its attributes by name and
 * by value. A new kind of part or attribute therefore has to be entered in the tables before a
 * package can use it.
 */
#include "game/Skins/PlaceCheck.h"

#include <algorithm>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/Core/IgnoringCase.h"
#include "engine/Core/ParseNumber.h"
#include "engine/Core/Words.h"
#include "engine/Storage/XmlFile.h"
#include "game/Skins/PackageCheck.h"

namespace Tovra::PlaceCheck {
namespace {

using Engine::Resources;

// The game's own take 2 KB.
constexpr std::size_t MostBytes = 16 << 10;

// What each part may say and hold. A use is the part that its file names.
struct Part {
  // Each field is a list of words parted by spaces. A part may be named in several rows, and what
  // they allow adds up.
  std::string_view Names;
  std::string_view Attributes;
  std::string_view Parts;
};
// The "layout" row stands for a file as such, and its parts are the possible roots. An Image draws
// on three rows: the attributes shared with Label and message, the children shared with message,
// and attributes of its own.
constexpr Part Allowed[] = {
    {"layout", "",
     "CountrySkin LocationSkin LocationSkinConcentrate MapLandmarksCountryWidget message Rooms/Outdoors "
     "Rooms/Skin TournamentSkin"},

    {"LocationSkin LocationSkinConcentrate Rooms/Skin",
     "BottlingRoomFloorA BottlingRoomFloorB BottlingRoomFloorC ConstructionItemsPrefab Customer "
     "DispensaryWorker EntryFrame EntryRewardCardSprite EventBanner EventEntryDisplayedManager "
     "GrowRoomFloorColor GrowRoomSweeper GrowRoomWallColor GrowRoomWorker HasWindowFill LocationId MusicId "
     "OfferArtBG OutdoorSceneArt OverrideRoomNumberColor OverrideShowBottlerScreens PlaceCard "
     "ProcessingRoomWorker RoomNumberColorOverride TableSprite TableSpriteOverride TokinSpriteLargePack "
     "TokinSpriteSingle TokinSpriteSmallPack TopWallColor UISceneArt",
     "field Object"},
    {"LocationSkinConcentrate",
     "Back ConcentrateGrowRoomSweeper ConcentrateGrowRoomWorker ConcentrateMachineArts Frame Front Green "
     "ProgressBarBar Red yellow",
     ""},
    {"field", "of", "item"},
    // The looks of the machines.
    {"field",
     "Claw ClawPos ConveyorBase ConveyorBasePos ConveyorEnd ConveyorEndPos ConveyorLine ConveyorLinePos "
     "Hopper HopperFront HopperFrontPos HopperPos Left LeftAnimated LeftAnimatedPos LeftPos Middle "
     "MiddleAnimated MiddleAnimatedPos MiddlePos RightBack RightBackAnimated RightBackAnimatedPos "
     "RightBackPos RightFront RightFrontAnimated RightFrontAnimatedPos RightFrontPos ScreenOnL "
     "ScreenOnLPos ScreenOnMid ScreenOnMidPos ScreenOnR ScreenOnRPos SirenLightCone SirenLightConePos "
     "SirenLightGlow SirenLightGlowPos SirenOn SirenOnPos TableConveyorBase TableConveyorLine",
     ""},
    {"item", "value", ""},
    {"Rooms/Skin", "growFloor skin wall workFloor", ""},
    {"Object", "active name", "Rooms/Bottling Rooms/Dispensary Rooms/DividingWall Rooms/GrowRoom"},
    {"Rooms/Bottling Rooms/Dispensary Rooms/DividingWall Rooms/GrowRoom", "bind skin", ""},
    {"Rooms/Outdoors",
     "air clear clouds flyer light lit rain skin snow sun sunAt traffic vehicle1 vehicle2 vehicle3", ""},

    {"CountrySkin", "countryId map", ""},
    {"MapLandmarksCountryWidget", "anchor countryId", "Image Map/Hen Map/Moving Map/Place Map/Station"},
    {"Map/Hen", "balloon bind hen position scale", ""},
    {"Map/Moving", "clip position scale sprite", ""},
    {"Map/Place", "area at bind foot landmark location marker", ""},
    {"Map/Station", "area at bind foot landmark marker", "Image Map/Moving"},

    {"TournamentSkin", "BannerSprite HUDIcon PointIconSprite PointLabelPlural PointLabelSingular", ""},

    {"Image Label message", "active anchor inset name pivot position size", ""},
    {"Image message", "", "Image Label"},
    {"Image", "color keepsAspect sprite takesTouches", ""},
    {"Label", "align color font fontSize shrinks text wraps", ""},
};

// Which part stands where: an attribute leads to it, or it binds itself to that.
struct Reference {
  // Words that lead to the part, matched in any case. They are either names of attributes or
  // values of bind, while Part has to match exactly.
  std::string_view Attributes;
  std::string_view Part;
};
constexpr Reference References[] = {
    {"BottlingRoomArt", "Rooms/Bottling"},
    {"ConcentrateGrowRoomSweeper", "Floor/Figures/ConcentrateSweeper"},
    {"ConcentrateGrowRoomWorker", "Floor/Figures/ConcentrateWorker"},
    {"ConstructionItemsPrefab", "Rooms/Construction"},
    {"Customer", "Floor/Figures/Customer"},
    {"DispensaryRoomArt", "Rooms/Dispensary"},
    {"DispensaryWorker", "Floor/Figures/DispensaryWorker"},
    {"DividingWallPrefab", "Rooms/DividingWall"},
    {"EntryFrame UISceneArt", "message"},
    {"GoldenChickenVisuals", "Map/Hen"},
    {"GrowRoomArt", "Rooms/GrowRoom"},
    {"GrowRoomSweeper", "Floor/Figures/GrowRoomSweeper"},
    {"GrowRoomWorker", "Floor/Figures/GrowRoomWorker"},
    {"LocationVisuals", "Map/Place"},
    {"map", "MapLandmarksCountryWidget"},
    {"OutdoorSceneArt", "Rooms/Outdoors"},
    {"PlaceCard", "Floor/Grow/PlaceCard"},
    {"PowerStationVisuals", "Map/Station"},
    {"ProcessingRoomWorker", "Floor/Figures/ProcessingRoomWorker"},
};

// As far as a map reaches on the longest phones.
constexpr float Longest = 2400;
// Both ends are included, and the range holds for every number in the value.
struct Range {
  std::string_view Attributes;
  float Least = 0;
  float Most = 0;
};
constexpr Range Ranges[] = {
    {"anchor pivot", 0, 1}, {"at foot inset marker position size sunAt", -Longest, Longest},
    {"fontSize", 1, 200},   {"clear rain snow traffic", 0, 100},
    {"scale", 0.1f, 2},
};

// As layouts do, in any case.
bool Has(std::string_view words, std::string_view name) {
  // TakeWord shortens the local view by one word each time, and an empty word marks the end.
  for (auto word = Engine::TakeWord(words); !word.empty(); word = Engine::TakeWord(words)) {
    if (Engine::EqualIgnoringCase(word, name)) return true;
  }
  return false;
}

// The member pointer picks the column to search, Attributes or Parts. A single row has to name the
// part and hold the name: "shrinks" is allowed for a Label, but not for an Image.
bool Allows(std::string_view part, std::string_view Part::*what, std::string_view name) {
  return std::ranges::any_of(Allowed,
                             [&](const Part& row) { return Has(row.Names, part) && Has(row.*what, name); });
}

bool IsWithinRange(std::string_view attribute, std::string_view value) {
  const auto range =
      std::ranges::find_if(Ranges, [&](const Range& row) { return Has(row.Attributes, attribute); });
  // An attribute without a range may have any value here.
  if (range == std::end(Ranges)) return true;
  for (auto word = Engine::TakeWord(value); !word.empty(); word = Engine::TakeWord(value)) {
    // What is no number may be the name of an anchor.
    const float number = Engine::ParseNumber<float>(word).value_or(range->Least);
    // A size of "100 2400" passes and "100 2500" fails. A word that is no number counts as the
    // least value and so passes.
    if (number < range->Least || number > range->Most) return false;
  }
  return true;
}

// The view returned points into the document and must not outlive it.
std::string_view PartOf(pugi::xml_node element) {
  const std::string_view name = element.name();
  // A Use of "Rooms/Bottling" is judged as the part "Rooms/Bottling", not as an element called
  // Use.
  if (name == "Use") return element.attribute("file").value();
  // Elsewhere, an object holds a place's rooms.
  const bool isRoot = element.parent().type() == pugi::node_document;
  return isRoot && name == "Object" ? "message" : name;
}

bool Leads(std::string_view reference, std::string_view part) {
  return std::ranges::any_of(
      References, [&](const Reference& row) { return Has(row.Attributes, reference) && row.Part == part; });
}

Engine::XmlFile Read(const Resources& files, const std::string& name) { return {name, files.Read(name)}; }

// The root of one of the package's own, else what the game has under that name.
std::string PartAt(const Resources& files, std::string_view layout) {
  const std::string file = "layouts/" + std::string(layout) + ".xml";
  // Copied into a string because the file read here is gone at the end of the statement. If the
  // root of "Packages/Coast" is a Use of "Rooms/Outdoors", the answer is "Rooms/Outdoors".
  return std::string(files.Has(file) ? PartOf(Read(files, file).Root()) : layout);
}

bool MaySay(const Resources& files, std::string_view part, std::string_view attribute,
            std::string_view value) {
  // Text is free and may contain a slash, so it has to pass before the tests below.
  if (attribute == "text") return true;
  // Here the value is the reference: "BottlingRoomArt" may be bound only by the part
  // "Rooms/Bottling".
  if (attribute == "bind") return Leads(value, part);
  // ExpectPart demands that an Object has this attribute at all, so together they leave only
  // hidden ones.
  if (attribute == "active" && part == "Object") return value == "false";
  // A slash marks the name of a layout, which the attribute must lead to. "map" may name a file
  // whose root is MapLandmarksCountryWidget, while "sprite" is in no reference and so may have no
  // slash.
  return value.find('/') == value.npos ? IsWithinRange(attribute, value)
                                       : Leads(attribute, PartAt(files, value));
}

// Checks one element and then its children, with this part as the one above them. Any failure
// throws through Fail, which ends the whole walk.
void ExpectPart(const Resources& files, const Engine::XmlFile& layout, pugi::xml_node element,
                std::string_view above) {
  const std::string_view part = PartOf(element);
  const auto expect = [&](bool isAllowed, std::string_view what) {
    // The text comes from the package, so only its first 40 characters go into the message.
    if (!isAllowed) layout.Fail(element, "no place has " + std::string(what.substr(0, 40)));
  };
  expect(Allows(above, &Part::Parts, part), part);
  // Only the floor's copies of its rooms are to be seen.
  expect(part != "Object" || element.attribute("active"), "rooms in sight");
  for (const pugi::xml_attribute attribute : element.attributes()) {
    // The file of a Use has already been judged, as the name of the part.
    if (attribute == element.attribute("file")) continue;
    expect(Allows(part, &Part::Attributes, attribute.name()), attribute.name());
    expect(MaySay(files, part, attribute.name(), attribute.value()), attribute.value());
  }
  for (const pugi::xml_node child : element.children()) {
    // Comments and plain text between the elements are passed over.
    if (child.type() == pugi::node_element) ExpectPart(files, layout, child, part);
  }
}

}  // namespace

void Expect(const Resources& files) {
  // These are the same files that PackageCatalogue::Open defines as layouts.
  const std::vector<std::string> layouts = files.List(PackageCheck::OwnLayouts);
  std::size_t bytes = 0;
  for (const std::string& name : layouts) bytes += files.Read(name).size();
  // The limit is for all files together and comes before any is parsed: three of 6 KB make 18 KB
  // and are refused, though each alone would pass.
  if (bytes > MostBytes) throw std::runtime_error("for a place, its layouts are too long");
  for (const std::string& name : layouts) {
    const Engine::XmlFile layout = Read(files, name);
    ExpectPart(files, layout, layout.Root(), "layout");
  }
}

}  // namespace Tovra::PlaceCheck
