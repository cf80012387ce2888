/*
 * Registers the lessons of the main game, each with a function that brings a new game to the point
 * where its lesson is due. Most of them start from BuildTown and then change the one thing the
 * lesson is about, so their changes have to follow that call. Student runs the function before it
 * sets the marks of the lessons and saves. Where a Sign is named, Student taps that alert while no
 * step shows.
 */
#include <algorithm>

#include "bench/samples/Furnishing.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Tutorial/Course.h"

// The lessons of the main game.
namespace Tools::Lab {
namespace {

using Tovra::ManagerRoles;
using Played = ::Bench::PlayedGame;

constexpr double PocketMoney = 1e6;

// Looks up the current location on each call, so it has to be called after the town is built.
Tovra::GrowLocationState& Here() { return *State().CurrentLocationState(); }

// A first town that runs, with money to spend.
void BuildTown(Played& played) {
  ::Bench::Furnish(played, {.Rooms = 2, .Level = 40});
  State().CurrentCountryState()->SetCash(PocketMoney);
}

// Puts a furnished room back to its defaults. The automation is switched on afterwards, so that
// loading the defaults cannot undo it.
template <class Room>
void HoldBack(Room& room) {
  room.LoadDefaults();
  room.SetIsAutomated(true);
}

const CourseRegistration TownCourses{
    {.Lesson = "ProcessingTutorialManager",
     .Prepare =
         [](Played& played) {
           BuildTown(played);
           // Has to follow BuildTown, which would otherwise furnish the room after it was reset.
           HoldBack(*Here().ProcessingRoom);
         }},
    {.Lesson = "DispensaryTutorialManager",
     .Prepare =
         [](Played& played) {
           BuildTown(played);
           HoldBack(*Here().Dispensary);
         }},
    {.Lesson = "ManagerTutorialManager", .Prepare = BuildTown},
    {.Lesson = "LocationUnlockedTutorialManager", .Prepare = BuildTown},
    {.Lesson = "HUDAlertTutorialManager", .Prepare = BuildTown},
    {.Lesson = "GoalsTutorialManager", .Prepare = BuildTown, .Sign = "GoalTutorialReady"},
    {.Lesson = "BoostTutorialManager", .Prepare = BuildTown},
    {.Lesson = "SkillTreeTutorialManager",
     .Prepare =
         [](Played& played) {
           BuildTown(played);
           State().Business->SkillPoints = 5;
         }},
    {.Lesson = "DailyDealTutorialManager",
     .Prepare =
         [](Played& played) {
           ::Bench::Furnish(played, {.Rooms = 4});
           const auto& deals = Tovra::GameSettingsManager::Settings().DailyDeals;
           // The free deal is looked up in the settings, so its key and quantity follow them and
           // are not repeated here.
           const auto free = std::ranges::find_if(deals, [](const auto& deal) { return deal->IsFree(); });
           Tovra::DailyDealSlotState& first = *State().Commerce->DailyDealSlots.front();
           // A new state with the same index leaves nothing of an earlier offer in the slot, such
           // as a claim. The offer and its count are then filled in by hand.
           first = Tovra::DailyDealSlotState(first.Index);
           first.AssignedOffer = (*free)->Key;
           first.AssignedOfferDropCount = (*free)->MinQuantity;
         },
     .Sign = "DailyDealFree"},
    {.Lesson = "SocialTutorialManager",
     .Prepare =
         [](Played& played) {
           BuildTown(played);
           // Set after BuildTown, so whatever the furnishing has counted or named is replaced.
           State().Totals->TotalTablesPurchased = 150;
           State().Account->PlayerName.clear();
         },
     .Sign = "SocialTutorialReady"},
    {.Lesson = "AutoReplantTutorialManager",
     .Prepare =
         [](Played& played) {
           // The good seeds stand among weak ones.
           ::Bench::Furnish(played, {.Strains = {"Strain1", "Strain2", "Strain12"}});
         },
     .Sign = "Replant"},
    {.Lesson = "BottleneckTutorialManager",
     .Prepare = [](Played& played) { ::Bench::Furnish(played, {.Bottleneck = ManagerRoles::Dispensary}); },
     .Sign = "BottleneckTutorialReady"},
    {.Lesson = "CollectGoldenChickenTutorial",
     .Prepare =
         [](Played& played) {
           BuildTown(played);
           Tovra::GoldenChickenManager::UnlockGoldenChicken("1");
         }},
    {.Lesson = "CountryUnlockTutorial", .Prepare = [](Played& played) {
       for (const char* town : {"2", "3", "4", "5"}) ::Bench::BuildBusiness({.LocationId = town});
       BuildTown(played);
       // BuildTown leaves 1e6 in cash, so the larger sum has to be set after it.
       State().CurrentCountryState()->SetCash(1e30);
     }}};

}  // namespace
}  // namespace Tools::Lab
