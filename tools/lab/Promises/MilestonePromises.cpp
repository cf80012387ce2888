// What the milestones of both rooms say, against what the rooms then do.
#include <map>

#include "engine/Core/ParseNumber.h"
#include "engine/Scene/Search.h"
#include "game/Economy/Purchases/LevelPurchase.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/ConveyorAnimator.h"
#include "game/Gameplay/Processing/BottlingMachineController.h"
#include "game/Gameplay/Processing/ProcessingRoomController.h"
#include "game/Setting/Booster.h"
#include "game/Setting/MilestoneSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "tools/lab/Promises/Promise.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

float BottlingBeltSpeed() {
  const auto machine = Engine::FindBelow<BottlingMachineController>(
      GameScene::Instance()->ProcessingRoom->Object(), Engine::Among::All);
  return Engine::FindBelow<ConveyorAnimator>(machine->Object(), Engine::Among::All)->Speed;
}

// 0 for a kind of boost that milestones of that room never have.
double MeasureBottling(GrowLocationState& place, BoosterTypes boost) {
  const ProcessingRoomState& room = *place.ProcessingRoom;
  if (boost == BoosterTypes::Production) return room.BaseProduction();
  if (boost == BoosterTypes::Duration) return 1 / room.BaseDuration();
  return boost == BoosterTypes::ConveyorSpeed ? BottlingBeltSpeed() : 0;
}

// Nobody earns more by a shorter sale or a quicker customer: the counter keeps up with the rate as it is.
double MeasureShop(GrowLocationState& place, BoosterTypes boost) {
  const DispensaryState& room = *place.Dispensary;
  if (boost == BoosterTypes::Production || boost == BoosterTypes::Profit) return room.BaseTovraSoldPerSale();
  return boost == BoosterTypes::CustomerRate ? room.BaseCustomerRate() : 0;
}

// "x1.2 Belt Speed", "2x Sale Price" or "-20% Sale Time".
double FactorOf(const std::string& words) {
  const std::size_t first = words.find_first_of("-0123456789");
  const std::size_t end = words.find_first_not_of("-.0123456789", first);
  const double number = Engine::ParseNumber<double>(words.substr(first, end - first)).value_or(0);
  return words[end] == '%' ? 1 + number / 100 : number;
}

using Measures = double (*)(GrowLocationState& place, BoosterTypes boost);

void ClimbTo(GrowLocationState& place, RoomState& room, ManagerRoles role, int level) {
  if (level <= room.Level) return;
  place.countryState()->SetCash(room.GetUpgradeCostToLevel(level) * 1.5 + 10);
  LevelPurchase::OfRoom(place, role, level - room.Level);
}

void CheckRoom(RoomState& room, ManagerRoles role, Measures measure, Ledger& ledger) {
  GrowLocationState& place = *BaseNonComponent::gameState()->CurrentLocationState();
  while (!room.MaxLevelReached()) {
    const MilestoneSetting& next = *room.NextLevelMilestone();
    std::map<BoosterTypes, double> plain, before;
    ClimbTo(place, room, role, next.Level - 2);
    for (const auto& boost : next.AllBoosts()) plain[boost->BoosterType] = measure(place, boost->BoosterType);
    ClimbTo(place, room, role, next.Level - 1);
    for (const auto& boost : next.AllBoosts())
      before[boost->BoosterType] = measure(place, boost->BoosterType);
    ClimbTo(place, room, role, next.Level);
    if (room.Level < next.Level) break;
    for (const auto& boost : next.AllBoosts()) {
      const BoosterTypes type = boost->BoosterType;
      const std::string words = boost->ToReadable(role);
      // Each level brings something by itself, about as much as the one before.
      const double ofLevel = before[type] / plain[type];
      constexpr double Slack = 0.1;
      ledger.Expect("milestone", "level " + std::to_string(next.Level) + " \"" + words + '"', FactorOf(words),
                    measure(place, type) / before[type] / ofLevel, Slack);
    }
  }
}

const Promise Milestones([](Session&, Ledger& ledger) {
  GrowLocationState& place = *BaseNonComponent::gameState()->CurrentLocationState();
  CheckRoom(*place.ProcessingRoom, ManagerRoles::StockRoom, MeasureBottling, ledger);
  // A shop that has grown has passed the first of them.
  place.Dispensary->Level = 2;
  place.Dispensary->RebuildMultipliersFromMilestones();
  CheckRoom(*place.Dispensary, ManagerRoles::Dispensary, MeasureShop, ledger);
});

}  // namespace
}  // namespace Tools::Lab
