/*
 * Puts together the album's lists by matching strain settings with the player's cards. Unlocked
 * strains are grouped by how close they are to a level-up and sorted within each group, while
 * missing ones are listed by location. The direction of the sorting is kept in the saved account,
 * and IsHighToLow may write it as well as read it.
 */
#include "game/Managers/Strains/StrainAlbum.h"

#include <algorithm>
#include <iterator>

#include "game/Core/TutorialGates.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Strains/SortInRuns.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/SortOptions.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

// Of the event strains that belong to no single event.
constexpr std::string_view AnyEvent = "event";
constexpr double NoticeableYield = 0.001;

struct Page {
  // Rarity, then profit.
  std::pair<int, double> Worth;
  int Order = 0;
  Engine::Ptr<StrainSetting> Strain;
};

// Profits of 5.0000, 4.9995 and 4.9985 at one rarity form two runs: the second is within 0.001 of
// the best, the third is not. Inside a run the higher Order comes first. The reversal turns
// everything round, ties included.
void SortPages(std::vector<Page>& pages) {
  const auto isNear = [](const auto& best, const auto& other) {
    return best.first == other.first && best.second - other.second < NoticeableYield;
  };
  SortInRuns(pages, &Page::Worth, isNear, &Page::Order);
  if (!StrainAlbum::IsHighToLow()) std::ranges::reverse(pages);
}

Engine::Ptr<StrainState> CardOf(const StrainSetting& strain) {
  return GameStateManager::State()->FindStrainState(strain.Key);
}

StrainAlbum::Section SectionOf(std::string_view locationId) {
  StrainAlbum::Section section{std::string(locationId), {}};
  for (const auto& strain : GameSettingsManager::FindStrainsByLocation(locationId)) {
    const auto card = CardOf(*strain);
    // A strain without a card is left out altogether; only one whose card is still locked counts
    // as missing.
    if (card && !card->IsUnlocked()) section.Missing.push_back(strain);
  }
  // Always ascending, whatever direction the player has chosen for the unlocked ones.
  std::ranges::stable_sort(section.Missing, {}, [](const auto& strain) { return strain->Order; });
  return section;
}

}  // namespace

// The conditions are tested in turn, so each card lands in exactly one group. Each group is sorted
// on its own, and so the payable ones stay in front even when the order runs from low to high.
StrainAlbum::Strains StrainAlbum::Unlocked() {
  std::vector<Page> payable;
  std::vector<Page> ready;
  std::vector<Page> others;
  for (const auto& strain : StrainStateQuery::LocationEligibleStrainSettings()) {
    const auto card = CardOf(*strain);
    if (!card || !card->IsUnlocked()) continue;
    (card->CanAffordLevelUp()     ? payable
     : card->HasCardsForLevelUp() ? ready
                                  : others)
        .push_back({{strain->GetRaritySortWeight(), card->BaseProductionPPS()}, strain->Order, strain});
  }
  Strains strains;
  for (auto* pages : {&payable, &ready, &others}) {
    SortPages(*pages);
    std::ranges::transform(*pages, std::back_inserter(strains), &Page::Strain);
  }
  return strains;
}

std::vector<StrainAlbum::Section> StrainAlbum::Sections() {
  std::vector<Section> sections;
  const auto add = [&sections](std::string_view locationId) {
    Section section = SectionOf(locationId);
    if (!section.Missing.empty()) sections.push_back(std::move(section));
  };
  if (EventManager::IsCurrentLocationEvent()) {
    // A card-based event has strains under its own location id, the others share one id. The
    // locations of the main game are not listed during either.
    add(EventManager::CurrentKind().IsCardBased ? GameStateManager::State()->CurrentLocationId : AnyEvent);
    return sections;
  }
  for (const auto& location : GameSettingsManager::Settings().LocationSettings) {
    if (!EventManager::IsEventId(location->LocationId)) add(location->LocationId);
  }
  return sections;
}

std::array<int, 4> StrainAlbum::SeedsAvailable() {
  std::array<int, 4> seeds{};
  for (const auto& strain : StrainStateQuery::LocationEligibleStrainSettings()) {
    const auto card = CardOf(*strain);
    // The rarity is the index, so it must lie between 0 and 3; at() throws for anything else.
    if (card && card->IsUnlocked())
      seeds.at(static_cast<std::size_t>(strain->Rarity)) += card->CurrentSeedsAvailable();
  }
  return seeds;
}

bool StrainAlbum::IsHighToLow() {
  // A new player sees his best first, whatever a new game says.
  std::string& order = GameStateManager::State()->Account->StrainSortOrder;
  // This writes to the account, so until the tutorial is completed a ToggleOrder lasts only until
  // the next call of this method.
  if (order.empty() || !TutorialGates::HasCompletedTutorial()) order = StrainSortOptions::HighToLow;
  return order == StrainSortOptions::HighToLow;
}

void StrainAlbum::ToggleOrder() {
  StrainSortOptions::Toggle(GameStateManager::State()->Account->StrainSortOrder);
}

}  // namespace Tovra
