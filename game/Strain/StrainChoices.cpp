/*
 * Sorts the strains for one plot into those that can be planted, those out of seeds and those
 * still locked. For fills the three lists in a single pass and puts the first two through Sort,
 * while locked strains keep the order of the query. The direction comes from a string in the game
 * state, of which events have their own, and ToggleOrder flips whichever is in force.
 */
#include "game/Strain/StrainChoices.h"

#include <algorithm>

#include "game/Core/BaseNonComponent.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/SortOptions.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/Strain/StrainStateQuery.h"

namespace Tovra {
namespace {

constexpr double NoticeableProfit = 1;

std::string& OrderInForce() {
  GameState& state = *BaseNonComponent::gameState();
  return EventManager::IsCurrentLocationEvent() ? state.EventStrainSortOrder : state.StrainSortOrder;
}

}  // namespace

StrainChoices StrainChoices::For(const PlotSetting& plot) {
  const Engine::Ptr<EventState> event = EventManager::CurrentLocationEventState();
  const bool isCardEvent = EventManager::CurrentKind().IsCardBased;
  StrainChoices choices;
  for (const Engine::Ptr<StrainSetting>& strain : StrainStateQuery::LocationEligibleStrainSettings()) {
    const auto card = BaseNonComponent::gameState()->FindStrainState(strain->Key);
    if (!card || !card->IsUnlocked()) {
      // A card-based event lists every locked strain, any other event none; outside events only
      // those that are no event strains show.
      if (isCardEvent || (!event && !strain->IsEventStrain())) choices.Locked.push_back({strain});
      continue;
    }
    const int seeds = card->CurrentSeedsAvailable();
    // During an event, a strain foreign to it stays only if the event is card-based and the strain
    // has no seeds.
    if (event && !event->HasEventStrain(strain->Key) && (seeds > 0 || !isCardEvent)) continue;
    (seeds > 0 ? choices.Unlocked : choices.OutOfSeeds)
        .push_back({strain, StrainStateQuery::StrainProfitPerSecondAtPlot(strain->Key, plot), seeds});
  }
  Sort(choices.Unlocked, IsHighToLow());
  Sort(choices.OutOfSeeds, IsHighToLow());
  return choices;
}

bool StrainChoices::IsHighToLow() { return OrderInForce() == StrainSortOptions::HighToLow; }

void StrainChoices::ToggleOrder() {
  using namespace StrainSortOptions;
  // Any value other than LowToHigh, an unset one too, turns into LowToHigh.
  OrderInForce() = OrderInForce() == LowToHigh ? HighToLow : LowToHigh;
}

// Nearness is no strict order, so it is measured from the best of each run.
void StrainChoices::Sort(std::vector<StrainChoice>& choices, bool isHighToLow) {
  // Profits of 10, 9.5, 9.2 and 8.9 give a run of the first three, which then go by seeds; 8.9 is
  // 1.1 below the best and opens the next run.
  std::ranges::stable_sort(choices, std::greater(), &StrainChoice::ProfitPerSecond);
  for (auto first = choices.begin(); first != choices.end();) {
    const auto end = std::find_if(first + 1, choices.end(), [&](const StrainChoice& choice) {
      return first->ProfitPerSecond - choice.ProfitPerSecond >= NoticeableProfit;
    });
    std::ranges::stable_sort(first, end, std::greater(), &StrainChoice::SeedsAvailable);
    first = end;
  }
  // This turns the runs around as well, so among near equals the fewest seeds then come first.
  if (!isHighToLow) std::ranges::reverse(choices);
}

}  // namespace Tovra
