#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "game/Core/BaseComponent.h"
#include "game/Core/RateWatch.h"
#include "game/Setting/Forward.h"

namespace Tovra {

class GrowRoomTopConveyor;
class LocationSkin;
class PlantComponent;
class PlotGroupComponent;
class PoolManager;
class VipDogController;

// The strip of rooms in which the current location's tables stand. Its origin is its left end.
class GrowRoomController final : public BaseComponent {
 public:
  static constexpr float HORIZONTAL_PADDING = 50;
  static constexpr float DOG_SIZE = 250;

  std::span<const Engine::Ref<PlotGroupComponent>> PlotGroups() const { return _rows; }
  Engine::Ref<PlotGroupComponent> FindPlotGroup(std::string_view plotGroupId) const;
  Engine::Ref<PlotGroupComponent> FindPlotGroupByRoomNumber(int roomNumber) const;
  Engine::Ref<PlotComponent> FindPlot(int index) const;
  static float DogSize();
  // 0 for a room that the configuration lacks.
  static float PlotGroupWidth(int roomNumber);
  // Of the rows and the dog's place, without the padding.
  float GetGrowRoomWidth() const;

  // Nothing happens for a row that stands already.
  void AddPlotsDependingOnGameType(const PlotGroupSetting& setting, bool resizeAndSendEvent = true,
                                   bool moveWall = false);
  void Resize();
  void RefreshSkin();
  void RefreshFloors();
  void SetTopConveyorSpeed();
  // Also shows it exactly while the grow room is automated.
  void RefreshTopConveyor();
  void PlayUpgradeParticle(const PlantComponent& plant);
  // Credits all that is on its way through the grow room, at once.
  void Settle();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  // Its scale in x is the room's width with the padding. It is drawn only for a skin without room art.
  Engine::Ref<Engine::Drawable> BackgroundSprite;
  // Fills the panes of a skin that does not show what is outside.
  Engine::Ref<Engine::SceneObject> WindowFillRoot;
  Engine::Ref<Engine::SceneObject> PlotsRoot;
  // Stands at the background's right edge.
  Engine::Ref<Engine::SceneObject> ExpandRoot;
  Engine::Ref<Engine::SceneObject> RoomArtContainer;
  Engine::Ref<GrowRoomTopConveyor> TopConveyor;
  Engine::Ref<VipDogController> VIPDog;
  Engine::Ref<PoolManager> UpgradeParticlePool;
  float TopRoomElementsExtraWidth = 435;
  // In units a second.
  float TopConveyorSpeed = 0;

 private:
  float RowsWidth() const;
  void Build();
  void TearDown();
  void AnnounceRows();
  void ApplySkin(const LocationSkin& skin);

  // The garden takes the place of the building site once the town is finished.
  Engine::Ref<Engine::SceneObject> _constructionItemsParent, _garden;
  Engine::Ref<PlotGroupComponent> _plotGroupPreset;
  Engine::Ref<PlotGroupComponent> _concentratePreset;

  std::vector<Engine::Ref<PlotGroupComponent>> _rows;
  RateWatch _rates;
};

}  // namespace Tovra
