/*
 * Takes buds off the processing room's balance and sends them out as bottles drawn from a pool.
 * Taps come in through StartBottler and automatic rounds through Step; both end in Bottle, which
 * settles the amount, picks a concentrate, launches the bottle and lowers the balance. The
 * launched bottles are kept in order in _bottles, which is read for the value in flight and
 * emptied early when goods are settled or the location is about to change. The machine and the
 * desks are pictures that are set anew from the state.
 */
#include "game/Gameplay/Processing/ProcessingRoomController.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/Clock.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Core/GameEvents.h"
#include "game/Core/Money.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/ConcentrateStock.h"
#include "game/Gameplay/Dispensary/FloatingText.h"
#include "game/Gameplay/GoodsInFlight.h"
#include "game/Gameplay/Processing/BottledBud.h"
#include "game/Gameplay/Processing/BottlingMachineSkinController.h"
#include "game/Gameplay/Processing/ProcessingBinController.h"
#include "game/Gameplay/Processing/TileFloorColor.h"
#include "game/Gameplay/Rooms/ConcentrateIcons.h"
#include "game/Gameplay/Rooms/Jolt.h"
#include "game/Gameplay/Rooms/RoomWorker.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Skins/LocationSkin.h"
#include "game/State/Cards/ManagerBoostQuery.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/Util/PoolManager.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<ProcessingRoomController> RegisteredProcessingRoomController;

namespace {

// Until the tutorial is completed the desk depends on its trigger, and a trigger that cannot be
// found keeps it hidden.
bool IsAdDeskShown() {
  if (TutorialGates::HasCompletedTutorial()) return true;
  const auto trigger = TutorialTriggerSettings::ById("2xAd");
  return trigger && trigger->AreConditionsMet();
}

}  // namespace

RoomState& ProcessingRoomController::roomState() const { return *locationState()->ProcessingRoom; }

double ProcessingRoomController::TransportationPerLoad() const {
  return locationState()->ProcessingRoom->Production();
}

float ProcessingRoomController::TimeBetweenBottles() const {
  return locationState()->ProcessingRoom->Duration();
}

double ProcessingRoomController::ValueInFlight() const {
  double value = 0;
  for (const Ref<BottledBud>& bottle : _bottles) value += bottle->BudValue();
  return value;
}

// Looks at the last entry alone, so an older bottle that is still on its way is not given in its
// place.
Ref<BottledBud> ProcessingRoomController::MostRecentBottle() const {
  return !_bottles.empty() && _bottles.back()->IsRunning() ? _bottles.back() : nullptr;
}

bool ProcessingRoomController::StartBottler(bool fromTap) {
  const double balance = roomState().Balance;
  // Put as a negation so that a balance that is not a number is turned away too.
  if (!(balance >= 1)) return false;
  Bottle(fromTap ? TapAmount() : std::min(balance, TransportationPerLoad()));
  if (fromTap) GameEvents::Trigger_TapBottleCreated();
  return true;
}

void ProcessingRoomController::Refresh() {
  RoomController::Refresh();
  _machineRoot->Object().SetActive(roomState().HasTappedToOpenRoom());
  RefreshMachineArt();
  RefreshDesk();
}

void ProcessingRoomController::BounceBottler() {
  _machineRoot->Swell();
  if (Worker()) Worker()->Bounce();
}

void ProcessingRoomController::BounceHopper() { _hopper->Swell(); }

void ProcessingRoomController::ShowEmptyHopper() {
  _hopper->Shake();
  FloatingText::Show(Language::Lookup("empty", "Empty"),
                     TopConveyorBudBinTarget->transform().WorldPosition());
}

void ProcessingRoomController::Started() {
  GoodsInFlight::OnSettle.Subscribe(*this, &ProcessingRoomController::FinishBottles);
  GameEvents::OnBeforeLocationChange.Subscribe(*this, &ProcessingRoomController::FinishBottles);
  GameEvents::OnManagerActivated.Subscribe(*this, &ProcessingRoomController::Restock);
  GameEvents::On4xDealPurchased.Subscribe(*this, &ProcessingRoomController::RefreshDesk);
  RoomController::Started();
}

void ProcessingRoomController::Step() {
  if (!gameState()) return;
  // An upgrade ends a shift, and no event tells of it.
  if (_rates.HasChanged()) RefreshMachineArt();
  BottleAutomatically();
  FollowState();
}

void ProcessingRoomController::Fields(FieldList& f) {
  RoomController::Fields(f);
  f("BinController", BinController);
  f("TopConveyorBudTarget", TopConveyorBudTarget);
  f("TopConveyorBudBinTarget", TopConveyorBudBinTarget);
  f("HandPointBottler", HandPointBottler);
  f("BottledBudPool", _bottledBudPool);
  f("MachineRoot", _machineRoot);
  f("MachineNormal", _machineNormal);
  f("MachineAnimated", _machineAnimated);
  f("Hopper", _hopper);
  f("MachineSkin", _machineSkin);
  f("Desk", _desk);
  f("Desk4x", _desk4x);
  f("BounceHopper", &ProcessingRoomController::BounceHopper);
}

void ProcessingRoomController::ApplySkin(const LocationSkin& skin) {
  ReplaceWorker(skin.ProcessingRoomWorker);
  ReplaceArt(skin.BottlingRoomArt);
  // The floors are searched for below the art's container, so this has to come after ReplaceArt.
  for (const Ref<TileFloorColor>& floor : FindAllBelow<TileFloorColor>(*RoomArtContainer, Among::All)) {
    floor->ColorA = skin.BottlingRoomFloorA;
    floor->ColorB = skin.BottlingRoomFloorB;
    floor->ColorC = skin.BottlingRoomFloorC;
    floor->Refresh();
  }
  _machineSkin->SetBottlerSkin(skin);
  BinController->Reset();
}

