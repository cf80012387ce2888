/*
 * Finds and creates the player's strain and manager cards by key, either in the state of an event
 * or among the records of the business. An empty key is turned away first, then the location picks
 * the place to look, except in the NonEvent lookups, which go straight to the business. The Find
 * methods leave a missing card missing, while the FindOrCreate ones add it.
 */
#include "game/Core/RateMarks.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/Event/EventStrainState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"

namespace Tovra {
namespace {

// Logs an empty key together with the operation that got it, and tells the caller to stop before a
// record is looked up or created under it.
bool IsMissing(std::string_view key, std::string_view kind, std::string_view operation) {
  if (key.empty())
    Quelmar::Dev::LogError("NullOrEmpty " + std::string(kind) +
                           " given to GameState::" + std::string(operation));
  return key.empty();
}

}  // namespace

Engine::Ptr<StrainState> GameState::FindStrainState(std::string_view key, std::string_view locationId) const {
  if (IsMissing(key, "StrainKey", "FindStrainState")) return {};
  // Once there is an event state its answer is final: a card that it lacks is not sought among the
  // business's strains here.
  if (const auto& event = Challenges->FindEventState(OrCurrent(locationId)))
    return event->FindStrainState(key);
  return FindRecord(Business->AllStrains, key);
}

Engine::Ptr<StrainState> GameState::FindOrCreateStrainState(std::string_view key,
                                                            std::string_view locationId) {
  if (IsMissing(key, "StrainKey ", "FindOrCreateStrainState")) return {};
  locationId = OrCurrent(locationId);
  if (EventQueries::IsEventId(locationId)) {
    const auto& event = Challenges->FindEventState(locationId);
    // An event id without a state gives null, so that an event's strain does not end up among the
    // business's cards.
    return event ? event->FindOrCreateStrainState(key) : nullptr;
  }
  // Looked up before it is created, so that the rates are marked as changed only when a card is
  // added.
  if (const auto& strain = FindRecord(Business->AllStrains, key)) return strain;
  const auto& strain = FindOrCreateRecord(Business->AllStrains, key);
  RateMarks::EverythingChanged();
  return strain;
}

const Engine::Ptr<StrainState>& GameState::FindNonEventStrainState(std::string_view key) const {
  // The method returns a reference, so the missing case needs a lasting empty record; a fresh
  // empty Ptr would be gone by the time the caller read it.
  return IsMissing(key, "StrainKey", "FindNonEventStrainState") ? NoRecord<StrainState>
                                                                : FindRecord(Business->AllStrains, key);
}

const Engine::Ptr<ManagerState>& GameState::FindManagerState(std::string_view key,
                                                             std::string_view locationId) const {
  if (IsMissing(key, "ManagerKey", "FindManagerState")) return NoRecord<ManagerState>;
  const auto& event = Challenges->FindEventState(OrCurrent(locationId));
  return event ? event->FindManagerState(key) : FindRecord(Business->AllManagers, key);
}

const Engine::Ptr<ManagerState>& GameState::FindOrCreateManagerState(std::string_view key,
                                                                     std::string_view locationId) {
  if (IsMissing(key, "ManagerKey", "FindOrCreateManagerState")) return NoRecord<ManagerState>;
  locationId = OrCurrent(locationId);
  // Only a card-based event that has a setting for this manager keeps the card itself. Everywhere
  // else, other kinds of event included, the card belongs to the business.
  if (!EventQueries::KindAt(locationId).IsCardBased ||
      !GameSettingsManager::FindCardEventManager(key, locationId))
    return FindOrCreateRecord(Business->AllManagers, key);
  if (const auto& event = Challenges->FindEventState(locationId)) return event->FindOrCreateManagerState(key);
  Quelmar::Dev::LogError("FindOrCreateManagerState -- no event state for: " + std::string(locationId));
  return NoRecord<ManagerState>;
}

const Engine::Ptr<ManagerState>& GameState::FindNonEventManagerState(std::string_view key) const {
  return IsMissing(key, "ManagerKey", "FindNonEventManagerState") ? NoRecord<ManagerState>
                                                                  : FindRecord(Business->AllManagers, key);
}

}  // namespace Tovra
