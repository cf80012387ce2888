#include "game/Managers/Friends/ZendeskManager.h"

#include <chrono>
#include <cstdio>

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "game/Core/BaseComponent.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/WebAddress.h"

namespace Tovra {
namespace {

std::string EventBalance() {
  const auto& event = EventQueries::LiveOrActiveEventSetting();
  return event && event->BalanceSettings() ? event->BalanceSettings()->VersionId : "None";
}

std::string InstallDate(std::int64_t seconds) {
  const std::chrono::year_month_day date(
      std::chrono::floor<std::chrono::days>(std::chrono::sys_seconds(std::chrono::seconds(seconds))));
  char text[32];
  std::snprintf(text, sizeof text, "%04d-%02u-%02u", static_cast<int>(date.year()),
                static_cast<unsigned>(date.month()), static_cast<unsigned>(date.day()));
  return text;
}

}  // namespace

bool ZendeskManager::HasHelpCenter() { return !GameSettingsManager::Defaults().FaqUrl.empty(); }

bool ZendeskManager::HasSupport() { return !GameSettingsManager::Defaults().SupportEmail.empty(); }

void ZendeskManager::OpenHelpCenter() {
  Engine::Platform::Current().device().OpenWebAddress(GameSettingsManager::Defaults().FaqUrl);
}

void ZendeskManager::OpenSupport() {
  std::string letter = "\r\n\r\n--\r\n";
  for (const auto& [field, text] : CustomFields()) letter.append(field).append(": ").append(text) += "\r\n";
  Engine::Platform::Current().device().OpenWebAddress(
      "mailto:" + GameSettingsManager::Defaults().SupportEmail +
      "?subject=Tovra&body=" + EscapedForAddress(letter));
}

std::vector<std::pair<std::string_view, std::string>> ZendeskManager::CustomFields() {
  GameState& game = *BaseComponent::gameState();
  const auto& location = game.CurrentLocationState();
  const std::string& configuration = GameSettingsManager::Settings().SettingID;
  const auto& place = GameSettingsManager::CurrentLocationSettings();
  return {{"player id", game.Account->PlayerID()},
          {"app version", std::string(BuildInfoManager::VersionString())},
          {"configuration", configuration.empty() ? "Unknown" : configuration},
          {"event balance", EventBalance()},
          {"platform", BuildInfoManager::Platform()},
          {"install date", InstallDate(game.Account->InstallTimestamp)},
          {"VIP", VIPManager::IsVipUser() ? "true" : "false"},
          {"tables", location ? std::to_string(location->AssignedPlotCount()) : ""},
          {"highest location", EconomyQueries::HighestUnlockedLocation()},
          {"tournament ban", game.Account->IsTournamentBanned ? "true" : "false"},
          {"location name", place ? place->Name.English : ""}};
}

}  // namespace Tovra
