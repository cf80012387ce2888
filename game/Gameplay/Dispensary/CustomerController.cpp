/*
 * Runs one customer's visit as a small state machine: the figure walks to its place or idles
 * there, buys at place 0, then leaves by a side lane. Its queue drives it, calling SetPlace before
 * Advance on each pass while the customer waits. Advance spends the seconds on walking first and
 * gives what is left to the purchase. Buy turns a waiting customer into a leaving one, and the end
 * of the way out sets Exited, by which the queue knows to put the figure away. Enter has to come
 * before all this, since it sets the transaction time, the target and the state that the other
 * steps read.
 */
#include "game/Gameplay/Dispensary/CustomerController.h"

#include <algorithm>
#include <utility>

#include "engine/Core/Clock.h"
#include "engine/Drawing/Camera.h"
#include "engine/Drawing/SortingGroup.h"
#include "engine/Interface/Image.h"
#include "engine/Math/Movement.h"
#include "engine/Records/MathTypes.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Economy/Customers.h"
#include "game/Gameplay/Dispensary/CustomerPace.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/Rooms/WalkingFigure.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Setting/Rewards/LootDropTypes.h"
#include "game/Skins/Outfit.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/LootDropData.h"
#include "game/UI/Components/Text/UILabel.h"
#include "game/UI/Doobers/CustomerLootDropUI.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/EngineExtensions.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<CustomerController> RegisteredCustomerController;

namespace {

constexpr float FramesGainedByTap = 5;
constexpr int MostLootIcons = 15;

// The register is heard less the further the camera is from it.
void RingRegister() {
  if (Screens::IsAnyVisible()) return;
  const auto scene = GameScene::Instance();
  const float cameraX = scene && scene->camera ? scene->camera->transform().WorldPosition().X : 0;
  // At x 0 or below the sound plays at full volume, at 500 it plays at 0.3 + 0.7 * 0.5 = 0.65, and
  // from 1000 on it stays at 0.3.
  SoundManager::Play("Cash-Collect-Short", 0.3f + 0.7f * std::clamp(1 - cameraX / 1000, 0.0f, 1.0f));
}

}  // namespace

// Figures come back from a pool, so whatever the last visit left behind is reset here: sorting
// order, sale bubble, look and state. The transaction time is read once a visit, so a change to it
// reaches only customers who enter later.
void CustomerController::Enter(Vector2 entrance, double party, const CustomerController* ahead) {
  _entrance = _target = entrance;
  _party = party;
  _isWaitingInLine = true;
  _transactionTime = locationState()->Dispensary->TransactionTime();
  transform().SetPosition(entrance);
  _sortGroup->sorting().SetOrder(_waitingOrder);
  _saleCompletedRoot->SetActive(false);
  ahead ? Look().RandomizeUnlike(ahead->Look()) : Look().Randomize();
  ChangeState(CustomerState::Idle);
}

void CustomerController::SetPlace(int number, Vector2 place) {
  _number = number;
  _target = place;
}

void CustomerController::Advance(float seconds, const CustomerPace& pace) {
  _timeInState += seconds;
  _walkSpeed = pace.WalkSpeed * pace.Hurry;
  // The first in line goes through Walking even when he already stands at the counter, because
  // only an arrival in Walk starts a purchase. A walk of no length uses up no time.
  if (_state == CustomerState::Idle && (_number == 0 || transform().Position() != _target))
    ChangeState(CustomerState::Walking);
  if (_state == CustomerState::Walking) seconds = Walk(seconds);
  // The walking speed already contains the hurry, so Walk takes and returns plain seconds, and the
  // hurry is applied here to the part spent buying.
  if (IsPurchasing()) Purchase(seconds * pace.Hurry);
}

void CustomerController::Exit() {
  // A customer sent away before buying still pays out his drop here; after a sale there is none
  // left to award.
  AwardLootDrop();
  _isWaitingInLine = false;
  ChangeState(CustomerState::Exited);
}

void CustomerController::Tapped() {
  _figure->Bounce();
  // This only fills the progress. The sale follows in the next Purchase, provided there is stock,
  // and without automation a tap is what completes it.
  if (IsPurchasing()) _purchasingT = _transactionTime;
  if (_state != CustomerState::Walking) return;
  // At a speed of 120 and frames of 1/60 second the jump is 5 * 120 / 60 = 10 units. The state
  // stays Walking, so that Walk still handles the arrival.
  const float jump = FramesGainedByTap * _walkSpeed * Clock::Current().SmoothFrameSeconds();
  transform().SetPosition(MoveTowards(transform().Position(), _target, jump));
}

void CustomerController::AddLootDrop(Ptr<LootDropData> drop) {
  _lootDrop = std::move(drop);
  _lootBadge = Instantiate(*_lootBadgeTemplate, *_lootBadgePlace);
  CustomerLootDropUI& badge = *FindOn<CustomerLootDropUI>(*_lootBadge);
  badge.LootDrop = _lootDrop;
  badge.Refresh();
}

