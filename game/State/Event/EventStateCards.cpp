/*
 * Manages the strain and manager cards that the player holds in an event. Strain cards all enter
 * the deck through Deal, which fills in event and level and marks the rates as changed; manager
 * cards are made in FindOrCreateManagerState, which does the same marking. A level of 0 means that
 * the record exists but the card is not owned. The rest reads the deck, for lists and for
 * analytics.
 */
#include <map>

#include "engine/Records/EnumNames.h"
#include "game/Core/RateMarks.h"
#include "game/Setting/Event/EventAssignedStrain.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Event/EventStrainState.h"
#include "game/State/FindRecord.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// Puts a new card under the key, in place of any that was there, so callers that want to keep a
// card must look for it first. AssignStrains uses the returned card to set its seeds.
const Engine::Ptr<EventStrainState>& Deal(EventState& event, std::string_view eventId,
                                          std::string_view strainKey, int level) {
  const auto& card = event.EventStrains.Set(strainKey, Engine::MakePtr<EventStrainState>(strainKey));
  card->EventId = eventId;
  card->Level = level;
  RateMarks::EverythingChanged();
  return card;
}

}  // namespace

const Engine::Ptr<EventStrainState>& EventState::FindStrainState(std::string_view strainKey) const {
  return FindRecord(EventStrains, strainKey);
}

const Engine::Ptr<EventStrainState>& EventState::FindOrCreateStrainState(std::string_view strainKey) {
  if (const auto& card = FindStrainState(strainKey)) return card;
  // Outside card events a strain is owned from its first use, at level 1. In card events it gets
  // its configured start level, or 0 if it is not configured, and HasEventStrain then still says
  // no.
  if (!IsCardEvent()) return Deal(*this, Key, strainKey, 1);
  const auto& strain = GameSettingsManager::FindCardEventStrain(strainKey, Key);
  return Deal(*this, Key, strainKey, strain ? strain->StartLevel : 0);
}

bool EventState::HasEventStrain(std::string_view strainKey) const {
  const auto& card = FindStrainState(strainKey);
  return card && card->Level > 0;
}

const Engine::Ptr<ManagerState>& EventState::FindManagerState(std::string_view managerKey) const {
  return FindRecord(EventManagers, managerKey);
}

const Engine::Ptr<ManagerState>& EventState::FindOrCreateManagerState(std::string_view managerKey) {
  // A reference to the slot in the map, so the assignment below stores the new card there.
  Engine::Ptr<ManagerState>& card = EventManagers.FindOrAdd(managerKey);
  if (card) return card;
  card = Engine::MakePtr<ManagerState>(managerKey);
  if (const auto& manager = GameSettingsManager::FindCardEventManager(managerKey, Key))
    card->Level = manager->StartLevel;
  RateMarks::EverythingChanged();
  return card;
}

void EventState::AssignStartingCardStrains(std::string_view eventId, RecordSpan<StrainSetting> strains) {
  EventStrains.Clear();
  for (const auto& strain : strains) Deal(*this, eventId, strain->Key, strain->StartLevel);
  // Deal marks the rates for each card, but with an empty list none is dealt, and clearing the
  // deck has to be noted too.
  RateMarks::EverythingChanged();
}

void EventState::AssignStrains(std::string_view eventId, RecordSpan<EventAssignedStrain> strains) {
  EventStrains.Clear();
  for (const auto& strain : strains)
    Deal(*this, eventId, strain->StrainId, strain->StrainLevel)->SetEventSeedCount(strain->SeedCount);
  RateMarks::EverythingChanged();
}

std::vector<std::string> EventState::StrainsInDeck() const {
  std::vector<std::string> keys;
  // Lists each key, even one without a card or setting, so this can be longer than
  // StrainSettingsInDeck.
  for (const auto& [key, card] : EventStrains) keys.push_back(key);
  return keys;
}

std::vector<Engine::Ptr<StrainSetting>> EventState::StrainSettingsInDeck() const {
  std::vector<Engine::Ptr<StrainSetting>> strains;
  for (const auto& [key, card] : EventStrains) {
    if (card && card->strainSetting()) strains.push_back(card->strainSetting());
  }
  return strains;
}

std::vector<Engine::Ptr<ManagerSetting>> EventState::ManagerSettingsInDeck() const {
  std::vector<Engine::Ptr<ManagerSetting>> managers;
  for (const auto& [key, card] : EventManagers) {
    if (card && card->managerSetting()) managers.push_back(card->managerSetting());
  }
  return managers;
}

AnalyticsParameters EventState::GetSelectedStrainStatsDictionary() const {
  // Starting from zeros makes the totals and the four usual rarities appear in the report even
  // when the deck has none of them.
  std::map<std::string, std::int64_t> counts{{"selected_strain_count", 0}, {"selected_seed_count", 0}};
  for (const std::string rarity : {"common", "rare", "epic", "legendary"}) {
    counts["selected_" + rarity + "_count"] = counts["selected_" + rarity + "_seeds"] = 0;
  }
  for (const auto& [key, card] : EventStrains) {
    if (!card) continue;
    counts["selected_strain_count"]++;
    counts["selected_seed_count"] += card->EventSeedCount();
    // A strain that is no longer configured counts in the totals but under no rarity. Two common
    // cards with 10 and 5 seeds give selected_common_count 2 and selected_common_seeds 15.
    if (const auto& strain = GameSettingsManager::FindStrain(key)) {
      const std::string rarity = Strings::ToLower(Engine::EnumName(strain->Rarity));
      counts["selected_" + rarity + "_count"]++;
      counts["selected_" + rarity + "_seeds"] += card->EventSeedCount();
    }
  }
  AnalyticsParameters parameters;
  for (const auto& [name, count] : counts) parameters.Set(name, count);
  return parameters;
}

}  // namespace Tovra
