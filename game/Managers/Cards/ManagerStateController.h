#pragma once

#include "game/Managers/Cards/CardManager.h"

namespace Tovra {

// Keeps the manager cards, and moves the managers of the current location through their boost cycle.
class ManagerStateController final : public CardManager<ManagerStateController> {
 public:
  // After the timers, and before the panels that show them.
  static constexpr int StepOrder = -10;

  // Logs an error where none can be had.
  static Engine::Ptr<ManagerState> FindOrCreateManagerState(std::string_view key,
                                                            std::string_view locationId = {});

  void Started() override;
  void Step() override;
  void OnBootupCompleted() override { RepairPlacedManagerLevels(); }

 private:
  friend CardManager;

  static Engine::Ptr<CardState> FindOrCreateCard(std::string_view key, std::string_view locationId);
  static void RepairPlacedManagerLevels();
  static void EndBoostsOnRenovation(const Engine::Ptr<GrowLocationState>& location);
};

}  // namespace Tovra
