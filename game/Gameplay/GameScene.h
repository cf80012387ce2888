#pragma once

#include <cstdint>
#include <vector>

#include "engine/Math/Vector2.h"
#include "game/Core/Singleton.h"

namespace Tovra {

class DispensaryController;
class GrowRoomController;
class OutdoorSceneController;
class PoolManager;
class ProcessingRoomController;

// The root of the game scene. All below it is the floor, which stands still while its location is not played.
class GameScene final : public Singleton<GameScene> {
 public:
  // Before all that it may hold still.
  static constexpr int StepOrder = -5;

  struct PoolSettings {
    Engine::Ref<PoolManager> FloatingText;
    Engine::Ref<PoolManager> TapIndicator;

    void Fields(Engine::FieldList& f);
  };

  // None when the floor has no table of that index.
  Engine::Ref<PlotComponent> FindPlot(int index);
  // Collects the tables anew, also the hidden ones.
  std::vector<Engine::Ref<PlotComponent>> GetPlotComponents() const;
  float WorldUnitsPerPixel() const;
  // In the world.
  Engine::Vector2 ScreenCenter() const;

  void Shake();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::Camera> camera;
  Engine::Ref<GrowRoomController> GrowRoom;
  Engine::Ref<ProcessingRoomController> ProcessingRoom;
  Engine::Ref<DispensaryController> Dispensary;
  Engine::Ref<OutdoorSceneController> Outdoors;
  PoolSettings ObjectPooling;
  // The middle of the play area.
  Engine::Vector2 WorldCenter;
  // In trusted seconds.
  std::int64_t StartTimestamp = 0;

 private:
  bool _isStill = false;
};

}  // namespace Tovra
