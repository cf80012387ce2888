/*
 * Adds a value to the balance of a location's processing room and, where concentrates apply, to
 * the stock kept under the sprite's name. The state is credited first and for whichever location
 * is given, while the bin on screen follows only for the current one.
 */
#include "game/Gameplay/GrowRoom/BinDelivery.h"

#include "engine/Graphics/Sprite.h"
#include "game/Core/Money.h"
#include "game/Economy/ConcentrateIncome.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/Processing/ProcessingBinController.h"
#include "game/Gameplay/Processing/ProcessingRoomController.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"

using namespace Engine;

namespace Tovra::BinDelivery {

void Credit(GrowLocationState& location, const Sprite* bud, double value) {
  // Written this way round so that a NaN is turned away as well as zero and less.
  if (!(value > 0)) return;
  ProcessingRoomState& room = *location.ProcessingRoom;
  room.Balance = Money::Sum(room.Balance, value);
  if (bud && ConcentrateIncome::AppliesAt(location)) {
    double& stock = room.UnProcessedConcentrates.FindOrAdd(bud->Name);
    stock = Money::Sum(stock, value);
  }

  const auto scene = GameScene::Instance();
  if (!scene || !scene->ProcessingRoom) return;
  if (location.LocationId == BaseComponent::gameState()->CurrentLocationId) {
    scene->ProcessingRoom->BinController->AddBud(bud, value);
  }
}

}  // namespace Tovra::BinDelivery