bool ProcessingRoomController::CanBeOpened() const {
  // Buds that wait in the bin show that the grow room is at work, whatever step a tutorial has come to.
  return TutorialGates::HasReachedStep(TutorialGates::LessonStep::OpenBottlingRoom) ||
         roomState().Balance >= 1;
}

void ProcessingRoomController::BottleAutomatically() {
  const RoomState& room = roomState();
  const float duration = TimeBetweenBottles();
  // The duration is a divisor below, so 0 must not get past here.
  if (!room.IsAutomated() || !(duration > 0)) return;
  const float seconds = Clock::Current().FrameSeconds();
  // An empty bin saves up one round at most: with 2 seconds to a round, a wait of 10 seconds
  // leaves one round ready, not five.
  if (!(room.Balance >= 1)) return _cadence.Wait(seconds, 1.0 / duration);
  // At 0.1 seconds to a round, about four rounds gather in the 0.4 seconds between bottles and
  // leave as one bottle of four loads.
  const double rounds = _cadence.Advance(seconds, 1.0 / duration, LeastSecondsBetweenBottles);
  if (rounds == 0) return;
  const double amount = std::min(room.Balance, rounds * TransportationPerLoad() + _loadFraction);
  // Bottles hold whole buds, so the rest is carried over: loads of 2.5 give a bottle of 2 and keep
  // 0.5, then one of 3 and keep nothing. An amount of 1 or less keeps nothing, since Bottle makes
  // at least 1 of it.
  _loadFraction = amount > 1 ? amount - std::floor(amount) : 0;
  Bottle(amount);
}

// A bin that holds a plain load gives the whole multiplied one, even if that is more than it holds.
double ProcessingRoomController::TapAmount() const {
  const auto location = locationState();
  // Without a multiplier above 1 from the manager the factor stays 1, so this never makes a tap
  // smaller.
  double factor = std::max(ManagerBoostQuery::ActiveProcessingTapMultiplier(*location), 1.0f);
  if (const auto& setting = location->LocationSetting(); setting && setting->ProcessingTapMultiplier > 0)
    factor *= setting->ProcessingTapMultiplier;
  const double load = TransportationPerLoad();
  const double balance = roomState().Balance;
  // With a load of 10 and a factor of 3, a balance of 12 gives 30, but a balance of 8 gives only
  // 8.
  return balance >= load ? load * factor : std::min(load * factor, balance);
}

// Expects a balance of at least 1, which both callers check first. The amount may still be more
// than the balance after a multiplied tap.
void ProcessingRoomController::Bottle(double amount) {
  ProcessingRoomState& room = *locationState()->ProcessingRoom;
  amount = std::max(std::floor(amount), 1.0);
  std::string concentrate(ConcentrateStock::RandomKey());
  if (!concentrate.empty())
    concentrate = ConcentrateStock::TakeInTurn(room.UnProcessedConcentrates, amount, concentrate);
  Launch(amount, concentrate);
  // A tap of 30 from a balance of 12 leaves 0 and no debt. Fractions are dropped as well: 10.7
  // less 10 leaves 0.
  room.Balance = std::max(std::floor(room.Balance - amount), 0.0);
  BounceBottler();
}

void ProcessingRoomController::Launch(double amount, std::string_view concentrate) {
  // Has to happen before the pull. If the pool hands out a bottle that has arrived, its old entry
  // would count as running again, and its value would be summed twice.
  std::erase_if(_bottles, [](const Ref<BottledBud>& bottle) { return !bottle->IsRunning(); });
  const Ref<BottledBud> bottle = FindOn<BottledBud>(*_bottledBudPool->Pull());
  _bottles.push_back(bottle);
  const Sprite* icon = ConcentrateIcons::Raw(concentrate);
  // A skin without a picture for this concentrate gives none, and the bottle then shows a bud from
  // the bin.
  bottle->Play(amount, icon ? icon : BinController->RandomBudSprite(), concentrate);
}

void ProcessingRoomController::FinishBottles() {
  for (const Ref<BottledBud>& bottle : _bottles) bottle->Finished();
  _bottles.clear();
}

// Shows exactly one of the two machines. A room without a manager counts as not boosted.
void ProcessingRoomController::RefreshMachineArt() {
  const auto manager = roomState().Manager();
  const bool isBoosted = manager && manager->IsBoostActive();
  _machineNormal->SetActive(!isBoosted);
  _machineAnimated->SetActive(isBoosted);
}

// At most one desk is shown. In an event location the purchased deal does not count, so the plain
// desk stands there even for its buyer.
void ProcessingRoomController::RefreshDesk() {
  const bool hasDeal = gameState()->Commerce->HasPurchased4xDeal && !EventManager::IsCurrentLocationEvent();
  _desk->SetActive(IsAdDeskShown() && !hasDeal);
  _desk4x->SetActive(IsAdDeskShown() && hasDeal);
}

void ProcessingRoomController::Restock(const Ptr<ManagerLocationState>& manager) {
  const float effect = RestockEffect(*manager);
  if (effect == 0) return;
  // The stock goes to the location of the manager who was activated, which is asked of him and not
  // of this controller.
  ProcessingRoomState& room = *manager->locationState()->ProcessingRoom;
  room.Balance = Money::Sum(room.Balance, room.Production() * effect);
  // Only the flying buds need the doober controller; the balance has been raised by now either
  // way.
  if (DooberController::Instance()) {
    DooberController::Instance()->DropBuds(RestockIconCount(effect), {}, RestockDooberTarget,
                                           BinController->RandomBudSprite());
  }
}

}  // namespace Tovra
