#pragma once

#include "game/Gameplay/Rooms/RoomWorker.h"

namespace Tovra {

class CustomerController;
class CustomerQueue;

// Walks between the jars and the counter, to whichever customer has waited longest.
class DispensaryWorkerController final : public RoomWorker {
 public:
  enum class WorkerState { None, Idle, Walking, Selling };

  Engine::Ref<CustomerController> CustomerBeingHelped() const { return _customer; }

  void ChangeStateToIdle() override;

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  float IdleXPosition = 810;
  float MinXPosition = 450;
  float CustomerXOffset = 20;

 private:
  void PickCustomer();
  void Walk();

  Engine::Ref<CustomerQueue> _queue;
  Engine::Ref<CustomerController> _customer;
  WorkerState _state = WorkerState::None;
};

}  // namespace Tovra
