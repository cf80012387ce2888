#pragma once

#include <string>
#include <vector>

#include "engine/Math/Color.h"
#include "engine/Records/Ptr.h"
#include "game/Core/BaseComponent.h"
#include "game/Skins/MachineSkins.h"

namespace Tovra {

// All that makes a location look and sound its own. Its objects are templates, which the floor copies; any
// of them, and any sprite, may be missing.
class LocationSkin : public BaseComponent {
 public:
  using Template = Engine::Ref<Engine::SceneObject>;

  bool DoesSkinHaveUniqueEntryPopup() const { return static_cast<bool>(EntryFrame); }

  void Fields(Engine::FieldList& f);

  std::string LocationId;
  Template DispensaryRoomArt;
  Template BottlingRoomArt;
  Template GrowRoomArt;
  Template OutdoorSceneArt;
  const Engine::Sprite* TableSprite = nullptr;
  // By renovation.
  std::vector<const Engine::Sprite*> TableSpriteList;
  Template ConstructionItemsPrefab;
  Template DividingWallPrefab;
  Engine::Color TopWallColor;
  Engine::Color GrowRoomFloorColor;
  Engine::Color GrowRoomWallColor;
  Engine::Color BottlingRoomFloorA;
  Engine::Color BottlingRoomFloorB;
  Engine::Color BottlingRoomFloorC;
  bool OverrideRoomNumberColor = false;
  Engine::Color RoomNumberColorOverride;
  std::string MusicId;
  // The resource of a track that the sound table does not have.
  std::string MusicClip;
  // In percent.
  float MusicVolume = 100;
  bool HasWindowFill = false;
  Template DispensaryWorker;
  Template ProcessingRoomWorker;
  Template GrowRoomWorker;
  Template GrowRoomSweeper;
  Template Customer;
  Engine::Ptr<BottlerSkinSO> BottlerSkin;
  bool OverrideShowBottlerScreens = false;
  Engine::Ptr<ConveyorSkinSO> ConveyorSkin;
  Engine::Ptr<TableConveyorSkinSO> TableConveyorSkin;
  const Engine::Sprite* EventBanner = nullptr;
  const Engine::Sprite* OfferArtBG = nullptr;
  const Engine::Sprite* TokinSpriteSingle = nullptr;
  const Engine::Sprite* TokinSpriteSmallPack = nullptr;
  const Engine::Sprite* TokinSpriteLargePack = nullptr;
  const Engine::Sprite* TableSpriteOverride = nullptr;
  Template UISceneArt;
  Template EntryFrame;
  const Engine::Sprite* EventEntryDisplayedManager = nullptr;
  const Engine::Sprite* EntryRewardCardSprite = nullptr;
};

// The skin of a concentrate event.
class LocationSkinConcentrate final : public LocationSkin {
 public:
  void Fields(Engine::FieldList& f);

  const Engine::Sprite* ConcentrateMachineArts = nullptr;
  const Engine::Sprite* Frame = nullptr;
  const Engine::Sprite* ProgressBarBar = nullptr;
  const Engine::Sprite* Green = nullptr;
  const Engine::Sprite* Red = nullptr;
  const Engine::Sprite* yellow = nullptr;
  const Engine::Sprite* Front = nullptr;
  const Engine::Sprite* Back = nullptr;
  // Both named by the concentrates' keys.
  std::vector<const Engine::Sprite*> ConcentrateIcons;
  std::vector<const Engine::Sprite*> ConcentrateBottlerProductionIcons;
  Template ConcentrateGrowRoomWorker;
  Template ConcentrateGrowRoomSweeper;
};

}  // namespace Tovra
