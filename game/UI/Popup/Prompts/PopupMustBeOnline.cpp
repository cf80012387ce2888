/*
 * Keeps the game behind a screen while there is no connection. The screen opens at the start if
 * the server's time has not been set in this session or the device is offline, and a routine opens
 * it again after later losses. Nothing here closes it when the connection returns: it takes a tap
 * on retry and a time sync that succeeds.
 */
#include "game/UI/Popup/Prompts/PopupMustBeOnline.h"

#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/DeviceStateManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupMustBeOnline> RegisteredPopupMustBeOnline;

constexpr double CheckSeconds = 3;
constexpr int RetryTimeoutSeconds = 5;

}  // namespace

void PopupMustBeOnline::RetryClicked() {
  _toggle->Show("Loading");
  const auto answer = [self = Engine::Ref<PopupMustBeOnline>(this)](const TimeSyncResult& result) {
    // The sync can outlast the popup, so the answer does nothing once the popup is gone.
    if (!self) return;
    if (!result.Success) return self->_toggle->Show("Offline");
    AnalyticsManager::Send("offline_prompt_retry_success", {{"time_away", result.Delta}});
    self->Hide();
  };
  TimeManager::Instance()->SyncServerTime(answer, RetryTimeoutSeconds);
}

void PopupMustBeOnline::Started() {
  if (!TimeManager::ServerTimeSetThisSession || !DeviceStateManager::IsConnectedToInternet()) Show();
  Engine::Routines::Every(*this, CheckSeconds, CheckSeconds, [this] {
    // Showing it again would send the analytics event every 3 seconds and turn the "Loading" page
    // back to "Offline".
    if (!IsVisible() && !DeviceStateManager::IsConnectedToInternet()) Show();
  });
}

void PopupMustBeOnline::OnShow() {
  _toggle->Show("Offline");
  AnalyticsManager::Send("offline_prompt");
}

void PopupMustBeOnline::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Toggle", _toggle);
  f("RetryClicked", &PopupMustBeOnline::RetryClicked);
}

}  // namespace Tovra
