/*
 * Runs the next room of a location through purchase, building and opening. A countdown under the
 * location's key is the only record that a room is under way: Buy sets it, Shorten lowers it, and
 * Open removes it once it has run out and adds the room. The questions read that countdown along
 * with the location's settings, renovations and tables, and StateOf condenses them into one state.
 * Buy, Shorten and Open each repeat their own check, so a caller need not ask first.
 */
#include "game/Economy/Purchases/RoomExpansion.h"

#include <algorithm>

#include "game/Core/Analytics.h"
#include "game/Core/Money.h"
#include "game/Core/SaveRequests.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Countdowns.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/PowerStation/PowerStationQueries.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/TheGame.h"

namespace Tovra::RoomExpansion {
namespace {

constexpr int DefaultAdCutSeconds = 1800;

// Kept, since the station asks in every frame.
const std::string& TimerKey(const GrowLocationState& location) {
  // One entry serves all locations. A call for another location overwrites the text behind a
  // reference returned earlier, so the result must be used before the next call.
  static std::string locationId;
  static std::string key;
  if (key.empty() || locationId != location.LocationId) {
    locationId = location.LocationId;
    key = location.ExpansionTimerKey();
  }
  return key;
}

// The skill is a share of the value: 1000 with a skill of 0.2 becomes 800. Without the skill the
// value stays whole.
double LessSkill(double value, const GrowLocationState& location, std::string_view skill) {
  return value - value * ActiveSkills::At(location.LocationId, skill).value_or(0);
}

// Needs a next room, whose setting it reads without a check when outside events. At an event the
// location is its own requirement; elsewhere the result is null if the named location has no
// state.
const GrowLocationState* RequiredLocation(const GrowLocationState& location) {
  if (location.IsEventLocation()) return &location;
  return TheGame().FindLocationState(location.NextPlotGroupSetting()->LocationUnlockReq).Get();
}

bool IsBeingBuilt(const GrowLocationState& location) { return SecondsLeft(location) > 0; }

}  // namespace

// The order decides what shows when several things hold. A missing renovation comes before a
// running countdown, but a gate on the room itself comes after it, so it can't hide a room that is
// already being built.
ExpandUIState StateOf(const GrowLocationState& location) {
  using enum ExpandUIState;
  if (!location.NextPlotGroupSetting()) return location.IsMaxPrestigeLevel() ? Maxed : RenoBlocked;
  if (IsRenovationBlocked(location)) return BlockingUnlock(location) ? BlockedByPowerStation : RenoBlocked;
  if (HasStarted(location)) return IsReady(location) ? ExpansionReady : ExpansionStarted;
  if (BlockingUnlock(location)) return BlockedByPowerStation;
  const auto country = location.countryState();
  // PurchaseCannotAfford also covers a room whose cash is there but which is not for sale, for
  // instance because a table is still unplanted.
  return country && country->HasCash(Price(location)) && IsForSale(location) ? PurchaseCanAfford
                                                                             : PurchaseCannotAfford;
}

bool HasStarted(const GrowLocationState& location) { return Countdowns::HasTimer(TimerKey(location)); }

bool IsReady(const GrowLocationState& location) {
  // Relies on a countdown that has run out still being there until Open removes it; otherwise a
  // finished room would look as if it had never been bought.
  return location.NextPlotGroupSetting() && HasStarted(location) && !IsBeingBuilt(location);
}

bool IsOnOffer(const GrowLocationState& location) {
  const ExpandUIState state = StateOf(location);
  return state == ExpandUIState::ExpansionReady || state == ExpandUIState::PurchaseCanAfford;
}

bool IsEveryAvailableTablePlanted(const GrowLocationState& location) {
  if (!location.NextPlotGroupSetting()) return false;
  const auto& rows = location.LocationSetting()->PlotGroups();
  // The first row comes without an expansion, so the bound is inclusive: with 2 expansions the
  // rows 0, 1 and 2 are checked.
  for (int row = 0; row <= location.ExpansionsAdded; row++) {
    for (int index = rows[row]->Index; rows[row]->Holds(index); index++) {
      const auto table = location.FindPlot(index);
      // A table without a state counts as unplanted, even if its setting would excuse it.
      if (!table) return false;
      const auto& setting = table->plotSetting();
      const bool isExcused = !location.IsEventLocation() && setting && !setting->RequiredStrainKey.empty();
      if (!table->IsAssigned() && !isExcused) return false;
    }
  }
  return true;
}

bool HasReachedMaxExpansionsForCurrentRenovationLevel(const GrowLocationState& location) {
  // Adds the first room, which is no expansion: 2 expansions make 3 rooms, which reaches a maximum
  // of 3.
  return location.ExpansionsAdded + 1 >= location.GetMaxAvailableRooms();
}

bool IsRenovationBlocked(const GrowLocationState& location) {
  const auto& room = location.NextPlotGroupSetting();
  if (!room || location.IsMaxPrestigeLevel()) return false;
  const GrowLocationState* required = RequiredLocation(location);
  // The requirement counts from 1 and PrestigeCount from 0: a room that asks for 3 is blocked at a
  // count of 1 and free at 2. A required location without a state counts as 0. The wider type
  // keeps the subtraction from overflowing.
  return (required ? required->PrestigeCount : 0) < std::int64_t{room->RenoUnlockReq} - 1;
}

bool HasRequiredItemAndLevel(const GrowLocationState& location) {
  const auto& room = location.NextPlotGroupSetting();
  if (!room || room->RequiredItemId.empty() || room->RequiredItemLevel == 0) return true;
  // The id may belong to a manager or a strain. The strain is looked up only if no manager is
  // found, so a manager whose level is too low fails without a second try.
  if (const auto& manager = TheGame().FindManagerState(room->RequiredItemId, location.LocationId))
    return manager->Level >= room->RequiredItemLevel;
  const auto strain = TheGame().FindStrainState(room->RequiredItemId, location.LocationId);
  return strain && strain->Level >= room->RequiredItemLevel;
}

bool HasMetRequirements(const GrowLocationState& location) {
  // Must come first, as RequiredLocation below reads the setting of the next room.
  if (!location.NextPlotGroupSetting() || IsRenovationBlocked(location)) return false;
  // The required item counts at events only; elsewhere the required location has to be unlocked
  // instead.
  if (location.IsEventLocation()) return HasRequiredItemAndLevel(location);
  const GrowLocationState* required = RequiredLocation(location);
  return required && required->IsUnlocked;
}

bool IsForSale(const GrowLocationState& location) {
  return !HasStarted(location) && HasMetRequirements(location) && IsEveryAvailableTablePlanted(location) &&
         !BlockingUnlock(location);
}

const PowerStationUnlock* BlockingUnlock(const GrowLocationState& location) {
  const auto& room = location.NextPlotGroupSetting();
  if (!room) return nullptr;
  const PowerStationUnlock* unlock = nullptr;
  // While a renovation is missing, the gate in question is that of the renovation, not of the
  // room. IsRenovationBlocked is false at the highest level, so NextPrestige is read only below
  // it.
  const bool isBlocked = IsRenovationBlocked(location)
                             ? PowerStationQueries::IsRenovationBlockedByPowerStation(
                                   location.CountryId(), location.LocationId,
                                   std::to_string(location.NextPrestige()->Number), &unlock)
                             : PowerStationQueries::IsRoomBlockedByPowerStation(
                                   location.CountryId(), location.LocationId, room->PlotGroupId, &unlock);
  return isBlocked ? unlock : nullptr;
}

double Price(const GrowLocationState& location) {
  const auto& room = location.NextPlotGroupSetting();
  return room ? Money::SoundPrice(LessSkill(room->Cost, location, SkillTreeSkills::RoomUnlockCost))
              : Money::NotForSale;
}

double BuildSeconds(const GrowLocationState& location) {
  const auto& room = location.NextPlotGroupSetting();
  return room ? LessSkill(room->TimeCost, location, SkillTreeSkills::RoomUnlockTime) : 0;
}

double SecondsLeft(const GrowLocationState& location) {
  // A countdown that is past its end reads as 0, so nobody has to deal with negative time.
  return std::max(0.0, Countdowns::GetTimeLeft(TimerKey(location)));
}

double AdCutSeconds(const GrowLocationState& location) {
  const auto& room = location.NextPlotGroupSetting();
  const double seconds = room && room->AdValueOverride != 0 ? room->AdValueOverride : DefaultAdCutSeconds;
  // Here the skill is a factor, not a share as in LessSkill: 1800 seconds with a skill of 1.5
  // become 2700, and without it they stay 1800.
  return seconds * ActiveSkills::At(location.LocationId, SkillTreeSkills::RoomUnlockPower).value_or(1);
}

int GemCost(const GrowLocationState& location) { return Countdowns::GemCostToSkip(SecondsLeft(location)); }

bool Buy(GrowLocationState& location) {
  return IsForSale(location) && location.DeductCash(Price(location), [&] {
    // The build time is worked out once, with the skills at the moment of purchase, and the
    // countdown holds the result.
    Countdowns::SetTimeLeft(location.ExpansionTimerKey(), BuildSeconds(location));
    Analytics::Send("expand_location_start",
                    {{"location", location.LocationId},
                     {"expansion_number", std::int64_t{location.ExpansionsAdded} + 1}});
  });
}

bool Shorten(GrowLocationState& location, double seconds) {
  if (!IsBeingBuilt(location)) return false;
  const double left = SecondsLeft(location);
  // Keeps the total honest: with 100 seconds left, a cut of 250 takes off and counts only 100. A
  // negative cut takes off nothing.
  const double cut = std::clamp(seconds, 0.0, left);
  Countdowns::SetTimeLeft(location.ExpansionTimerKey(), left - cut);
  TheGame().Totals->TotalGroomRoomExpandTimeSkipped += cut;
  SaveRequests::SaveLocally();
  return true;
}

bool Open(GrowLocationState& location) {
  if (!IsReady(location)) return false;
  // The key is the same for every room of a location, so a countdown left behind would make the
  // next room count as started.
  Countdowns::RemoveTimer(location.ExpansionTimerKey());
  location.ExpansionsAdded++;
  TheGame().Totals->RoomExpansionCount++;
  location.CreateBuiltPlotGroups();
  return true;
}

}  // namespace Tovra::RoomExpansion