void CustomerController::AwardLootDrop() {
  // The member is emptied before anything is awarded, so a repeated call, even one made during the
  // award, finds nothing to give.
  const Ptr<LootDropData> drop = std::exchange(_lootDrop, {});
  if (!drop) return;
  if (_lootBadge) _lootBadge->Destroy();
  drop->Award();
  if (!DooberController::Instance()) return;
  const int amount = drop->DroppedValueFloor();
  // A drop of 40 passes on 40 as its amount but only 15 as its number of icons. The award itself
  // is already made, with or without a controller to show it.
  const int icons = std::min(amount, MostLootIcons);
  const Vector2 from = transform().WorldPosition();
  if (drop->LootDropType() == LootDropTypes::Buds)
    DooberController::Instance()->DropTokins(amount, icons, from);
  if (drop->LootDropType() == LootDropTypes::Gems)
    DooberController::Instance()->DropGems(amount, icons, from);
}

void CustomerController::Fields(FieldList& f) {
  f("figure", _figure);
  f("SortGroup", _sortGroup);
  f("ProgressRoot", _progressRoot);
  f("ProgressFill", _progressFill);
  f("SaleCompletedRoot", _saleCompletedRoot);
  f("SaleAmountLabel", _saleAmountLabel);
  f("NoSaleRoot", _noSaleRoot);
  f("lootBadge", _lootBadgeTemplate);
  f("lootBadgePlace", _lootBadgePlace);
  f("stepAside", _stepAside);
  f("coinOffset", _coinOffset);
  f("waitingOrder", _waitingOrder);
  f("leavingOrder", _leavingOrder);
}

Outfit& CustomerController::Look() const { return *FindOn<Outfit>(_figure->Object()); }

// Both timers start over with each change and both signs are hidden; Purchase shows the fitting
// one again. Walking returns early because Walk sets the figure's pose and direction itself.
void CustomerController::ChangeState(CustomerState state) {
  _state = state;
  _timeInState = _purchasingT = 0;
  _progressRoot->SetActive(false);
  _noSaleRoot->SetActive(false);
  if (state == CustomerState::Walking) return;
  _figure->Stand();
  _figure->Face(false);
}

float CustomerController::Walk(float seconds) {
  const Vector2 from = transform().Position();
  // For 30 units at a speed of 100 the way takes 0.3 seconds, so a step of 0.5 leaves 0.2. A
  // negative result means that the target is not reached in this step.
  const float secondsLeft = seconds - (_target - from).Length() / _walkSpeed;
  if (secondsLeft < 0) {
    _figure->Walk(_walkSpeed, _target.X < from.X);
    transform().SetPosition(MoveTowards(from, _target, _walkSpeed * seconds));
    return 0;
  }
  transform().SetPosition(_target);
  if (_isWaitingInLine) {
    ChangeState(_number == 0 ? CustomerState::Purchasing : CustomerState::Idle);
    return secondsLeft;
  }
  const Vector2 exit = _entrance + Vector2{0, _stepAside.Y};
  // The way out has two legs. The first arrival, beside the counter, swaps the target for the exit
  // and spends the remaining time on the second leg; the next arrival finds the target already
  // equal to the exit and ends the visit.
  if (std::exchange(_target, exit) != exit) return Walk(secondsLeft);
  ChangeState(CustomerState::Exited);
  return 0;
}

void CustomerController::Purchase(float seconds) {
  const DispensaryState& shop = *locationState()->Dispensary;
  const bool hasStock = shop.Balance >= 1;
  // Running out of stock throws away the progress made so far, including that of a tap.
  _purchasingT = hasStock ? _purchasingT + (shop.IsAutomated() ? seconds : 0) : 0;
  // A transaction time of 0 is sold here at once, so the division below is not reached with it.
  if (hasStock && _purchasingT >= _transactionTime) return Buy();
  _noSaleRoot->SetActive(!hasStock);
  _progressRoot->SetActive(hasStock);
  if (hasStock) _progressFill->SetFillAmount(_purchasingT / _transactionTime);
}

void CustomerController::Buy() {
  // The customer is set on his way before the sale is made, since whoever hears of it may clear
  // the queue. Changing the state afterwards would set a figure walking again that has already
  // exited.
  _isWaitingInLine = false;
  _target = transform().Position() + _stepAside;
  ChangeState(CustomerState::Walking);
  const double cash = Customers::Serve(*locationState(), _party);
  AwardLootDrop();

  _sortGroup->sorting().SetOrder(_leavingOrder);
  _saleAmountLabel->SetText(EngineExtensions::Readable(cash));
  _saleCompletedRoot->SetActive(true);
  if (DooberController::Instance())
    DooberController::Instance()->DropOneCoin(_saleCompletedRoot->transform().WorldPosition() + _coinOffset);
  RingRegister();
}

}  // namespace Tovra
