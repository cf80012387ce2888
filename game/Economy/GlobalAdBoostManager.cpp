/*
 * Runs the timed ad boost and tells which profit multiplier it gives. TimerOf chooses the
 * countdown, one for each location or a shared one in the test group, and both the remaining time
 * and the extension go through it. The multiplier outside events is kept from the settings and
 * taken again after a config reload or a deal purchase, which also marks the rates as changed.
 */
#include "game/Economy/GlobalAdBoostManager.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "game/Core/GameEvents.h"
#include "game/Core/RateMarks.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/Countdowns.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/TestGroupQueries.h"
#include "game/State/Store/VIPQueries.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GlobalAdBoostManager> RegisteredGlobalAdBoostManager;

using Ads = GlobalAdBoostManager;

// Good until the next call. The text is kept, because rates are derived without allocating.
std::string_view TimerOf(std::string_view locationId) {
  if (Ads::IsIn2xAdTestGroup())
    return EventQueries::IsEventId(locationId) ? Ads::SharedEventTimerId : Ads::SharedTimerId;
  // Location "3" gives "3.2xAd". The next call overwrites this text, so a caller that keeps the id
  // needs the copy from LocationBoostTimerId.
  static std::string timerId;
  return timerId.assign(locationId).append(Ads::LocationTimerSuffix);
}

}  // namespace

bool GlobalAdBoostManager::IsIn2xAdTestGroup() {
  return defaultSettings().Ads2xFull || TestGroupQueries::IsInGroup("2x_ad_test");
}

std::string GlobalAdBoostManager::LocationBoostTimerId(std::string_view locationId) {
  return std::string(TimerOf(locationId));
}

double GlobalAdBoostManager::LocationBoostTimeRemaining(std::string_view locationId) {
  return Countdowns::GetTimeLeft(TimerOf(locationId));
}

double GlobalAdBoostManager::GetTimeToExtendPerAdView(std::string_view locationId) {
  const double seconds = IsIn2xAdTestGroup() ? defaultSettings().AdViewMultiplierTimePerAdTestGroup
                                             : defaultSettings().AdViewMultiplierBoostTimePerAd;
  // Without the skill the factor is 1 and the configured time stands.
  return seconds * ActiveSkills::At(locationId, SkillTreeSkills::AdViewDuration2x).value_or(1);
}

double GlobalAdBoostManager::GetBoostMaxTime() {
  return IsIn2xAdTestGroup() ? defaultSettings().AdViewMultiplierBoostMaxTimeTestGroup
                             : defaultSettings().AdViewMultiplierBoostMaxTime;
}

float GlobalAdBoostManager::AdViewMultiplier() const {
  // Until Started has run, the settings are read directly, so an early caller gets a usable
  // multiplier.
  return _adViewMultiplier ? *_adViewMultiplier : defaultSettings().AdViewMultiplierBoost(false);
}

float GlobalAdBoostManager::GetProfitMultiplier(std::string_view locationId) const {
  const auto& event = EventQueries::FindEventState(locationId);
  // An event adds its two parts together and does not use the kept multiplier.
  return event ? event->AdBoostMultiplier() + event->AdViewSkillMultiplierBoost() : AdViewMultiplier();
}

float GlobalAdBoostManager::ActiveProfitMultiplier(std::string_view locationId) const {
  // VIP users have the boost whatever the timer says. For others exactly 1 second left no longer
  // counts, and the multiplier is then 1.
  const bool isActive = LocationBoostTimeRemaining(locationId) > LastSeconds || VIPQueries::IsVipUser();
  return isActive ? GetProfitMultiplier(locationId) : 1;
}

void GlobalAdBoostManager::ExtendLocationBoost(std::string_view locationId, double seconds) {
  const std::string timerId = LocationBoostTimerId(locationId);
  // A countdown that ran out may be below 0, and that must not eat into the new time: -40 plus 600
  // gives 600, not 560.
  const double extended = std::max(Countdowns::GetTimeLeft(timerId), 0.0) + seconds;
  if (const auto& location = gameState()->FindLocationState(locationId)) location->TotalLocationBoostCount++;
  // Outside the test group time adds up without a cap. Inside it, an extension to 120 with a
  // maximum of 100 is set to 100, and the timer of a VIP user is left alone. The count above and
  // the event below happen in each case.
  if (!IsIn2xAdTestGroup()) {
    Countdowns::SetTimeLeft(timerId, extended);
  } else if (!VIPQueries::IsVipUser()) {
    Countdowns::SetTimeLeft(timerId, std::min(extended, GetBoostMaxTime()));
  }
  // Listeners get the seconds asked for, even if the cap cut them.
  GameEvents::Trigger_LocationBoostExtend(std::string(locationId), seconds);
}

void GlobalAdBoostManager::Started() {
  GameEvents::OnGameConfigReloaded.Subscribe(*this, &GlobalAdBoostManager::TakeConfiguredMultiplier);
  GameEvents::On4xDealPurchased.Subscribe(*this, &GlobalAdBoostManager::TakeConfiguredMultiplier);
  TakeConfiguredMultiplier();
}

void GlobalAdBoostManager::TakeConfiguredMultiplier() {
  // The new value must be in place before the rates are marked, or they could be derived from the
  // old one.
  _adViewMultiplier = defaultSettings().AdViewMultiplierBoost(false);
  RateMarks::ProfitMultipliersChanged();
}

}  // namespace Tovra
