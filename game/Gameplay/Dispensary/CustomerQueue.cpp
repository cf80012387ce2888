/*
 * Keeps the dispensary's customers in order of arrival and reuses their figures. Admit takes a
 * figure from the pool, adding a copy first if the pool is empty, and Advance places and moves
 * everybody, then returns those who have exited to the pool. Places are counted over those still
 * waiting, so people on their way out hold nobody up.
 */
#include "game/Gameplay/Dispensary/CustomerQueue.h"

#include "engine/Core/Clock.h"
#include "engine/Effects/BezierPath.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Gameplay/Dispensary/CustomerController.h"
#include "game/Gameplay/Dispensary/CustomerPace.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<CustomerQueue> RegisteredCustomerQueue;

CustomerPace CustomerQueue::Pace() const {
  return {*locationState()->Dispensary, _customerSpacing, Clock::Current().SmoothFrameSeconds()};
}

void CustomerQueue::SetCustomerTemplate(Ref<SceneObject> customer) {
  if (customer == _template) return;
  // The customers go into the pool before it is emptied, and the children are destroyed last, so
  // that no copy of the old template is handed out again.
  Clear();
  _pool.Clear();
  Quelmar::QuelmarTransformExtensions::DestroyChildrenImmediate(Object());
  _template = customer;
}

Ref<CustomerController> CustomerQueue::Admit(double party) {
  if (!_template) return nullptr;
  if (_pool.Count() == 0) _pool.AddInactiveCopies(*_template, Object(), 1);
  const Ref<CustomerController> customer = FindOn<CustomerController>(*_pool.Take());
  const CustomerController* ahead = _customers.empty() ? nullptr : _customers.back().Get();
  _customers.push_back(customer);
  customer->Object().SetActive(true);
  customer->Enter(transform().ToLocal(_entrance->transform().WorldPosition()), party, ahead);
  return customer;
}

void CustomerQueue::Advance(const CustomerPace& pace) {
  const float seconds = Clock::Current().FrameSeconds();
  int number = 0;
  // By index, since whoever hears of a sale may send everybody away.
  for (std::size_t index = 0; index < _customers.size(); index++) {
    CustomerController& customer = *_customers[index];
    if (customer.IsWaitingInLine()) customer.SetPlace(number, Place(number));
    customer.Advance(seconds, pace);
    // Asked again after the move: if the first customer buys in this pass, the number stays 0 and
    // the next one gets the counter in the same frame.
    if (customer.IsWaitingInLine()) number++;
  }
  std::erase_if(_customers, [this](const Ref<CustomerController>& customer) {
    if (customer->HasExited()) PutAway(*customer);
    return customer->HasExited();
  });
}

void CustomerQueue::Clear() {
  for (const Ref<CustomerController>& customer : _customers) PutAway(*customer);
  _customers.clear();
}

void CustomerQueue::Fields(FieldList& f) {
  f("Entrance", _entrance);
  f("LineCurve", _lineCurve);
  f("CustomerSpacing", _customerSpacing);
}

Vector2 CustomerQueue::Place(int number) {
  while (std::ssize(_places) <= number) {
    const float length = _lineCurve->Length();
    // With a spacing of 75 on a line of 600, place 2 lies at 150 / 600 = 0.25 of the curve. Each
    // place is worked out when first needed and then kept.
    const float share = length > 0 ? _customerSpacing * static_cast<float>(_places.size()) / length : 0;
    _places.push_back(transform().ToLocal(_lineCurve->PointAt(share)));
  }
  return _places[number];
}

void CustomerQueue::PutAway(CustomerController& customer) {
  // Exit comes first, so that a drop still carried is awarded before the figure is hidden and
  // pooled.
  customer.Exit();
  customer.Object().SetActive(false);
  _pool.Add(customer.Object());
}

}  // namespace Tovra
