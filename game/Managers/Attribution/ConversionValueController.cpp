#include "game/Managers/Attribution/ConversionValueController.h"

#include <utility>

#include "engine/Records/Json.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/AdNetwork.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/ServiceLog.h"
#include "game/LocalConfig.h"
#include "game/Managers/Attribution/ConversionValueInputData.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/FormPost.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/PurchaseState.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ConversionValueController> RegisteredConversionValueController;

std::string ServerEndpointUrl() {
  return LocalConfig::Instance() ? LocalConfig::Instance()->GetString("conversionValueUrl", "") : "";
}

// Later nobody asks for the value any more.
bool ShouldTrack() {
  const auto& game = BaseComponent::gameState();
  const DefaultSettings& defaults = BaseComponent::defaultSettings();
  return game && !defaults.DisableQuelmarConversionValue && !ServerEndpointUrl().empty() &&
         TimeManager::TimeSince(game->Account->InstallTimestamp) <= defaults.SKADTimingCutoff;
}

ConversionValueStateData& Recorded() {
  auto& recorded = BaseComponent::gameState()->Commerce->ConversionValueData;
  if (!recorded) recorded = Engine::MakePtr<ConversionValueStateData>();
  return *recorded;
}

}  // namespace

void ConversionValueController::OnRewardedAdReceivedRewardEvent(const AdValue& value) {
  if (!Instance() || !ShouldTrack()) return;
  Recorded().AdViewTiming.push_back({TimeManager::Time(), value.Revenue()});
  Instance()->CheckForUpdateFromEvent("ad_view");
}

void ConversionValueController::Started() {
  BaseGameManager::Started();
  GameEvents::OnPurchase.Subscribe(*this, [this](const GameEvents::PurchaseOutcome& outcome) {
    if (!outcome.isSuccess || !ShouldTrack() || gameState()->Commerce->Purchases.empty()) return;
    const PurchaseState& purchase = *gameState()->Commerce->Purchases.back();
    Recorded().PurchaseTiming.push_back({purchase.Timestamp, purchase.ProductId, purchase.PriceUSD});
    CheckForUpdateFromEvent("purchase");
  });
  const auto checkWithoutRevenue = [this](std::string_view event) {
    if (defaultSettings().SKADEnableForNonRevenueEvents && ShouldTrack()) CheckForUpdateFromEvent(event);
  };
  GameEvents::OnPlotAssigned.Subscribe(*this, [=](int) { checkWithoutRevenue("plant"); });
  GameEvents::OnReturnFromIdle.Subscribe(*this, [=](const Timestep&) { checkWithoutRevenue("return"); });
}

void ConversionValueController::CheckForUpdateFromEvent(std::string_view event) {
  const auto data = ConversionValueInputData::OfPlayer(Recorded(), event);
  Engine::Routines::Start(_question.emplace(), ProcessConversionValueData(Engine::Json::Write(data)));
}

Engine::Routine<> ConversionValueController::ProcessConversionValueData(std::string data) {
  const std::optional<std::string> reply = co_await PostUntilTaken(ServerEndpointUrl(), std::move(data));
  if (!reply || !gameState()) co_return;
  const std::optional<int> value = Strings::ToNumber<int>(*reply);
  if (!value) {
    Quelmar::Dev::LogError("The reply is no conversion value");
    co_return;
  }
  ConversionValueStateData& recorded = Recorded();
  if (*value <= recorded.CurrentConversionValue) co_return;
  recorded.CurrentConversionValue = *value;
  recorded.ConversionValueLastUpdatedStamp = TimeManager::Time();
  ServiceLog::Write(OutsideService::ConversionValues, "updateConversionValue", {{"value", *value}});
}

}  // namespace Tovra
