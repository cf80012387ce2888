#include "game/UI/Popup/AutoOpenPopupController.h"

#include <algorithm>
#include <vector>

#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Presentation.h"
#include "game/Managers/Places/IdleIncomeManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<AutoOpenPopupController> RegisteredAutoOpenPopupController;

constexpr int FramesToSettle = 3;

std::vector<AutoOpenPopupEntry>& Entries() {
  static std::vector<AutoOpenPopupEntry> entries;
  return entries;
}

// What was earned meanwhile comes first, and would close whatever is open.
bool IsNothingInTheWay() {
  const Service<IdleIncomeManager> welcome;
  return !Presentation::Current().IsScreenInTheWay() && !(welcome && welcome->WaitingToShow());
}

}  // namespace

AutoOpenPopupRegistration::AutoOpenPopupRegistration(const AutoOpenPopupEntry& entry) {
  Entries().insert(std::ranges::upper_bound(Entries(), entry.Priority, {}, &AutoOpenPopupEntry::Priority),
                   entry);
}

void AutoOpenPopupController::Started() { StartRoutine(WaitToAutoOpenPopups()); }

Engine::Routine<> AutoOpenPopupController::WaitToAutoOpenPopups() {
  co_await Engine::NextFrame();
  co_await Engine::Until([] { return !TimeManager::IsSyncing(); });
  co_await Engine::Until(IsNothingInTheWay);
  co_await Engine::Seconds(1);
  do {
    co_await Engine::Until(IsNothingInTheWay);
    for (int frame = 0; frame < FramesToSettle; frame++) co_await Engine::NextFrame();
  } while (!IsNothingInTheWay());
  TryAutoOpenPopup();
}

void AutoOpenPopupController::TryAutoOpenPopup() {
  if (!Presentation::Current().MayOpenUnasked()) return;
  const auto entry = std::ranges::find_if(Entries(), [](const AutoOpenPopupEntry& candidate) {
    return Screens::Exists(candidate.Screen) && candidate.ShouldOpen();
  });
  if (entry != Entries().end()) entry->Open();
}

}  // namespace Tovra
