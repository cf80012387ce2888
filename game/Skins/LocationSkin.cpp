/*
 * Registers the two kinds of location skin as components and lists their fields by name for the
 * engine. Each entry pairs a name with the member it stands for, and some are marked as ones that
 * may be absent. The concentrate skin extends the plain one, and its list begins with the whole
 * list of its base, so the shared fields are named in one place.
 */
#include "game/Skins/LocationSkin.h"

#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<LocationSkin> RegisteredLocationSkin;
const Engine::ComponentRegistration<LocationSkinConcentrate> RegisteredLocationSkinConcentrate;

}  // namespace

void LocationSkin::Fields(Engine::FieldList& f) {
  f("LocationId", LocationId);
  f("DispensaryRoomArt", DispensaryRoomArt);
  f("BottlingRoomArt", BottlingRoomArt);
  f("GrowRoomArt", GrowRoomArt);
  // Four templates carry this mark: this one, DividingWallPrefab, UISceneArt and EntryFrame. A new
  // field that some skins leave out belongs with them.
  f("OutdoorSceneArt", OutdoorSceneArt, Engine::FieldOption::MayBeAbsent);
  f("TableSprite", TableSprite);
  f("TableSpriteList", TableSpriteList);
  f("ConstructionItemsPrefab", ConstructionItemsPrefab);
  f("DividingWallPrefab", DividingWallPrefab, Engine::FieldOption::MayBeAbsent);
  f("TopWallColor", TopWallColor);
  f("GrowRoomFloorColor", GrowRoomFloorColor);
  f("GrowRoomWallColor", GrowRoomWallColor);
  f("BottlingRoomFloorA", BottlingRoomFloorA);
  f("BottlingRoomFloorB", BottlingRoomFloorB);
  f("BottlingRoomFloorC", BottlingRoomFloorC);
  f("OverrideRoomNumberColor", OverrideRoomNumberColor);
  f("RoomNumberColorOverride", RoomNumberColorOverride);
  f("MusicId", MusicId);
  f("MusicClip", MusicClip);
  f("MusicVolume", MusicVolume);
  f("HasWindowFill", HasWindowFill);
  f("DispensaryWorker", DispensaryWorker);
  f("ProcessingRoomWorker", ProcessingRoomWorker);
  f("GrowRoomWorker", GrowRoomWorker);
  f("GrowRoomSweeper", GrowRoomSweeper);
  f("Customer", Customer);
  f("BottlerSkin", BottlerSkin);
  f("OverrideShowBottlerScreens", OverrideShowBottlerScreens);
  f("ConveyorSkin", ConveyorSkin);
  f("TableConveyorSkin", TableConveyorSkin);
  f("EventBanner", EventBanner);
  f("OfferArtBG", OfferArtBG);
  f("TokinSpriteSingle", TokinSpriteSingle);
  f("TokinSpriteSmallPack", TokinSpriteSmallPack);
  f("TokinSpriteLargePack", TokinSpriteLargePack);
  f("TableSpriteOverride", TableSpriteOverride);
  f("UISceneArt", UISceneArt, Engine::FieldOption::MayBeAbsent);
  // While this reference is empty, DoesSkinHaveUniqueEntryPopup answers false, so its absence is
  // itself a setting.
  f("EntryFrame", EntryFrame, Engine::FieldOption::MayBeAbsent);
  f("EventEntryDisplayedManager", EventEntryDisplayedManager);
  f("EntryRewardCardSprite", EntryRewardCardSprite);
}

void LocationSkinConcentrate::Fields(Engine::FieldList& f) {
  // This function takes the place of the base's Fields and does not add to it by itself. Without
  // the call, a concentrate skin would lose every field of the plain skin, LocationId and the room
  // art among them.
  LocationSkin::Fields(f);
  f("ConcentrateMachineArts", ConcentrateMachineArts);
  f("Frame", Frame);
  f("ProgressBarBar", ProgressBarBar);
  f("Green", Green);
  f("Red", Red);
  f("yellow", yellow);
  f("Front", Front);
  f("Back", Back);
  f("ConcentrateIcons", ConcentrateIcons);
  f("ConcentrateBottlerProductionIcons", ConcentrateBottlerProductionIcons);
  f("ConcentrateGrowRoomWorker", ConcentrateGrowRoomWorker);
  f("ConcentrateGrowRoomSweeper", ConcentrateGrowRoomSweeper);
}

}  // namespace Tovra
