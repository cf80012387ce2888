/*
 * Registers two lessons whose conditions turn on the generators of the unlocked countries. One
 * looks across all of them through a shared search, the other at Mars and one of its towns.
 * Nothing is cached, so each call reads the saved game as it then stands.
 */
#include <algorithm>

#include "game/Economy/Purchases/GeneratorOffers.h"
#include "game/Managers/Lessons/Lesson.h"
#include "game/Managers/Lessons/LessonMarks.h"
#include "game/Setting/CountryIds.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedGuidance.h"

// What older countries' cash can light.
namespace Tovra {
namespace {

constexpr std::string_view FirstTownOnMars = "31";

template <class Condition>
bool IsAnyOpenCountry(Condition condition) {
  // Entries without a state and locked countries are skipped before the condition sees their id.
  // With no open country the answer is false.
  return std::ranges::any_of(BaseComponent::gameState()->Business->AllCountriesState, [&](const auto& entry) {
    return entry.second && entry.second->IsUnlocked && condition(entry.first);
  });
}

const LessonRegistration PowerLessons{
    {.Number = 25,
     .Name = "PowerStationTutorial",
     .Mark = InTown<&SavedGuidance::HasUpgradedPowerStation>,
     .IsDue =
         [] {
           return IsAnyOpenCountry([](const std::string& id) {
             return GeneratorOffers::CountReadyGenerators(id) > 0 ||
                    GeneratorOffers::GetGeneratorCubes(id) > 0;
           });
         },
     .IsKnown =
         [] {
           // Two cubes must be in the same country. One cube in each of two countries makes the
           // lesson due but not known; two in one country make it both.
           return IsAnyOpenCountry(
               [](const std::string& id) { return GeneratorOffers::GetGeneratorCubes(id) >= 2; });
         },
     .HasScreen = true},
    {.Number = 28,
     .Name = "MarsTutorial",
     .Mark = InTown<&SavedGuidance::HasCompletedMarsTutorial>,
     // Until then even its first town is dark.
     .IsDue =
         [] {
           const auto& country = BaseComponent::gameState()->FindCountryState(CountryIds::Mars);
           return country && country->IsUnlocked &&
                  !GeneratorOffers::IsLocationBlockedByPowerStation(CountryIds::Mars, FirstTownOnMars);
         },
     .IsKnown =
         [] {
           const auto& town = BaseComponent::gameState()->FindLocationState(FirstTownOnMars);
           // The profit is that of the town's whole country. An unlocked town is not enough while
           // that is still 0.
           return town && town->IsUnlocked && town->countryState()->ProfitPerSecond() > 0;
         },
     .HasScreen = true}};

}  // namespace
}  // namespace Tovra
