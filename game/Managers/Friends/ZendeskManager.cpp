/*
 * Sends players to help, through the support desk where one is set and otherwise through a web
 * page and a prepared letter. With a desk, one routine waits for a game state, names the player to
 * the desk and then asks about once a minute for unread answers. A second one finds out whether he
 * has any requests at all, and switches the first one's asking on. What the desk answers passes
 * through the main thread before it touches the manager's fields. A visit to the support screen
 * clears the unread mark and voids unread checks that are still on their way.
 */
#include "game/Managers/Friends/ZendeskManager.h"

#include <algorithm>
#include <chrono>
#include <cstdio>

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Managers/Time/CoroutineManager.h"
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

const Engine::ComponentRegistration<ZendeskManager> RegisteredZendeskManager;

std::string EventBalance() {
  // "None" stands both for no event and for an event without balance settings, so both are tested
  // before the version is read.
  const auto& event = EventQueries::LiveOrActiveEventSetting();
  return event && event->BalanceSettings() ? event->BalanceSettings()->VersionId : "None";
}

// Takes seconds since the epoch and gives the day in UTC, not in the player's own zone. 86399
// still falls on the first day, 86400 on the second.
std::string InstallDate(std::int64_t seconds) {
  const std::chrono::year_month_day date(
      std::chrono::floor<std::chrono::days>(std::chrono::sys_seconds(std::chrono::seconds(seconds))));
  char text[32];
  std::snprintf(text, sizeof text, "%04d-%02u-%02u", static_cast<int>(date.year()),
                static_cast<unsigned>(date.month()), static_cast<unsigned>(date.day()));
  return text;
}

using Requests = std::optional<std::vector<SupportDesk::Request>>;

// Needs a desk, so callers test for one first. The requests are copied into the task for the main
// thread, because the desk's reference need not outlast its call.
void AskForRequests(std::function<void(const Requests&)> callback) {
  SupportDesk::Current()->GetAllRequests([callback = std::move(callback)](const Requests& requests) {
    CoroutineManager::ExecuteOnMainThread([callback, requests] { callback(requests); });
  });
}

}  // namespace

// Tells beforehand whether OpenHelpCenter has anything to open, and so follows the same choice:
// the desk first, then the page.
bool ZendeskManager::HasHelpCenter() {
  return SupportDesk::Current() || !GameSettingsManager::Defaults().FaqUrl.empty();
}

bool ZendeskManager::HasSupport() {
  return SupportDesk::Current() || !GameSettingsManager::Defaults().SupportEmail.empty();
}

void ZendeskManager::OpenHelpCenter() {
  if (SupportDesk* desk = SupportDesk::Current()) return desk->OpenHelpCenter();
  Engine::Platform::Current().device().OpenWebAddress(GameSettingsManager::Defaults().FaqUrl);
}

void ZendeskManager::OpenSupport() {
  if (SupportDesk* desk = SupportDesk::Current()) {
    if (ZendeskManager* self = Instance().Get()) {
      // An unread check that was sent with the old count no longer matches in WatchTickets. One
      // sent at 2 is dropped once this makes it 3.
      self->_visits++;
      // He may write his first request there, so the watch begins even if FindTickets has found
      // none. It also ends the loop of FindTickets.
      self->_isWatching = true;
      self->_hasUnreadTickets = false;
    }
    return desk->OpenSupport(CustomFields());
  }
  std::string letter = "\r\n\r\n--\r\n";
  // Each fact becomes a line such as "VIP: true". The letter is escaped as a whole afterwards,
  // line ends included, since a mailto address cannot hold them as they are.
  for (const auto& [field, text] : CustomFields()) letter.append(field).append(": ").append(text) += "\r\n";
  Engine::Platform::Current().device().OpenWebAddress(
      "mailto:" + GameSettingsManager::Defaults().SupportEmail +
      "?subject=Tovra&body=" + EscapedForAddress(letter));
}

void ZendeskManager::CreateTicket() {
  if (SupportDesk* desk = SupportDesk::Current()) desk->OpenNewRequest();
}

// Reads the account without a test, so with a desk a game state must be there. WatchTickets waits
// for it before it calls this.
void ZendeskManager::AssignPIDUsername() {
  if (SupportDesk* desk = SupportDesk::Current()) desk->Identify(gameState()->Account->PlayerID());
}

void ZendeskManager::CheckForUnreadTickets(std::function<void(bool)> callback) {
  if (!SupportDesk::Current()) return callback(false);
  AskForRequests([callback = std::move(callback)](const Requests& requests) {
    // A failure and an empty list both give false; one request with something unread is enough for
    // true.
    callback(requests && std::ranges::any_of(*requests, &SupportDesk::Request::HasUnread));
  });
}

// Needs a game state. The location and its settings may be missing, and then their fields stay
// empty.
SupportDesk::Facts ZendeskManager::CustomFields() {
  GameState& game = *gameState();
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

void ZendeskManager::Started() {
  BaseGameManager::Started();
  if (SupportDesk::Current()) StartRoutine(WatchTickets());
}

Engine::Routine<> ZendeskManager::WatchTickets() {
  co_await Engine::Until([] { return bool(gameState()); });
  AssignPIDUsername();
  StartRoutine(FindTickets());
  // An answer may come when the manager is gone, so the callback tests this reference before it
  // uses the fields.
  const Engine::Ref<ZendeskManager> self(*this);
  while (true) {
    // Once something unread is known, asking rests until OpenSupport clears the mark.
    co_await Engine::Until([this] { return _isWatching && !_hasUnreadTickets; });
    CheckForUnreadTickets([self, visits = _visits](bool isUnread) {
      if (self && self->_visits == visits) self->_hasUnreadTickets = isUnread;
    });
    // The pause does not depend on the answer, so a desk that stays silent cannot stop later
    // checks.
    co_await Engine::Seconds(SUPPORT_CHECK_FREQUENCY);
  }
}

Engine::Routine<> ZendeskManager::FindTickets() {
  const Engine::Ref<ZendeskManager> self(*this);
  // Without an answer, nobody knows whether he has ever written.
  while (!_isWatching && !_hasAnswer) {
    // A failure leaves both flags alone, and the loop asks again after the pause. An empty list
    // ends the loop without starting the watch.
    AskForRequests([self](const Requests& requests) {
      if (!self || !requests) return;
      self->_hasAnswer = true;
      if (!requests->empty()) self->_isWatching = true;
    });
    co_await Engine::Seconds(SUPPORT_CHECK_FREQUENCY);
  }
}

}  // namespace Tovra
