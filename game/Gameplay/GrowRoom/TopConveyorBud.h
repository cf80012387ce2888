#pragma once

#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"
#include "game/Gameplay/GrowRoom/TrackedStrainValues.h"
#include "game/Gameplay/UnwatchedPace.h"

namespace Engine {
class ViewCulling;
}

namespace Tovra {

class AmountLabel;
class TableBasket;

// A crate on the top belt, which rides to the end and tumbles into the bin. The belt moves it.
class TopConveyorBud final : public BaseComponent {
 public:
  // The points are in its parent's plane.
  struct Route {
    float EndX = 0;
    Engine::Vector2 Bin;
  };

  static constexpr float SuperSize = 2;

  // That in which it was put on the belt.
  Engine::Ptr<GrowLocationState> locationState() const override { return _location; }
  double BudValue() const { return _value; }
  // 1, or more for super buds.
  float Size() const { return _size; }
  // Where the belt has carried it, which out of view is further than it has moved.
  float XOnBelt(float beltSpeed) const;
  bool HasReachedEndOfConveyor() const { return _tumbled > 0; }

  void Initialize(const Engine::Ptr<GrowLocationState>& location, float x);
  void Add(const Engine::Sprite* bud, double value, bool isSuper);
  // True when it has dropped into the bin.
  bool Move(float beltSpeed, const Route& route);
  // Credits what it holds and goes out of sight.
  void Remove();

  void Created() override;
  void Fields(Engine::FieldList& f);

 private:
  void Show(const Route& route);

  Engine::Ref<Engine::ViewCulling> _culling;
  Engine::Ref<Engine::SceneObject> _crate;
  Engine::Ref<TableBasket> _heap;
  Engine::Ref<AmountLabel> _valueLabel;

  Engine::Ptr<GrowLocationState> _location;
  TrackedStrainValues _contents;
  double _value = 0;
  float _size = 1;
  float _joltLeft = 0;
  UnwatchedPace _pace;
  float _tumbled = 0;
};

}  // namespace Tovra
