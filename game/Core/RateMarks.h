#pragma once

#include <string_view>

// Whoever changes something that a rate depends on says so here, after the change and before any event is
// raised for it. A mark costs next to nothing: the rates are derived anew when they are next asked for. Cash
// and the other balances are no cause, and countdowns mark themselves.
namespace Tovra::RateMarks {

// Its tables, rows, rooms, automation, placed managers, concentrate machines, renovation or lock.
void LocationChanged(std::string_view locationId);
// Only the factors on top of the slowest room: friends, offers, boosts, the golden chicken.
void ProfitMultipliersChanged();
// The level of a strain, manager or skill, the power station, an event's state, where the player stands.
void EverythingChanged();
// A configuration document, an event's balance file, or the whole saved game is another.
void SettingsChanged();
// It was set or removed, or has just run out. Marks whatever depends on it.
void TimerChanged(std::string_view key);

}  // namespace Tovra::RateMarks
