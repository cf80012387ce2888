/*
 * Registers six lessons about raising rooms, staff, boosts, replanting and bottlenecks, each as a
 * set of small functions that LessonManager calls later. IsKnown is asked as long as a lesson has
 * not come and lets it pass silently; IsDue is asked only once the lesson could be called. The
 * conditions read the saved game and the current location afresh each time. Some lessons also wait
 * for the marks of others, so a mark that is renamed or set elsewhere can change when those come.
 */
#include <algorithm>
#include <utility>

#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Purchases/ManagerHiring.h"
#include "game/Managers/Lessons/Lesson.h"
#include "game/Managers/Lessons/LessonMarks.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/MilestoneSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/TheGame.h"

// What the rooms and their tables can do.
namespace Tovra {
namespace {

// Needs a current location, so it may be used only once the game has one.
GrowLocationState& Here() { return *TheGame().CurrentLocationState(); }

// A trigger without a setting counts as not reached, so whatever waits for it keeps waiting.
bool IsPast(std::string_view trigger) {
  const auto setting = TutorialTriggerSettings::ById(trigger);
  return setting && setting->AreConditionsMet();
}

// In any town: who has raised such a room long ago knows it in a new one, too.
template <auto Room>
bool HasEverRaised() {
  // A count of 1 is a room as it began, and 2 means that it has been raised once, which is enough.
  // Entries without a state, the tutorial location and events do not count.
  return std::ranges::any_of(TheGame().Business->AllGrowLocationsState, [](const auto& entry) {
    const auto& [id, town] = entry;
    // The first milestone of the list is where a room begins.
    return town && id != TutorialLocationId && !EventQueries::IsEventId(id) &&
           ((*town).*Room)->MilestoneCount() > 1;
  });
}

// The room has to be the one that produces least, and its next milestone affordable now, so that
// the player can follow the lesson at once.
bool IsWorthRaising(const RoomState& room, ManagerRoles role) {
  return GameStateQuery::Instance()->LowestProducingRole() == role && room.CanAffordNextMilestone();
}

// Null if the settings name no manager that exists. The staff lesson then counts as known.
Engine::Ptr<ManagerSetting> FirstManager() {
  return GameSettingsManager::FindManager(BaseComponent::defaultSettings().TutorialManagerKey);
}

// So that the income leaps with the first shift. Whoever always keeps enough plants does not wait for ever.
bool PaysForFirstShift() {
  // The post tried is the grow room's first plot group, with an empty key if there is none.
  const auto& rows = Here().GrowRoom->AllPlotGroups();
  const ManagerHiring::Post first{TheGame().CurrentLocationState(), ManagerRoles::GrowRoom,
                                  rows.empty() ? "" : rows.begin()->first};
  return first.PaysForShift() || IsPast("HUDAlerts");
}

// Adds up the shifts of all managers, so one manager sent twice and two sent once each both give
// 2, from which on the staff lesson is known.
int ShiftsStarted() {
  int count = 0;
  for (const auto& [key, card] : TheGame().Business->AllManagers) count += card->ActivatedCount;
  return count;
}

void GiveFirstBoost() {
  // Sets the mark and looks at its former value in one step, so a second call adds no second
  // boost. Pass calls this before it sets the same mark itself; the other way round, the boost
  // would never be added.
  if (std::exchange(TheGame().Guidance->HasCompletedBoostTutorial, true)) return;
  InventoryManager::AddItem(BaseComponent::defaultSettings().TutorialBoostKey, 1, "tutorial");
}

const LessonRegistration FloorLessons{
    {.Number = 1,
     .Name = "ProcessingTutorialManager",
     .Mark = InTown<&SavedGuidance::HasCompletedProcessingTutorial>,
     .IsDue = [] { return IsWorthRaising(*Here().ProcessingRoom, ManagerRoles::StockRoom); },
     .IsKnown = HasEverRaised<&GrowLocationState::ProcessingRoom>,
     .MayOpenVisit = true},
    {.Number = 2,
     .Name = "DispensaryTutorialManager",
     .Mark = InTown<&SavedGuidance::HasCompletedDispensaryTutorial>,
     .IsDue = [] { return IsWorthRaising(*Here().Dispensary, ManagerRoles::Dispensary); },
     .IsKnown = HasEverRaised<&GrowLocationState::Dispensary>,
     .MayOpenVisit = true},
    {.Number = 3,
     .Name = "ManagerTutorialManager",
     .Mark = InTown<&SavedGuidance::HasCompletedManagerTutorial>,
     .IsDue =
         [] {
           // Look asks IsKnown before this, and that lets the lesson pass where there is no first
           // manager, so the pointer is set by the time Look gets here. The manager's state, which
           // may be created by asking, is looked up only after the trigger and the planted tables
           // have been checked.
           return IsPast("Managers") && Here().AssignedPlotCount() > 0 &&
                  Here().FindOrCreateManager(*FirstManager())->IsUnlocked() && PaysForFirstShift();
         },
     // Where there is nobody to begin with, the staff would wait for ever.
     .IsKnown = [] { return ShiftsStarted() >= 2 || IsFromBeforeManagers() || !FirstManager(); },
     .MayOpenVisit = true,
     .Opens = Feature::Managers,
     .IsMarkedFirst = true},
    {.Number = 12,
     .Name = "BoostTutorialManager",
     .Mark = InTown<&SavedGuidance::HasCompletedBoostTutorial>,
     .IsDue =
         [] {
           // A multiplier above 1 means that a profit boost is running here already, and the
           // lesson waits until it has ended.
           return TheGame().Guidance->HasCompletedHUDAlertTutorial && IsPast("ProfitBoost") &&
                  ConsumableBoostManager::ActiveProfitMultiplier(TheGame().CurrentLocationId) <= 1;
         },
     .IsKnown = [] { return TheGame().Totals->TotalBoostsStarted >= 2 || HasOldInstall(); },
     .Give = GiveFirstBoost,
     .Opens = Feature::Boosts,
     .HasSign = true},
    {.Number = 16,
     .Name = "AutoReplantTutorialManager",
     .Mark = InTown<&SavedGuidance::HasCompletedAutoReplantTutorial>,
     .IsDue = [] { return IsPast("Replant") && Here().GrowRoom->ShouldShowAutoSort(); },
     .IsKnown = [] { return TheGame().Totals->TotalReplantCount >= 2 || HasOldInstall(); },
     .Opens = Feature::Tables,
     .HasSign = true,
     .IsMarkedFirst = true},
    {.Number = 17,
     .Name = "BottleneckTutorialManager",
     .Mark = InTown<&SavedGuidance::HasCompletedBottleneckTutorial>,
     .IsDue =
         [] {
           // These marks are also set for lessons that were passed over, so a player who needed no
           // words for them is not held up here.
           return TheGame().Guidance->HasCompletedDispensaryTutorial &&
                  TheGame().Guidance->HasCompletedProcessingTutorial &&
                  TheGame().Guidance->HasCompletedGoalsTutorial &&
                  Here().GrowRoom->HighestPlotPlanted() >= 2 &&
                  GameStateQuery::Instance()->IsProductionUnbalanced(Here().LocationId);
         },
     // The lesson after a renovation ends at the same screen.
     .IsKnown = [] { return TheGame().Guidance->HasCompletedPostRenovateTutorial; },
     .HasSign = true}};

}  // namespace
}  // namespace Tovra
