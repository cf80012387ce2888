#include "game/Managers/Store/WebShopManager.h"

#include "game/Managers/Attribution/AdjustController.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/LinkActionWebShopPendingRewardModel.h"
#include "game/State/Store/WebShopManagerState.h"
#include "game/Util/JsonHelper.h"
#include "game/Util/Strings.h"

namespace Tovra {

bool WebShopManager::IsAvailable() {
  const DefaultSettings& defaults = GameSettingsManager::Defaults();
  const auto& game = BaseNonComponent::gameState();
  const auto& location = game && defaults.WebShopEnabled
                             ? game->FindLocationState(defaults.WebShopLocationRequirement)
                             : Engine::Ptr<GrowLocationState>();
  if (!location || !location->IsUnlocked) return false;
  const int renovations = defaults.WebShopLocationPrestigeCountRequirement;
  if (location->PrestigeCount != renovations) return location->PrestigeCount > renovations;
  const auto table = location->FindPlot(defaults.WebShopTableRequirement);
  return table && table->IsAssigned();
}

void WebShopManager::AddPendingRewardFromLinkAction(std::string_view link, std::string_view reward,
                                                    std::string_view source) {
  constexpr std::size_t MostLetters = 200;
  // Far beyond what anybody buys, so that no server fills the saved game.
  constexpr std::size_t MostOrders = 100;
  constexpr std::size_t MostBytes = 16 << 10;
  auto& orders = BaseNonComponent::gameState()->Commerce->WebShop->LinkActionWebShopPendingRewardModels;
  const auto pending = reward.empty() || reward.size() > MostBytes || orders.size() >= MostOrders
                           ? nullptr
                           : JsonHelper::Deserialize<LinkActionWebShopPendingRewardModel>(reward);
  if (!pending)
    return Quelmar::Dev::LogError(Strings::Format(
        "Could not add pending reward from link action with parameters: {0} {1} {2}",
        {Strings::Shorten(link, MostLetters), Strings::Shorten(reward, MostLetters), std::string(source)}));
  orders.push_back(pending);
  if (pending->IsOrder) AdjustController::TrackWebShopOrderPurchase(*pending);
}

}  // namespace Tovra
