/*
 * Sends a player's facts to a server and records the conversion value it replies with.
 * ProcessConversionValueData writes the facts as JSON, and Ask posts them, then updates the saved
 * record and the service log if the value has risen.
 */
#include "game/Managers/Attribution/ConversionValueController.h"

#include "engine/Records/Json.h"
#include "engine/Scene/Registration.h"
#include "game/Core/ServiceLog.h"
#include "game/Managers/Attribution/ConversionValueInputData.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/FormPost.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ConversionValueController> RegisteredConversionValueController;

Engine::Routine<> Ask(std::string data) {
  const std::optional<std::string> reply =
      co_await PostUntilTaken(Consent::Recipient::ConversionValues, std::move(data));
  // Fetched after the wait, since the saved game may be gone by then.
  const auto recorded = ConversionValueController::GetLocalConversionVaueData();
  if (!reply || !recorded) co_return;
  const std::optional<int> value = Strings::ToNumber<int>(*reply);
  if (!value) {
    Quelmar::Dev::LogError("The reply is no conversion value");
    co_return;
  }
  // The value never falls: with 5 recorded, a reply of 5 or 3 changes nothing, and 7 is kept and
  // logged.
  if (*value <= recorded->CurrentConversionValue) co_return;
  recorded->CurrentConversionValue = *value;
  recorded->ConversionValueLastUpdatedStamp = TimeManager::Time();
  ServiceLog::Write(OutsideService::ConversionValues, "updateConversionValue", {{"value", *value}});
}

}  // namespace

Engine::Ptr<ConversionValueStateData> ConversionValueController::GetLocalConversionVaueData() {
  if (!gameState()) return nullptr;
  // A reference, so a record created here is stored in the saved game.
  auto& recorded = gameState()->Commerce->ConversionValueData;
  if (!recorded) recorded = Engine::MakePtr<ConversionValueStateData>();
  return recorded;
}

Engine::Routine<> ConversionValueController::ProcessConversionValueData(
    const ConversionValueInputData& player) {
  // The JSON is made during this call, so the player's data need not outlive it.
  return Ask(Engine::Json::Write(player));
}

}  // namespace Tovra
