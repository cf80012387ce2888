#pragma once

#include <vector>

#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

// The cubes that float in a power station's tank, and those that are on their way into it. All that moves
// them is their own age, so nothing is left to finish when the screen closes.
class PowerStationWidgetCubeController final : public BaseComponent {
 public:
  // More would only hide each other.
  static constexpr int MostFloating = 24;

  int CountFlying() const;

  // So many float there at once, as far as there is room.
  void SetFloating(int count);
  // It grows out of that point of the world, and sets out when the delay is over.
  void Send(Engine::Vector2 from, float delay);
  // All that float flow together in the middle, and are gone.
  void MoveCurrentCubesToBattery();
  void FinishAnimations();

  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  enum class Way { None, Entering, Floating, Gathering };

  struct Cube {
    Engine::Ref<Engine::SceneObject> Object;
    Way way = Way::None;
    // In seconds on this way; below 0 until it sets out.
    float Age = 0;
    Engine::Vector2 From{};
  };

  int CountOn(Way way) const;
  Cube& Take(Way way, float age);
  void Release(Cube& cube);
  Engine::Vector2 RestingPlaceOf(const Cube& cube) const;
  void Pose(Cube& cube);

  Engine::Ref<Engine::SceneObject> _preset;
  std::vector<Cube> _cubes;
};

}  // namespace Tovra
