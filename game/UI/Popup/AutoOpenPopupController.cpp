#include "game/UI/Popup/AutoOpenPopupController.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/Application/Application.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Presentation.h"
#include "game/Managers/Places/IdleIncomeManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<AutoOpenPopupController> RegisteredAutoOpenPopupController;

// What the player has just collected flies to its balance.
constexpr double SecondsToLand = 1.6;

std::vector<AutoOpenPopupEntry>& Entries() {
  static std::vector<AutoOpenPopupEntry> entries;
  return entries;
}

// What was earned meanwhile comes first, and would close whatever is open.
bool IsNothingInTheWay() {
  const auto welcome = IdleIncomeManager::Instance();
  return !Presentation::Current().IsScreenInTheWay() && !(welcome && welcome->WaitingToShow());
}

}  // namespace

AutoOpenPopupRegistration::AutoOpenPopupRegistration(const AutoOpenPopupEntry& entry) {
  Entries().insert(std::ranges::upper_bound(Entries(), entry.Priority, {}, &AutoOpenPopupEntry::Priority),
                   entry);
}

void AutoOpenPopupController::Started() {
  Engine::Application::Current().OnAppEvent.Subscribe(*this, [this](Engine::AppEvent event) {
    if (event == Engine::AppEvent::Resumed) Note(&Occasions::HasReturned);
  });
  GameEvents::OnLocationChanged.Subscribe(*this, [this] { Note(&Occasions::HasTravelled); });
  Note(&Occasions::HasStarted);
}

bool AutoOpenPopupController::Occasions::Admit(const AutoOpenPopupEntry& entry) const {
  return HasStarted || (HasReturned && entry.OpensAfterPause) || (HasTravelled && entry.OpensAfterJourney);
}

void AutoOpenPopupController::Note(bool Occasions::*occasion) {
  _occasions.*occasion = true;
  _waiting.Stop();
  _waiting = StartRoutine(WaitToAutoOpenPopups());
}

Engine::Routine<> AutoOpenPopupController::WaitToAutoOpenPopups() {
  bool hasOffered = false;
  const auto isFree = [&hasOffered] {
    // The welcome leads there.
    hasOffered = hasOffered || Screens::IsVisible("PopupBoostExpired");
    return IsNothingInTheWay();
  };
  co_await Engine::NextFrame();
  co_await Engine::Until([] { return !TimeManager::IsSyncing(); });
  do {
    co_await Engine::Until(isFree);
    co_await Engine::Seconds(SecondsToLand);
  } while (!isFree());
  TryAutoOpenPopup(hasOffered);
}

void AutoOpenPopupController::TryAutoOpenPopup(bool hasOffered) {
  const Occasions occasions = std::exchange(_occasions, {});
  if (!Presentation::Current().MayOpenUnasked()) return;
  const auto entry = std::ranges::find_if(Entries(), [&](const AutoOpenPopupEntry& candidate) {
    return occasions.Admit(candidate) && (candidate.IsNews || !hasOffered) &&
           Screens::Exists(candidate.Screen) && candidate.ShouldOpen();
  });
  if (entry != Entries().end()) entry->Open();
}

}  // namespace Tovra
