#pragma once

#include <string>
#include <string_view>

#include "engine/Records/OrderedMap.h"
#include "game/State/Locations/LocationIds.h"
#include "game/State/Locations/StateWithLevelMilestones.h"

namespace Tovra {

// The shop in which a location's bottles are sold.
struct DispensaryState : StateWithLevelMilestones {
  DispensaryState() { Level = 1; }
  explicit DispensaryState(std::string_view locationId);

  bool IsAutomated() const { return _hasPurchasedAutomation || LocationId != TutorialLocationId; }
  void SetIsAutomated(bool value) { _hasPurchasedAutomation = value; }
  bool HasTappedToOpenRoom() const { return _hasTappedToOpenRoom || LocationId != TutorialLocationId; }
  void SetHasTappedToOpenRoom(bool value) { _hasTappedToOpenRoom = value; }
  bool HasWorkerPlayedStartAnimation() const {
    return _hasWorkerPlayedStartAnimation || LocationId != TutorialLocationId;
  }
  void SetHasWorkerPlayedStartAnimation(bool value);

  void Fields(Engine::FieldList& f);

  std::string LocationId;
  double ProfitMultiplier = 1;
  float TransactionTimeMultiplier = 1;
  float CustomerSpeedMultiplier = 1;
  float CustomerRateMultiplier = 1;
  // A placement id; 0 or less for none.
  int ManagerId = -1;
  int ManagerPurchaseCount = 0;
  int TapCustomerSaleCount = 0;
  // The value of the goods that wait to be sold.
  double Balance = 0;
  Engine::OrderedMap<std::string, double> ConcentratesProductsBalance;

 private:
  bool _hasWorkerPlayedStartAnimation = false;
  bool _hasTappedToOpenRoom = false;
  bool _hasPurchasedAutomation = false;
};

}  // namespace Tovra
