#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"
#include "game/Core/RateWatch.h"
#include "game/Gameplay/GrowRoom/RowBoosts.h"
#include "game/Setting/Forward.h"

namespace Engine {
class BoxCollider;
}

namespace Tovra {

class GrowRoomController;
class LocationSkin;
class SweeperController;

// One room of the grow room: a row of tables with its sweepers. Its rectangle is as wide as the room.
class PlotGroupComponent : public BaseComponent {
 public:
  static constexpr float TableWidth = 250;

  // Counted from 1.
  int RoomNumber() const;
  const Engine::Ptr<PlotGroupSetting>& plotGroupSetting() const;
  // That for which it was built, wherever the player stands by now.
  Engine::Ptr<GrowLocationState> locationState() const override;
  // Creates the record where it is missing.
  Engine::Ptr<PlotGroupState> State() const;
  GrowRoomController& GrowRoom() const;
  const RowBoosts& Boosts() const;
  int ExpectedSweeperCount() const;
  // Without those who are leaving.
  std::span<const Engine::Ref<SweeperController>> Sweepers() const { return _sweepers; }

  // The dividing wall with the room's number.
  void MoveWall(float deltaX);
  void OnOpenPressed();
  // Credits all that is on its way, at once.
  virtual void Settle();

  // The tables are there when this returns.
  void Created() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  std::string PlotGroupId;
  int StartPlotIndex = 0;
  int PlotCount = 0;
  std::vector<Engine::Ref<PlotComponent>> PlotComponents;
  Engine::Ref<PlotComponent> PlotPrefab;
  Engine::Ref<Engine::SceneObject> PlotRoot;
  // A row without one is always open.
  Engine::Ref<Engine::SceneObject> LockedRoomRoot;
  // Its object has a sorting group too.
  Engine::Ref<Engine::BoxCollider> ManagerWalkArea;
  Engine::Ref<Engine::Label> RoomNumberLabel;

 protected:
  // For what stands before the tables. Answers the width that it takes.
  virtual float BuildHead(Engine::Vector2 /*position*/) { return 0; }
  virtual Engine::Ref<Engine::SceneObject> SweeperOf(const LocationSkin& skin) const;

 private:
  void AddPlots(float firstX);
  bool IsCovered() const;
  void ShowOpenOrLocked();
  void FitSweepers();
  void RefreshDividingWallSkin(const LocationSkin& skin);

  Engine::Ref<Engine::SceneObject> _dividingWallHandle;
  Engine::Ref<Engine::SceneObject> _coverSheet;
  Engine::Ref<Engine::SceneObject> _openRoomAnimationPrefab;
  // For a skin without its own.
  Engine::Ref<Engine::SceneObject> _sweeperPreset;

  mutable Engine::Ptr<GrowLocationState> _location;
  Engine::Ref<GrowRoomController> _growRoom;
  std::vector<Engine::Ref<SweeperController>> _sweepers;
  RateWatch _rates;
  mutable RateWatch _boostRates;
  mutable RowBoosts _boosts;
};

}  // namespace Tovra
