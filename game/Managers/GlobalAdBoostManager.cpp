/*
 * Keeps the timed profit boost that watching ads extends, for normal and event locations alike.
 * TimerOf decides which timer a location uses, and the calls that read or extend a boost go
 * through it, so they agree on the name. ExtendLocationBoost adds time and tells the game, while
 * ActiveProfitMultiplier turns the time left into a factor for profit. The factor for normal
 * locations is held from Started on and taken anew whenever the configuration or a deal changes
 * it.
 */
#include "game/Managers/GlobalAdBoostManager.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "game/Core/GameEvents.h"
#include "game/Economy/RateMarks.h"
#include "game/Managers/ActiveSkills.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/TestGroupManager.h"
#include "game/Managers/TimerManager.h"
#include "game/Managers/VIPManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GlobalAdBoostManager> RegisteredGlobalAdBoostManager;

using Ads = GlobalAdBoostManager;

// Good until the next call. The text is kept, because rates are derived without allocating.
std::string_view TimerOf(std::string_view locationId) {
  // In the test group one boost covers all events and another covers everything else. Outside it
  // each location has its own timer, named by its id and the suffix.
  if (Ads::IsIn2xAdTestGroup())
    return EventManager::IsEventId(locationId) ? Ads::SharedEventTimerId : Ads::SharedTimerId;
  static std::string timerId;
  return timerId.assign(locationId).append(Ads::LocationTimerSuffix);
}

}  // namespace

bool GlobalAdBoostManager::IsIn2xAdTestGroup() {
  return defaultSettings().Ads2xFull || TestGroupManager::IsInGroup("2x_ad_test");
}

std::string GlobalAdBoostManager::LocationBoostTimerId(std::string_view locationId) {
  return std::string(TimerOf(locationId));
}

double GlobalAdBoostManager::LocationBoostTimeRemaining(std::string_view locationId) {
  // No time is left while there is no timer manager, so rates can be asked for that early.
  return timerManager() ? timerManager()->GetTimeLeft(TimerOf(locationId)) : 0;
}

double GlobalAdBoostManager::GetTimeToExtendPerAdView(std::string_view locationId) {
  const double seconds = IsIn2xAdTestGroup() ? defaultSettings().AdViewMultiplierTimePerAdTestGroup
                                             : defaultSettings().AdViewMultiplierBoostTimePerAd;
  if (!EventManager::IsEventId(locationId))
    return seconds * ActiveSkills::MainValue(SkillTreeSkills::AdViewDuration2x).value_or(1);
  // An event without a skill tree of its own gets the plain time, and normal skills do not
  // lengthen it.
  if (!EventManager::KindAt(locationId).HasOwnSkillTree) return seconds;
  return seconds * ActiveSkills::EventValue(locationId, SkillTreeSkills::AdViewDuration2x).value_or(1);
}

double GlobalAdBoostManager::GetBoostMaxTime() {
  return IsIn2xAdTestGroup() ? defaultSettings().AdViewMultiplierBoostMaxTimeTestGroup
                             : defaultSettings().AdViewMultiplierBoostMaxTime;
}

float GlobalAdBoostManager::AdViewMultiplier() const {
  // Before Started has run, the setting is read directly.
  return _adViewMultiplier ? *_adViewMultiplier : defaultSettings().AdViewMultiplierBoost(false);
}

float GlobalAdBoostManager::GetProfitMultiplier(std::string_view locationId) const {
  const auto& event = EventManager::FindEventState(locationId);
  // The skill's share is added, not multiplied: a boost of 2 with a skill of 0.5 gives 2.5.
  return event ? event->AdBoostMultiplier() + event->AdViewSkillMultiplierBoost() : AdViewMultiplier();
}

float GlobalAdBoostManager::ActiveProfitMultiplier(std::string_view locationId) const {
  // A boost with LastSeconds or less to go already counts as over. VIPs have it without any timer.
  const bool isActive = LocationBoostTimeRemaining(locationId) > LastSeconds || VIPManager::IsVipUser();
  return isActive ? GetProfitMultiplier(locationId) : 1;
}

void GlobalAdBoostManager::ExtendLocationBoost(std::string_view locationId, double seconds) {
  const std::string timerId = LocationBoostTimerId(locationId);
  // Time below zero counts as none, so -5 left and 60 more give 60, not 55.
  const double extended = std::max(timerManager()->GetTimeLeft(timerId), 0.0) + seconds;
  if (const auto& location = gameState()->FindLocationState(locationId)) location->TotalLocationBoostCount++;
  if (!IsIn2xAdTestGroup()) {
    timerManager()->SetTimeLeft(timerId, extended);
  } else if (!VIPManager::IsVipUser()) {
    // Only the test group has a ceiling here: 100 left and 50 more under a maximum of 120 give
    // 120. A VIP's timer in that group stays as it is.
    timerManager()->SetTimeLeft(timerId, std::min(extended, GetBoostMaxTime()));
  }
  GameEvents::Trigger_LocationBoostExtend(std::string(locationId), seconds);
}

void GlobalAdBoostManager::Started() {
  GameEvents::OnGameConfigReloaded.Subscribe(*this, &GlobalAdBoostManager::TakeConfiguredMultiplier);
  GameEvents::On4xDealPurchased.Subscribe(*this, &GlobalAdBoostManager::TakeConfiguredMultiplier);
  TakeConfiguredMultiplier();
}

void GlobalAdBoostManager::TakeConfiguredMultiplier() {
  _adViewMultiplier = defaultSettings().AdViewMultiplierBoost(false);
  // Has to follow the assignment, so that rates derived from now on use the new factor.
  RateMarks::ProfitMultipliersChanged();
}

}  // namespace Tovra
