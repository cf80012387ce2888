#pragma once

#include <string>
#include <string_view>

#include "engine/Records/OrderedMap.h"
#include "game/State/Locations/LocationIds.h"
#include "game/State/Locations/StateWithLevelMilestones.h"

namespace Tovra {

// The room in which a location's buds are bottled.
struct ProcessingRoomState : StateWithLevelMilestones {
  ProcessingRoomState() { Level = 1; }
  explicit ProcessingRoomState(std::string_view locationId) : ProcessingRoomState() {
    LocationId = locationId;
  }

  bool IsAutomated() const { return _hasPurchasedAutomation || LocationId != TutorialLocationId; }
  void SetIsAutomated(bool value) { _hasPurchasedAutomation = value; }
  bool HasTappedToOpenRoom() const { return _hasTappedToOpenRoom || LocationId != TutorialLocationId; }
  void SetHasTappedToOpenRoom(bool value) { _hasTappedToOpenRoom = value; }
  bool HasWorkerPlayedStartAnimation() const {
    return _hasWorkerPlayedStartAnimation || LocationId != TutorialLocationId;
  }
  void SetHasWorkerPlayedStartAnimation(bool value) { _hasWorkerPlayedStartAnimation = value; }

  void Fields(Engine::FieldList& f);

  std::string LocationId;
  // The value of the goods that wait to be bottled.
  double Balance = 0;
  double ProductionMultiplier = 1;
  float SpeedMultiplier = 1;
  float DurationMultiplier = 1;
  // A placement id; 0 or less for none.
  int ManagerId = -1;
  int ManagerPurchaseCount = 0;
  int TapBottlesCount = 0;
  Engine::OrderedMap<std::string, double> UnProcessedConcentrates;

 private:
  bool _hasTappedToOpenRoom = false;
  bool _hasWorkerPlayedStartAnimation = false;
  bool _hasPurchasedAutomation = false;
};

}  // namespace Tovra
