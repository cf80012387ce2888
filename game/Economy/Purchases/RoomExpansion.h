#pragma once

#include "game/Forward.h"

namespace Tovra {

enum class ExpandUIState {
  None,
  Maxed,
  RenoBlocked,
  ExpansionStarted,
  ExpansionReady,
  PurchaseCanAfford,
  PurchaseCannotAfford,
  BlockedByPowerStation
};

// How the next grow room of a location is bought, built and opened. Skills count where the player stands.
// Whatever is refused changes nothing.
namespace RoomExpansion {

ExpandUIState StateOf(const GrowLocationState& location);
bool HasStarted(const GrowLocationState& location);
bool IsReady(const GrowLocationState& location);
// A built one waits to be opened, or the next can be bought.
bool IsOnOffer(const GrowLocationState& location);
// Outside events, a table that waits for one particular strain counts as planted.
bool IsEveryAvailableTablePlanted(const GrowLocationState& location);
// No further one can be had before the next renovation.
bool HasReachedMaxExpansionsForCurrentRenovationLevel(const GrowLocationState& location);
bool IsRenovationBlocked(const GrowLocationState& location);
bool HasRequiredItemAndLevel(const GrowLocationState& location);
bool HasMetRequirements(const GrowLocationState& location);
// All but the cash.
bool IsForSale(const GrowLocationState& location);
// The gate that holds back the next room, or the renovation that it waits for; null where none does.
const PowerStationUnlock* BlockingUnlock(const GrowLocationState& location);

// Money::NotForSale without a next room.
double Price(const GrowLocationState& location);
double BuildSeconds(const GrowLocationState& location);
double SecondsLeft(const GrowLocationState& location);
// What a video takes off.
double AdCutSeconds(const GrowLocationState& location);
int GemCost(const GrowLocationState& location);

bool Buy(GrowLocationState& location);
// Only while the room is being built.
bool Shorten(GrowLocationState& location, double seconds);
// Only once it is built.
bool Open(GrowLocationState& location);

}  // namespace RoomExpansion
}  // namespace Tovra
