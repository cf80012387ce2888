#pragma once

#include "game/Core/Service.h"
#include "game/Forward.h"

namespace Tovra {

// What both records and components know without asking a manager. The managers' own names are for code that
// knows only this base: ours calls TimerManager::Instance().
struct CommonServices {
  static Service<GameScene> gameScene() { return {}; }
  static Service<GameStateManager> gameStateManager() { return {}; }
  static Service<LocalizationManager> localizationManager() { return {}; }
  static Service<GameSettingsManager> gameSettingsManager() { return {}; }
  static Service<PopupController> popupController() { return {}; }
  static Service<AssetManager> assetManager() { return {}; }
  static Service<InventoryManager> inventoryManager() { return {}; }
  static Service<GameStateQuery> gameStateQuery() { return {}; }
  static Service<TimerManager> timerManager() { return {}; }
  static Service<AnalyticsManager> analyticsManager() { return {}; }
  static Service<EventManager> eventManager() { return {}; }

  // The tunables of the current configuration.
  static const DefaultSettings& defaultSettings();
};

}  // namespace Tovra
