/*
 * Passes one touch on to the worker and to the customers in the queue, and counts it once for each
 * customer who is purchasing at that moment. The sound and the spawn check come after the loop,
 * because they depend on the queue as a whole.
 */
#include "game/Gameplay/Dispensary/DispensaryTouchController.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Gameplay/Dispensary/CustomerController.h"
#include "game/Gameplay/Dispensary/CustomerQueue.h"
#include "game/Gameplay/Dispensary/DispensaryController.h"
#include "game/Gameplay/Dispensary/DispensaryWorkerController.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Device/VibrationManager.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<DispensaryTouchController> RegisteredDispensaryTouchController;

void DispensaryTouchController::TapCustomers() {
  DispensaryController& room = *FindAbove<DispensaryController>(Object());
  DispensaryState& shop = *locationState()->Dispensary;
  VibrationManager::HapticFeedback();
  if (auto* worker = dynamic_cast<DispensaryWorkerController*>(room.Worker().Get())) {
    worker->Bounce();
    // He gets this tap on top of the one in the loop below, if he is still in the queue.
    if (const auto served = worker->CustomerBeingHelped()) served->Tapped();
  }

  bool isAnyWaiting = false;
  for (const Ref<CustomerController>& customer : room.Queue->Customers()) {
    customer->Tapped();
    isAnyWaiting |= customer->IsWaitingInLine();
    if (!customer->IsPurchasing()) continue;
    shop.TapCustomerSaleCount = SafeConvert::SaturatingAdd(shop.TapCustomerSaleCount, 1);
    if (shop.Balance < 1) room.ShowOutOfInventory();
  }
  if (room.Queue->Count() > 0) SoundManager::Play("Customer-Tap");
  // Also reached with an empty queue, where no sound plays but the spawn check still runs.
  if (!isAnyWaiting) room.CheckToSpawnCustomer();
}

void DispensaryTouchController::TouchStarted(const Touch& touch) {
  TouchableObject::TouchStarted(touch);
  TapCustomers();
}

}  // namespace Tovra
