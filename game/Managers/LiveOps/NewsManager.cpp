/*
 * Finds out whether the news page has changed, opens it in the browser and leads page messages to
 * screens. A check puts the page's modification time in _latestNewsVersion; opening the page
 * copies that to the saved game, and the difference between the two is what counts as unseen.
 * CheckNewsInterval drives the checks for as long as it runs.
 */
#include "game/Managers/LiveOps/NewsManager.h"

#include "engine/Network/Network.h"
#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Presentation.h"
#include "game/Managers/Device/DeviceStateManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<NewsManager> RegisteredNewsManager;

void OpenInBrowser(const std::string& address) {
  Engine::Platform::Current().device().OpenWebAddress(address);
}

}  // namespace

void NewsManager::OnPageMessage(std::string_view message) {
  Quelmar::Dev::LogFormat("Message from browser: {0}", message);
  Presentation& screens = Presentation::Current();
  // Messages must match exactly, including case.
  if (message == "shop") {
    screens.ShowScreen("PopupStore", {}, "autopopup");
  } else if (message == "strains") {
    screens.ShowScreen("PopupStrains");
  } else if (message == "map") {
    screens.ShowScreen("SingleCountryMapPopup");
  } else if (message == "appstore") {
    OpenInBrowser(defaultSettings().AndroidAppStoreUrl);
  }
}

bool NewsManager::HasNews() { return !NewsUrl().empty() && defaultSettings().HideNews < 1; }

void NewsManager::ShowNews() const {
  // Before a check has succeeded there is no version to save, and the one seen last stays.
  if (HasUnseenNews()) SetLastNewsVersionSeen(_latestNewsVersion);
  OpenInBrowser(NewsUrl());
}

std::string NewsManager::NewsUrl() { return defaultSettings().NewsUrl; }

const std::string& NewsManager::LastNewsVersionSeen() { return gameState()->Guidance->LastNewsVersionSeen; }

void NewsManager::SetLastNewsVersionSeen(std::string version) {
  gameState()->Guidance->LastNewsVersionSeen = std::move(version);
}

bool NewsManager::HasUnseenNews() const {
  // The two are compared as text, not as dates, so any change counts, even to an earlier time.
  return !_latestNewsVersion.empty() && _latestNewsVersion != LastNewsVersionSeen();
}

void NewsManager::CheckForNews() {
  if (_isCheckingForNews || !DeviceStateManager::IsConnectedToInternet()) return;
  _isCheckingForNews = true;
  // While a check runs, and after one that failed, the version is empty and HasUnseenNews is
  // false.
  _latestNewsVersion.clear();
  // A HEAD request brings the headers without the page's body.
  Engine::Network::Fetch(*this, {.Method = Engine::HttpMethod::Head, .Url = NewsUpdatedUrl()},
                         [this](const Engine::HttpResponse& reply) {
                           // Cleared before the outcome is looked at, or one failed reply would
                           // block all later checks.
                           _isCheckingForNews = false;
                           if (reply.IsOk()) _latestNewsVersion = reply.LastModified;
                         });
}

Engine::Routine<> NewsManager::CheckNewsInterval() {
  constexpr std::string_view Timer = "news_check";
  constexpr double SecondsBetweenLooks = 30;
  // Whatever time the timer still had is dropped, so the first check comes at once.
  TimerManager::SetTimeLeft(Timer, 0);
  while (true) {
    if (TimerManager::GetTimeLeft(Timer) <= 0) {
      CheckForNews();
      // The wait starts anew even if CheckForNews returned early, as it does offline. The timer is
      // looked at every 30 seconds, so an interval of 100 leads to a check after about 120.
      TimerManager::SetTimeLeft(Timer, defaultSettings().NewsCheckInterval);
    }
    co_await Engine::Seconds(SecondsBetweenLooks);
  }
}

}  // namespace Tovra
