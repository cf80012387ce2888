/*
 * Runs a small state machine once a step. ChangeStateToIdle takes the worker out of None and sends
 * it to the jars; once there it is Idle and looks for a customer, walks to him and sells until he
 * no longer waits in line. Then it goes back to the jars before it picks again, as PickCustomer
 * runs in Idle alone.
 */
#include "game/Gameplay/Dispensary/DispensaryWorkerController.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Gameplay/Dispensary/CustomerController.h"
#include "game/Gameplay/Dispensary/CustomerQueue.h"
#include "game/Gameplay/Dispensary/DispensaryController.h"
#include "game/Gameplay/Rooms/WalkingFigure.h"
#include "game/State/Cards/ManagerBoostQuery.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<DispensaryWorkerController> RegisteredDispensaryWorkerController;

// It idles by the jars, so it walks there first.
void DispensaryWorkerController::ChangeStateToIdle() {
  _customer = nullptr;
  _state = WorkerState::Walking;
}

void DispensaryWorkerController::Started() { _queue = FindAbove<DispensaryController>(Object())->Queue; }

void DispensaryWorkerController::Step() {
  if (!gameState() || _state == WorkerState::None) return;
  const bool isServing = _customer && _customer->IsWaitingInLine();
  if (!isServing && (_customer || _state == WorkerState::Selling)) ChangeStateToIdle();
  // Walk comes last, so that a customer picked here is already walked to in the same step.
  if (_state == WorkerState::Idle) PickCustomer();
  if (_state == WorkerState::Walking) Walk();
}

void DispensaryWorkerController::Fields(FieldList& f) {
  RoomWorker::Fields(f);
  f("IdleXPosition", IdleXPosition);
  f("MinXPosition", MinXPosition);
  f("CustomerXOffset", CustomerXOffset);
}

void DispensaryWorkerController::PickCustomer() {
  for (const Ref<CustomerController>& customer : _queue->Customers()) {
    // The comparison is strict, so of two who have waited equally long the one earlier in the
    // queue is kept.
    if (customer->IsWaitingInLine() && (!_customer || customer->TimeInState() > _customer->TimeInState()))
      _customer = customer;
  }
  if (_customer) _state = WorkerState::Walking;
}

void DispensaryWorkerController::Walk() {
  float x = IdleXPosition;
  if (_customer) {
    const Vector2 customer = Object().Parent()->transform().ToLocal(_customer->transform().WorldPosition());
    // A customer at 400 would give 420 and is served from 450; one at 500 gives 520.
    x = std::max(customer.X + CustomerXOffset, MinXPosition);
  }
  if (!WalkTo(x, WalkSpeed * ManagerBoostQuery::ActiveCustomerWalkSpeedMultiplier(*locationState()))) return;
  _state = _customer ? WorkerState::Selling : WorkerState::Idle;
  _figure->Stand();
  _figure->Face(true);
}

}  // namespace Tovra
