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

const ConcentrateIndex& ConcentratesAt(
    const Engine::Ptr<LocationGameSettings>& location = NoRecord<LocationGameSettings>) {
  static const ConcentrateIndex nothing;
  const EventBalanceIndex* balance = location ? BalanceOf(EventAt(location->LocationId)) : CurrentBalance();
  return balance ? balance->Concentrates : nothing;
}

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

const Engine::Ptr<ConcentrateSettings>& ConcentrateLookups::GetConcentrateSettingByRoomId(
    std::string_view roomId) {
  const auto machine = Player().FindConcentrate(roomId);
  return machine ? GetConcentrateSettings(machine->AssignedType) : NoRecord<ConcentrateSettings>;
}

const Engine::Ptr<ConcentratesLevel>& ConcentrateLookups::GetCurrentConcentrateLevel(
    std::string_view roomIndex) {
  const auto machine = Player().FindConcentrate(roomIndex);
  return machine ? GetConcentrateProperty(machine->AssignedType, machine->ConcentrateLevel)
                 : NoRecord<ConcentratesLevel>;
}

std::span<const std::string> ConcentrateLookups::GetRandomAvailableConcentrateForCurrentRoom() {
  const EventBalanceIndex* balance = CurrentBalance();
  if (!balance) return {};
  const auto progress = Player().FindLocation(Player().CurrentLocationId());
  const int position = progress ? std::max(progress->GrowRoomCount - 1, 0) : 0;
  const auto& items = balance->Balance.DispensaryItems;
  return position < std::ssize(items) ? items[position] : std::span<const std::string>();
}

std::string_view ConcentrateLookups::GetDispensaryBinSpriteId(int binId) {
  const std::span<const std::string> items = GetRandomAvailableConcentrateForCurrentRoom();
  return binId >= 1 && binId <= std::ssize(items) ? items[binId - 1] : std::string_view();
}

}  // namespace Tovra
