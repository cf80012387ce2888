#pragma once

#include <span>
#include <vector>

#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"
#include "game/Util/PoolQueue.h"

namespace Engine {
class BezierPath;
}

namespace Tovra {

class CustomerController;
struct CustomerPace;

// Holds the dispensary's customers as its children, gives each its place and keeps those who have left for
// their next visit. Its points are in the plane of its own object.
class CustomerQueue final : public BaseComponent {
 public:
  // In the order of their arrival.
  std::span<const Engine::Ref<CustomerController>> Customers() const { return _customers; }
  int Count() const { return static_cast<int>(_customers.size()); }
  CustomerPace Pace() const;

  // Sends everybody away unless it is the template in use.
  void SetCustomerTemplate(Engine::Ref<Engine::SceneObject> customer);
  // None without a template.
  Engine::Ref<CustomerController> Admit(double party);
  void Advance(const CustomerPace& pace);
  void Clear();

  void Fields(Engine::FieldList& f);

 private:
  // 0 is at the counter. Those for whom the line is too short all stand at its end.
  Engine::Vector2 Place(int number);
  void PutAway(CustomerController& customer);

  Engine::Ref<Engine::SceneObject> _entrance;
  Engine::Ref<Engine::BezierPath> _lineCurve;
  float _customerSpacing = 75;

  Engine::Ref<Engine::SceneObject> _template;
  std::vector<Engine::Ref<CustomerController>> _customers;
  std::vector<Engine::Vector2> _places;
  PoolQueue _pool;
};

}  // namespace Tovra
