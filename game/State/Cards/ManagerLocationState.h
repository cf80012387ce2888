#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Forward.h"
#include "game/Setting/Index/RememberedRecord.h"
#include "game/Setting/ManagerRoles.h"
#include "game/State/Cards/BoosterPair.h"
#include "game/State/Cards/ManagerReuseLogic.h"

namespace Tovra {

// A manager placed at a location: ready, then boosting, then cooling down, then ready again.
struct ManagerLocationState : BaseNonComponent, std::enable_shared_from_this<ManagerLocationState> {
  ManagerLocationState() = default;
  ManagerLocationState(std::string_view locationId, int managerId, std::string_view managerKey)
      : LocationId(locationId), ManagerId(managerId), ManagerKey(managerKey) {}

  const Engine::Ptr<ManagerSetting>& Setting() const;
  ManagerRoles Role() const;
  // These two create their record where it is missing.
  const Engine::Ptr<ManagerState>& managerState() const;
  Engine::Ptr<GrowLocationState> locationState() const;
  ManagerReuseLogic managerReuseLogic() const { return ManagerReuseLogic(*this); }
  bool IsUnlocked() const;

  Engine::Ptr<Booster> Boost() const;
  Engine::Ptr<Booster> Boost2() const;
  Engine::Ptr<Booster> NextBoost() const;
  Engine::Ptr<Booster> NextBoost2() const;
  BoosterPair AllBoosts() const;
  int Duration() const;
  int NextDuration() const;
  int Cooldown() const;
  int NextCooldown() const;

  const std::string& ActiveTimerId() const;
  const std::string& CooldownTimerId() const;
  // One for all placements of the manager. Empty while he is not configured.
  const std::string& ReuseTimerId() const;
  bool IsBoostActive() const { return ActiveTimeLeft() > 0; }
  bool IsCooldownActive() const { return CooldownTimeLeft() > 0; }
  bool IsReady() const { return !IsBoostActive() && !IsCooldownActive(); }
  double ActiveTimeLeft() const;
  double CooldownTimeLeft() const;
  // Falls from 1 to 0 while the boost runs.
  float ActivePercentCompleted() const;
  float CooldownPercentFilled() const;

  // Also during the cool-down, which it ends.
  void ActivateBoost();
  // Ends the boost. What has passed since it ran out counts towards the cool-down.
  void StartCooldown(double secondsPassed = 0);
  void ResetCooldown();

  void Fields(Engine::FieldList& f);

  std::string LocationId;
  // The placement id, by which rooms and rows name their manager; from 1 in each location.
  int ManagerId = 0;
  std::string ManagerKey;
  // Bought with cash at this location.
  bool HasUnlocked = false;
  // The customers of a running VIP boost.
  int CountValue = 0;

 private:
  const std::string& TimerId(std::string& kept, std::string_view suffix) const;

  RememberedRecord<ManagerSetting> _setting;
  mutable std::uint32_t _cardPosition = 0;
  mutable std::uint32_t _activeTimerPosition = 0;
  mutable std::string _activeTimerId;
  mutable std::string _cooldownTimerId;
  mutable std::string _reuseTimerId;
  mutable bool _hasReportedMissingSetting = false;
};

}  // namespace Tovra
