/*
 * Answers questions about concentrates from the balance index of an event. ConcentratesAt picks
 * that index, and the look-ups by concentrate go through it. The look-ups by room first ask the
 * player's state which concentrate the room's machine has, then use that as the key. Where nothing
 * is found, they answer with a null record, 0 or an empty view, so callers must test a returned
 * Ptr before they use it.
 */
#include "game/Setting/Lookups/ConcentrateLookups.h"

#include <algorithm>

#include "engine/Core/Log.h"
#include "game/Setting/ConcentrateSettings.h"
#include "game/Setting/ConcentratesLevel.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/StrainSetting.h"

namespace Tovra {

using namespace Sources;

namespace {

// A null location means the current balance. A given location that has no balance gets the empty
// index, not the current event's.
const ConcentrateIndex& ConcentratesAt(
    const Engine::Ptr<LocationGameSettings>& location = NoRecord<LocationGameSettings>) {
  // Static because a reference to it is returned and must outlive the call.
  static const ConcentrateIndex nothing;
  const EventBalanceIndex* balance = location ? BalanceOf(EventAt(location->LocationId)) : CurrentBalance();
  return balance ? balance->Concentrates : nothing;
}

int OrZero(const int* number) { return number ? *number : 0; }

}  // namespace

const Engine::Ptr<ConcentrateSettings>& ConcentrateLookups::GetConcentrateSettings(
    std::string_view concentrate, const Engine::Ptr<LocationGameSettings>& currentLocationSettings) {
  return ConcentratesAt(currentLocationSettings).Concentrates.Find(concentrate);
}

const Engine::Ptr<ConcentratesLevel>& ConcentrateLookups::GetConcentrateProperty(
    std::string_view concentrate, int level,
    const Engine::Ptr<LocationGameSettings>& currentLocationSettings) {
  return ConcentratesAt(currentLocationSettings).Levels.Find(concentrate, level);
}

// 0 can mean that the concentrate is unknown or that there is no current balance.
int ConcentrateLookups::GetConcentrateMaxLevel(std::string_view concentrate) {
  return OrZero(ConcentratesAt().MaxLevels.Find(concentrate));
}

int ConcentrateLookups::GetStrainActivatedBonusCount(RecordSpan<StrainSetting> plotGroupStrains,
                                                     std::string_view concentrate) {
  const auto& setting = GetConcentrateSettings(concentrate);
  if (!setting) return 0;
  // Null entries are skipped. A group of two strains of the bonus type, one of another type and
  // one null gives 2.
  return static_cast<int>(std::ranges::count_if(plotGroupStrains, [&](const auto& strain) {
    return strain && strain->PlantType == setting->ConcentrateBonusStrain;
  }));
}

const Engine::Ptr<ConcentrateSettings>& ConcentrateLookups::GetConcentrateSettingByRoomId(
    std::string_view roomId) {
  // The type assigned to the machine is the key, so a room without a machine has no settings to
  // look up.
  const auto machine = Player().FindConcentrate(roomId);
  return machine ? GetConcentrateSettings(machine->AssignedType) : NoRecord<ConcentrateSettings>;
}

const Engine::Ptr<ConcentratesLevel>& ConcentrateLookups::GetCurrentConcentrateLevel(
    std::string_view roomIndex) {
  const auto machine = Player().FindConcentrate(roomIndex);
  // Levels are keyed by concentrate and level together, so both are taken from the same machine.
  return machine ? GetConcentrateProperty(machine->AssignedType, machine->ConcentrateLevel)
                 : NoRecord<ConcentratesLevel>;
}

double ConcentrateLookups::GetStrainActivatedBonus(std::string_view roomIndex) {
  const auto& level = GetCurrentConcentrateLevel(roomIndex);
  return level ? level->StrainBonus : 0;
}

// The span points into the balance's own list and holds no longer than that balance does.
std::span<const std::string> ConcentrateLookups::GetRandomAvailableConcentrateForCurrentRoom() {
  const EventBalanceIndex* balance = CurrentBalance();
  if (!balance) return {};
  const auto progress = Player().FindLocation(Player().CurrentLocationId());
  // The lists are ordered by number of grow rooms, starting with one: 3 rooms read position 2. No
  // rooms, or no progress at the location, read position 0 as one room does.
  const int position = progress ? std::max(progress->GrowRoomCount - 1, 0) : 0;
  const auto& items = balance->Balance.DispensaryItems;
  // With more grow rooms than the balance has lists, the answer is empty rather than the last
  // list.
  return position < std::ssize(items) ? items[position] : std::span<const std::string>();
}

std::string_view ConcentrateLookups::GetDispensaryBinSpriteId(int binId) {
  const std::span<const std::string> items = GetRandomAvailableConcentrateForCurrentRoom();
  // Bin 1 reads items[0]. Bin 0, a negative bin or one past the end gives an empty view.
  return binId >= 1 && binId <= std::ssize(items) ? items[binId - 1] : std::string_view();
}

// Reads the bins from the concentrates themselves, whereas GetDispensaryBinSpriteId goes by the
// list for the player's grow rooms.
std::string_view ConcentrateLookups::GetConcentrateInTheBin(int binId) {
  const ConcentrateIndex& concentrates = ConcentratesAt();
  if (const auto& concentrate = concentrates.ByBin.Find(binId)) return concentrate->ConcentrateKey;
  // An unknown bin is logged at each call, and the key of the last bin stands in for it.
  Engine::Log::Write(Engine::Log::Level::Error, "incorrect Bins Count in the config ");
  return concentrates.KeyOfLastBin;
}

int ConcentrateLookups::GetConcentratesBins(std::string_view concentrate) {
  return OrZero(ConcentratesAt().BinCounts.Find(concentrate));
}

}  // namespace Tovra
