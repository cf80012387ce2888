/*
 * Divides the strains into those that can be planted on a given table, those that are out of seeds
 * and those still locked. The first two carry their profit at that very table and are sorted by
 * it; the locked ones keep the order in which they were found. Events and the main game each have
 * their own saved direction.
 */
#include "game/Managers/Strains/StrainChoices.h"

#include <algorithm>

#include "game/Core/BaseNonComponent.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Strains/SortInRuns.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/SortOptions.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

constexpr double NoticeableProfit = 1;

// Returned by reference, so that ToggleOrder changes the saved text itself.
std::string& OrderInForce() {
  GameState& state = *BaseNonComponent::gameState();
  return EventManager::IsCurrentLocationEvent() ? state.Account->EventStrainSortOrder
                                                : state.Account->StrainSortOrder;
}

}  // namespace

StrainChoices StrainChoices::For(const PlotSetting& plot) {
  const Engine::Ptr<EventState> event = EventManager::CurrentLocationEventState();
  const bool isCardEvent = EventManager::CurrentKind().IsCardBased;
  StrainChoices choices;
  for (const Engine::Ptr<StrainSetting>& strain : StrainStateQuery::LocationEligibleStrainSettings()) {
    const auto card = BaseNonComponent::gameState()->FindStrainState(strain->Key);
    if (!card || !card->IsUnlocked()) {
      // An event that is not card-based shows no locked strains, and the main game leaves out
      // those of events.
      if (isCardEvent || (!event && !strain->IsEventStrain())) choices.Locked.push_back({strain});
      continue;
    }
    const int seeds = card->CurrentSeedsAvailable();
    // A strain that the event does not have is dropped, except in a card-based event when it has
    // no seeds: there it appears among those out of seeds.
    if (event && !event->HasEventStrain(strain->Key) && (seeds > 0 || !isCardEvent)) continue;
    (seeds > 0 ? choices.Unlocked : choices.OutOfSeeds)
        .push_back({strain, StrainStateQuery::StrainProfitPerSecondAtPlot(strain->Key, plot), seeds});
  }
  Sort(choices.Unlocked, IsHighToLow());
  Sort(choices.OutOfSeeds, IsHighToLow());
  return choices;
}

bool StrainChoices::IsHighToLow() { return OrderInForce() == StrainSortOptions::HighToLow; }

void StrainChoices::ToggleOrder() { StrainSortOptions::Toggle(OrderInForce()); }

void StrainChoices::Sort(std::vector<StrainChoice>& choices, bool isHighToLow) {
  // Profits of 10, 9.5 and 8.9 make two runs, as 8.9 is 1.1 below the best. If the 9.5 has more
  // seeds than the 10, it comes first.
  const auto isNear = [](double best, double profit) { return best - profit < NoticeableProfit; };
  SortInRuns(choices, &StrainChoice::ProfitPerSecond, isNear, &StrainChoice::SeedsAvailable);
  if (!isHighToLow) std::ranges::reverse(choices);
}

}  // namespace Tovra
