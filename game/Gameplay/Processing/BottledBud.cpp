/*
 * Carries the worth of one bottle from the machine to the dispensary. Play stores the value, the
 * concentrate and the location and starts the clip; Finished books them and gives the object back
 * to its pool. The value also tells the state, as it goes back to 0 on arrival.
 */
#include "game/Gameplay/Processing/BottledBud.h"

#include <algorithm>
#include <utility>

#include "engine/Clips/ClipPlayer.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Core/Money.h"
#include "game/Gameplay/Processing/BottlingMachineController.h"
#include "game/Gameplay/Rooms/ConcentrateIcons.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/Cards/ManagerBoostQuery.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Components/Text/UILabel.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/PoolManager.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<BottledBud> RegisteredBottledBud;

float BottledBud::WorldX() const { return _jar->transform().WorldPosition().X; }

void BottledBud::Play(double value, const Sprite* bud, std::string_view concentrate) {
  const auto location = locationState();
  // Kept for Finished, which must pay the shop of this location even if the current one has
  // changed by then.
  _locationId = location->LocationId;
  _concentrate = concentrate;
  _budValue = value;
  _budValueLabel->SetText(EngineExtensions::Readable(value));

  const Sprite* product = ConcentrateIcons::Bottled(concentrate);
  _productSprite->SetSprite(product ? product : _greenJar);
  _budSprite->SetSprite(bud);
  // Any multiplier above 1 doubles the jar. The scale is set in both cases, because a bottle from
  // the pool may still be large from its last trip.
  const float scale = ManagerBoostQuery::ActiveSuperBottlesMultiplier(*location) > 1 ? 2 : 1;
  _jar->transform().SetScale({scale, scale});

  // At a speed of 0 no bottle would ever arrive.
  const float speed = defaultSettings().BottleAnimationSpeed;
  _animation->SetSpeed((speed > 0 ? speed : 1) * BottlingMachineController::SkillBoost());
  _animation->Play();
}

void BottledBud::Finished() {
  // Taken and cleared in one go before anything is booked, so a second call can neither pay again
  // nor put the object into the pool twice.
  const double value = std::exchange(_budValue, 0);
  if (value == 0) return;
  DispensaryState& shop = *gameState()->FindOrCreateLocationState(_locationId)->Dispensary;
  shop.Balance = Money::Sum(shop.Balance, value);
  // A concentrate is booked twice on purpose of separate counts: 50 raises the shop's balance by
  // 50 and the stock of that concentrate by 50.
  if (!_concentrate.empty()) {
    double& stock = shop.ConcentratesProductsBalance.FindOrAdd(_concentrate);
    stock = Money::Sum(stock, value);
  }
  _animation->Stop();
  // Comes last, since the object is the pool's from here on.
  FindAbove<PoolManager>(Object())->Put(Object());
}

void BottledBud::Fields(FieldList& f) {
  f("Animation", _animation);
  f("Jar", _jar);
  f("BudSprite", _budSprite);
  f("BottlerProductSprite", _productSprite);
  f("BudValueLabel", _budValueLabel);
  f("GreenJar", _greenJar);
  f("Finished", &BottledBud::Finished);
}

}  // namespace Tovra
