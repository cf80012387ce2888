/*
 * Keeps recent video revenues in the saved game and derives the high-value mark from them. A new
 * revenue is checked, recorded and followed by CheckConditionsChanged, which decides the mark,
 * sends it to analytics and triggers OnHVVUpdated. Recording depends on the mark as it was before
 * that decision, so the order matters.
 */
#include "game/Ads/HighValuableViewer.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "game/Core/Analytics.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/PlayedGame.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra {
namespace {

void UpdateAdsRevenueHistory(double revenue) {
  const DefaultSettings& settings = GameSettingsManager::Defaults();
  if (!settings.IsHighValueViewerEnabled) return;
  SavedCommerce& commerce = *PlayedGame::State()->Commerce;
  std::vector<double>& history = commerce.LastAdsRevenue();
  if (!commerce.IsHighValueViewer) {
    // Without the mark, a good video starts the history afresh and a lesser one is not recorded.
    // With a threshold of 0.5, 0.2 changes nothing and 0.6 makes the history {0.6}.
    if (revenue >= settings.HighValueViewerThresholdEnter) history = {revenue};
    return;
  }
  history.push_back(revenue);
  // At least one entry is kept, even if the setting is zero or negative. With a setting of 5, a
  // sixth entry pushes out the oldest.
  const auto longest = std::max(1, settings.HighValueViewerMinAdsCount);
  if (std::ssize(history) > longest) history.erase(history.begin(), history.end() - longest);
}

}  // namespace

void HighValuableViewer::UpdateLastFiveAdsRevenueHistory(double revenue) {
  // A single NaN or infinity in the history would spoil every average it takes part in, so such
  // values are turned away before they are recorded.
  if (!PlayedGame::State() || !std::isfinite(revenue) || revenue < 0)
    return Quelmar::Dev::LogError("UpdateAdsRevenueHistory has error " + std::to_string(revenue));
  UpdateAdsRevenueHistory(revenue);
  CheckConditionsChanged();
}

void HighValuableViewer::UpdateHighValuableViewer() {
  if (!PlayedGame::State()) return;
  const DefaultSettings& settings = GameSettingsManager::Defaults();
  SavedCommerce& commerce = *PlayedGame::State()->Commerce;
  std::vector<double>& history = commerce.LastAdsRevenue();
  if (!settings.IsHighValueViewerEnabled || VIPManager::IsVipUser()) {
    history.clear();
    commerce.IsHighValueViewer = false;
    return;
  }
  if (!commerce.IsHighValueViewer) {
    commerce.IsHighValueViewer = !history.empty() && history.back() >= settings.HighValueViewerThresholdEnter;
    return;
  }
  const double average = history.empty() ? 0
                                         : std::accumulate(history.begin(), history.end(), 0.0) /
                                               static_cast<double>(history.size());
  // A history that is still too short keeps the mark whatever its average. With a minimum of 3 and
  // an exit threshold of 0.3, {0.6, 0.1} keeps it, but {0.6, 0.1, 0.1} averages about 0.27 and
  // loses it.
  commerce.IsHighValueViewer = std::ssize(history) < settings.HighValueViewerMinAdsCount ||
                               average >= settings.HighValueViewerThresholdExit;
}

void HighValuableViewer::CheckConditionsChanged() {
  UpdateHighValuableViewer();
  if (const auto& state = PlayedGame::State())
    Analytics::SetUserProperty("is_hvv", state->Commerce->IsHighValueViewer ? "true" : "false");
  GameEvents::Trigger_OnHVVUpdated();
}

}  // namespace Tovra
