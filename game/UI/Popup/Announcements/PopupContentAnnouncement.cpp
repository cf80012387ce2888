#include "game/UI/Popup/Announcements/PopupContentAnnouncement.h"

#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Presentation.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupContentAnnouncement> RegisteredPopupContentAnnouncement;

constexpr std::string_view CooldownId = "announcement_cooldown";
constexpr double CooldownSeconds = 86400;
constexpr double SecondsToSettle = 2;

// The window is configured as such.
float Now() { return static_cast<float>(TimeManager::Time()); }

bool IsOver() { return BaseComponent::defaultSettings().NewContentEnd < Now(); }

bool IsDue() {
  const DefaultSettings& defaults = BaseComponent::defaultSettings();
  if (TimeManager::IsSyncing() || defaults.NewContentStart > Now() ||
      PopupContentAnnouncement::CooldownTimeRemaining() > 0 ||
      BaseComponent::gameState()->GetHighestVisitedLocationId() < defaults.NewContentMinLocation)
    return false;
  const auto& event = EventManager::CurrentLocationEventState();
  return !event || event->HasCompletedTutorials();
}

bool IsPlayerFree() {
  return !Presentation::Current().IsScreenInTheWay() && !TutorialGates::IsAnyTutorialActive();
}

}  // namespace

double PopupContentAnnouncement::CooldownTimeRemaining() {
  return TimerManager::Instance()->GetTimeLeft(CooldownId);
}

bool PopupContentAnnouncement::CheckToShowAnnouncement() {
  if (IsOver() || gameState()->GetHighestVisitedLocationId() > defaultSettings().NewContentMaxLocation)
    return false;
  TimerManager::Instance()->SetTimeLeft(CooldownId, CooldownSeconds);
  Show();
  return true;
}

void PopupContentAnnouncement::OnMapClicked() {
  Hide();
  // What is new follows on the last town of those whom it is announced to.
  const auto& town =
      GameSettingsManager::FindLocation(std::to_string(defaultSettings().NewContentMaxLocation + 1));
  Screens::Show("SingleCountryMapPopup", {.Key = town ? town->CountryId : "", .Source = "announcement"});
}

void PopupContentAnnouncement::Started() { StartRoutine(Announce()); }

void PopupContentAnnouncement::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("OnMapClicked", &PopupContentAnnouncement::OnMapClicked);
}

Engine::Routine<> PopupContentAnnouncement::Announce() {
  while (!IsOver()) {
    while (!IsDue()) co_await Engine::Seconds(1);
    co_await Engine::Until(IsPlayerFree);
    co_await Engine::Seconds(SecondsToSettle);
    co_await Engine::Until(IsPlayerFree);
    if (!CheckToShowAnnouncement()) co_return;
  }
}

}  // namespace Tovra
