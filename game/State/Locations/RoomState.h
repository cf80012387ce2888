#pragma once

#include <string>
#include <string_view>

#include "game/Setting/LocationIds.h"
#include "game/Setting/ManagerRoles.h"
#include "game/State/Cards/BoosterPair.h"
#include "game/State/Locations/StateWithLevelMilestones.h"

namespace Tovra {

// What the processing room and the dispensary have in common. Each saves these members in an order of its
// own.
struct RoomState : StateWithLevelMilestones {
  // Creates the record where it is missing.
  Engine::Ptr<GrowLocationState> locationState() const final;

  bool HasAssignedManager() const { return ManagerId > 0; }
  Engine::Ptr<ManagerLocationState> Manager() const { return FindManager(); }
  void SetManagerId(int managerId);

  // Only the tutorial's rooms begin without these three.
  bool IsAutomated() const { return _hasPurchasedAutomation || !IsInTutorial(); }
  void SetIsAutomated(bool value);
  bool HasTappedToOpenRoom() const { return _hasTappedToOpenRoom || !IsInTutorial(); }
  void SetHasTappedToOpenRoom(bool value) { _hasTappedToOpenRoom = value; }
  bool HasWorkerPlayedStartAnimation() const { return _hasWorkerPlayedStartAnimation || !IsInTutorial(); }
  virtual void SetHasWorkerPlayedStartAnimation(bool value) { _hasWorkerPlayedStartAnimation = value; }

  void AddLevels(int count) final;
  // As after a renovation: the counts of taps and the three flags stay.
  virtual void LoadDefaults();
  // From the milestones of the current configuration; without any, the room stays as it is.
  void RebuildMultipliersFromMilestones();

  std::string LocationId;
  // The value of the goods that wait in the room.
  double Balance = 0;
  // A placement id; 0 or less for none.
  int ManagerId = -1;
  int ManagerPurchaseCount = 0;

 protected:
  explicit RoomState(std::string_view locationId) : LocationId(locationId) {}

  bool IsInTutorial() const { return LocationId == TutorialLocationId; }
  // Empty unless the manager's boost runs.
  BoosterPair RunningBoosts() const;
  // Less what the manager and the skill take off.
  double Discounted(double price, std::string_view costSkill) const;

  virtual ManagerRoles Role() const = 0;
  virtual void ResetMultipliers() = 0;

  bool _hasTappedToOpenRoom = false;
  bool _hasWorkerPlayedStartAnimation = false;
  bool _hasPurchasedAutomation = false;

 private:
  const Engine::Ptr<ManagerLocationState>& FindManager() const;
};

}  // namespace Tovra
