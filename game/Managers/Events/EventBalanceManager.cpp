/*
 * Downloads balance files by key and puts them into a shared store, from which GetEventBalance
 * reads. Requests for a key go through StartOrJoinCheck, which hands out the running check or
 * starts one on the manager, so the download does not depend on who asked. The checks at start and
 * on return to the game are unforced and concern the live or active event; the two awaitable
 * methods force a download if they start one.
 */
#include "game/Managers/Events/EventBalanceManager.h"

#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Downloads/ContentAddresses.h"
#include "game/Downloads/DocumentCheck.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/BearableSizes.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/EventBalanceStore.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<EventBalanceManager> RegisteredEventBalanceManager;

// Parses and tests at once, but fills the store when the returned function is called. The file is
// stored under the key that was asked for, whatever key it names itself.
DocumentCheck::Apply Read(const std::string& balanceKey, std::string_view json) {
  const auto balance = EventBalanceStore::Parse(json);
  BearableSizes::Expect(*balance);
  // Every key of the file may be left out, so any JSON object reads as one.
  if (balance->BalanceKey.empty() && balance->EventType.empty() && balance->AllPlots.empty()) {
    throw std::runtime_error("It has no balance key, no kind of event and no tables.");
  }
  return [balanceKey, balance] { EventBalanceStore::Put(balanceKey, balance); };
}

}  // namespace

const Engine::Ptr<EventBalanceSetting>& EventBalanceManager::GetEventBalance(std::string_view balanceKey) {
  return EventBalanceStore::Find(balanceKey);
}

bool EventBalanceManager::IsDownloadingConfig(std::string_view balanceKey) {
  return RunningCheck(balanceKey).IsRunning();
}

// The key is taken by value, because the routine goes on after the caller's own string may be
// gone.
Engine::Routine<> EventBalanceManager::GetEventBalanceAsync(std::string balanceKey) {
  co_await Engine::NextFrame();
  if (HasBalanceLocally(balanceKey)) co_return;
  // A check that is under way may end with its change test.
  co_await Engine::Ended(RunningCheck(balanceKey));
  // Looked up again after the wait: the check that just ended may have brought the file, and a
  // forced one is needed only if it did not.
  if (!HasBalanceLocally(balanceKey)) co_await Engine::Ended(StartOrJoinCheck(balanceKey, true));
}

Engine::Routine<> EventBalanceManager::DownloadConfig(std::string balanceKey) {
  co_await Engine::NextFrame();
  co_await Engine::Ended(StartOrJoinCheck(balanceKey, true));
}

void EventBalanceManager::CheckForNewConfig() {
  if (!EventManager::Instance()) return;
  if (const auto& event = EventManager::LiveOrActiveEventSetting())
    StartOrJoinCheck(event->BalanceKey(), false);
}

// What was read before may stem from other preferences, or from none.
void EventBalanceManager::Created() { EventBalanceStore::Forget(); }

// Nothing is checked before the boot has completed, nor after a loss of focus with a known reason.
void EventBalanceManager::OnGameResumed() {
  if (_hasBootupCompleted &&
      GameStateManager::LostFocusReason == GameStateManager::AppBackgroundReason::Unknown) {
    CheckForNewConfig();
  }
}

// Gives an empty handle without a manager or for a key that was never checked. Handles of ended
// checks stay in the map until the next check of that key replaces them.
Engine::RoutineHandle EventBalanceManager::RunningCheck(std::string_view balanceKey) {
  if (!Instance()) return {};
  const auto found = Instance()->_checks.find(balanceKey);
  return found == Instance()->_checks.end() ? Engine::RoutineHandle() : found->second;
}

Engine::RoutineHandle EventBalanceManager::StartOrJoinCheck(const std::string& balanceKey,
                                                            bool forceDownload) {
  // A running check is joined as it is, even if it was started without force and this caller wants
  // a forced one.
  if (!Instance() || IsDownloadingConfig(balanceKey)) return RunningCheck(balanceKey);
  return Instance()->_checks[balanceKey] = Instance()->StartRoutine(DocumentCheck::Run(
             EventBalanceStore::CopiesOf(balanceKey), ContentAddresses::Balance(balanceKey), forceDownload,
             std::bind_front(Read, balanceKey)));
}

}  // namespace Tovra
