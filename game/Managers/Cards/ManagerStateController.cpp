/*
 * Moves the managers placed at the current location through boost and cooldown, one check for each
 * of them per step. It also repairs the cards of placed managers that are still locked, at start
 * and again after boot, and ends boosts when a location is renovated. The cycle is held in timers
 * of the TimerManager, so a step does nothing until that and the game state exist.
 */
#include "game/Managers/Cards/ManagerStateController.h"

#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ManagerStateController> RegisteredManagerStateController;

void AdvanceCycle(ManagerLocationState& manager, TimerManager& timers) {
  if (timers.HasFinished(manager.ActiveTimerId(), false)) {
    // The cooldown is told how long ago the boost ended: with -40 left on the timer it receives
    // 40, so time that passed unnoticed counts towards it.
    manager.StartCooldown(-timers.GetTimeLeft(manager.ActiveTimerId()));
  } else if (timers.HasFinished(manager.CooldownTimerId(), false)) {
    // The whole cycle is cleared at once, including the timer of the reuse combination, so that
    // the next boost starts without leftovers.
    timers.RemoveTimer(manager.CooldownTimerId());
    timers.RemoveTimer(manager.ActiveTimerId());
    timers.RemoveTimer(manager.managerReuseLogic().GetCombinationManagerIdForReuseLogic());
  }
}

void RepairLevel(const ManagerLocationState& manager, ManagerState& card) {
  const auto& setting = manager.Setting();
  if (!setting) return Quelmar::Dev::LogError("Failed to find manager setting for: " + manager.ManagerKey);
  // A manager marked HasUnlocked gets level 1 and one activation. Otherwise the level is only
  // lifted to the setting's minimum: level 0 with a StartLevel of 3 becomes 3.
  if (manager.HasUnlocked) {
    card.Level = 1;
    card.ActivatedCount = 1;
  } else if (card.Level < setting->StartLevel) {
    card.Level = setting->StartLevel;
  }
  RateMarks::EverythingChanged();
}

}  // namespace

Engine::Ptr<ManagerState> ManagerStateController::FindOrCreateManagerState(std::string_view key,
                                                                           std::string_view locationId) {
  // Without a game state the card is null too, and the error is logged just the same.
  auto card = gameState() ? gameState()->FindOrCreateManagerState(key, locationId) : nullptr;
  if (!card) Quelmar::Dev::LogError("Could not find ManagerState for: " + std::string(key));
  return card;
}

void ManagerStateController::Started() {
  GameEvents::OnPrestige.Subscribe(*this, [](const auto& location) { EndBoostsOnRenovation(location); });
  RepairPlacedManagerLevels();
}

void ManagerStateController::Step() {
  if (!gameState() || !TimerManager::Instance()) return;
  const Engine::Ptr<GrowLocationState> location =
      gameState()->FindLocationState(gameState()->CurrentLocationId);
  if (!location) return;
  // By position, since whoever hears of a boost's end may place or remove a manager.
  for (std::size_t position = 0; position < location->Managers.size(); position++) {
    // The pointer is held by value, so the manager outlives its removal from the list while
    // AdvanceCycle runs.
    if (const Engine::Ptr<ManagerLocationState> manager = location->Managers[position])
      AdvanceCycle(*manager, *TimerManager::Instance());
  }
}

Engine::Ptr<CardState> ManagerStateController::FindOrCreateCard(std::string_view key,
                                                                std::string_view locationId) {
  return FindOrCreateManagerState(key, locationId);
}

void ManagerStateController::RepairPlacedManagerLevels() {
  for (const auto& location : EconomyQueries::AllUnlockedNonEventLocations()) {
    for (const auto& manager : location->Managers) {
      if (!manager) continue;
      const auto& card = gameState()->FindOrCreateManagerState(manager->ManagerKey, location->LocationId);
      // Unlocked cards are passed over, so neither of the two runs resets a level that the player
      // has earned.
      if (card && !card->IsUnlocked()) RepairLevel(*manager, *card);
    }
  }
}

void ManagerStateController::EndBoostsOnRenovation(const Engine::Ptr<GrowLocationState>& location) {
  if (!location || !TimerManager::Instance()) return;
  for (const auto& manager : location->Managers) {
    if (!manager) continue;
    // The boost is asked about while its timer still exists. Only a running one takes back its
    // reuse step, and the cooldown timer is left alone.
    if (manager->IsBoostActive()) manager->managerReuseLogic().TakeBackReuseStep();
    TimerManager::Instance()->RemoveTimer(manager->ActiveTimerId());
  }
}

}  // namespace Tovra
