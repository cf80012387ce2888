#pragma once

#include <string_view>

#include "game/Setting/GameConfigData.h"
#include "game/Setting/Index/EventBalanceIndex.h"
#include "game/Setting/Index/GameSettingsIndex.h"
#include "game/Setting/PlayerStanding.h"

// Where the look-ups search: the current document, and the balance file of one event or another.
namespace Tovra::Sources {

inline const GameSettings& Document() { return GameConfigData::CurrentData()->Settings; }
inline const GameSettingsIndex& Main() { return GameConfigData::CurrentData()->Index(); }
inline const PlayerStanding& Player() { return PlayerStanding::Current(); }

inline std::string_view OrCurrentLocation(std::string_view locationId) {
  return locationId.empty() ? Player().CurrentLocationId() : locationId;
}

// None unless the id is that of an event's location.
const Engine::Ptr<EventSetting>& EventAt(std::string_view locationId);
// The live event for an empty id.
const Engine::Ptr<EventSetting>& EventOrLive(std::string_view eventId);

// Each is null without such an event, and without its balance file.
EventBalanceIndex* BalanceOf(const Engine::Ptr<EventSetting>& event);
const EventBalanceIndex* CurrentBalance();
const EventBalanceIndex* LiveBalance();
// For a card-based event only.
const EventBalanceIndex* CardBalanceOf(const Engine::Ptr<EventSetting>& event);
// Its strains and managers carry the event's id and looks.
const EventBalanceIndex* DressedBalanceOf(const Engine::Ptr<EventSetting>& event);
const EventLocationIndex* LocationOf(const Engine::Ptr<EventSetting>& event);

// Of the main game or of an event; null for an unknown id.
const LocationIndex* LocationAt(std::string_view locationId);

// Searches an index of a source that may be missing: FindIn(LiveBalance(), &EventBalanceIndex::Skills, key)
template <class Source, class Index, class... Keys>
decltype(auto) FindIn(const Source* source, Index Source::*index, const Keys&... keys) {
  static const Index nothing;
  return (source ? source->*index : nothing).Find(keys...);
}

}  // namespace Tovra::Sources
