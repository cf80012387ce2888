/*
 * Opens, updates and removes side gigs by the schedule, through one handler for each type. Boot-up
 * collects the handlers and starts them if side gigs are enabled; from then on a repeated check
 * suspends or resumes them, removes what is long over and offers them what is live. Once started
 * they never stop running, only the suspension changes. Most methods do nothing before that start.
 */
#include "game/Managers/SideGigs/SideGigManager.h"

#include <algorithm>
#include <iterator>

#include "engine/Core/Clock.h"
#include "engine/Records/EnumNames.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/SideGigSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<SideGigManager> RegisteredSideGigManager;

constexpr double SecondsBetweenChecks = 10;

std::string NameOf(ESideGigType type) { return std::string(Engine::EnumName(type)); }

}  // namespace

bool SideGigManager::IsEnabled() {
  return defaultSettings().SideGigEnabled || TestGroupManager::IsInGroup(TEST_GROUP_ID);
}

// Being enabled is a must, but either kind of progress is enough: too few locations are made up
// for by a high enough plot index.
bool SideGigManager::IsAvailable() {
  return IsEnabled() &&
         (EconomyQueries::LocationUnlockedCount() >= defaultSettings().SideGigLocationUnlockCount ||
          EconomyQueries::HighestAssignedPlotIndex() >= defaultSettings().SideGigTableRequirement);
}

std::vector<Engine::Ptr<SideGigSetting>> SideGigManager::GetLiveSideGigs() {
  std::vector<Engine::Ptr<SideGigSetting>> live;
  // Both ends count: a side gig from 100 to 200 is live at 100 and still at 200.
  std::ranges::copy_if(SideGigSetting::Scheduled(), std::back_inserter(live),
                       [now = TimeManager::Time()](const auto& gig) {
                         return gig->StartTimestamp <= now && now <= gig->EndTimestamp;
                       });
  return live;
}

void SideGigManager::CheckLiveSideGigs() {
  if (!_isRunning || !IsAvailable()) return;
  // The order matters: once the first has been opened, Check holds back the others.
  for (const auto& gig : GetLiveSideGigs()) Check(*gig);
}

void SideGigManager::Check(const SideGigSetting& gig) {
  const auto handler = _typeHandlers.find(gig.Type());
  if (handler == _typeHandlers.end())
    return Quelmar::Dev::LogError("Couldnt find handler for side gig type " + NameOf(gig.Type()));
  const bool isOpen = handler->second->IsOpenSideGig(gig);
  // Handlers of all types are asked, the side gig's own included, so that at most one is open
  // across types.
  const auto hasOpen = [](const auto& entry) { return entry.second->HasOpenSideGig(); };
  // It comes up again with the next check.
  if (!isOpen && std::ranges::any_of(_typeHandlers, hasOpen)) {
    for (const auto& [type, other] : _typeHandlers) other->TryReleaseOpenSideGig();
    return;
  }
  // One already open is passed on up to its end. A new one needs more time left than the window:
  // with a window of 3600 seconds it is entered with 3601 left, but not with 3600.
  if (isOpen || gig.EndTimestamp - TimeManager::Time() > defaultSettings().SideGigJoinWindow)
    handler->second->EnsureController(gig);
}

void SideGigManager::ApplyBootTimeSync(const Timestep& timeAway) {
  if (!_isRunning) return;
  for (const auto& [type, handler] : _typeHandlers) handler->ApplyBootTimeSync(timeAway);
}

void SideGigManager::OnBootupCompleted() {
  // Must come first, as nothing is started while there are no handlers.
  RefreshTypeHandlers();
  // Before they are told of the time away.
  RefreshRunningState();
  GameEvents::OnTournamentBanChanged.Subscribe(*this, &SideGigManager::CheckLiveSideGigs);
  Engine::Routines::Every(*this, 0, SecondsBetweenChecks, [this] {
    RefreshRunningState();
    // Before the check, since an expired side gig that is still held would keep a new one from
    // opening.
    RemoveExpiredSideGigs();
    CheckLiveSideGigs();
  });
}

void SideGigManager::OnConfigReloaded() {
  // Settings are renewed before controllers are restored, so that these meet the new ones.
  // Handlers that are not running yet are restored by their start below, and so not twice.
  if (_isRunning) {
    for (const auto& [type, handler] : _typeHandlers) {
      handler->RefreshControllerSettings();
      handler->RestoreControllersFromState();
    }
  }
  RefreshRunningState();
}

void SideGigManager::Step() {
  if (!_isRunning) return;
  // Ticks go on during a suspension; each handler must heed it by itself.
  for (const auto& [type, handler] : _typeHandlers) handler->Tick(Engine::Clock::Current().FrameSeconds());
}

void SideGigManager::RefreshTypeHandlers() {
  _typeHandlers.clear();
  for (const auto& handler : Engine::FindAllBelow<ISideGigTypeHandler>(Object(), Engine::Among::All)) {
    // The first handler found for a type stays, and a further one is logged and left out.
    if (!_typeHandlers.emplace(handler->SideGigType(), handler).second)
      Quelmar::Dev::LogError("Have multiple handlers for side gig type " + NameOf(handler->SideGigType()));
  }
}

void SideGigManager::RefreshRunningState() {
  const bool isEnabled = IsEnabled();
  if (_isRunning) {
    // Old suspension equal to the new isEnabled means a change: suspended and now enabled resumes,
    // not suspended and now disabled suspends. Otherwise the handlers are not called.
    if (std::exchange(_areTypeHandlersSuspended, !isEnabled) == isEnabled)
      for (const auto& [type, handler] : _typeHandlers) handler->SetSuspended(!isEnabled);
    return;
  }
  if (!isEnabled || _typeHandlers.empty()) return;
  _isRunning = true;
  // Three loops and not one: all handlers are initialized before any restores its controllers, and
  // all have restored before any hears events.
  for (const auto& [type, handler] : _typeHandlers) handler->Initialize();
  for (const auto& [type, handler] : _typeHandlers) handler->RestoreControllersFromState();
  for (const auto& [type, handler] : _typeHandlers) handler->SubscribeToEvents();
}

void SideGigManager::RemoveExpiredSideGigs() {
  if (!_isRunning) return;
  const std::int64_t now = TimeManager::Time();
  for (const auto& [type, handler] : _typeHandlers) {
    for (const auto& gig : handler->GetSideGigControllers()) {
      // The retention is 30 days of 86400 seconds, counted from the end. The list is the handler's
      // answer by value, so removing from the handler does not disturb the loop.
      if (now - gig->EndTimestamp() >= ENDED_SIDE_GIG_RETENTION_SECONDS) handler->RemoveSideGig(gig->Id());
    }
  }
}

}  // namespace Tovra
