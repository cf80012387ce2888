/*
 * Runs the shop floor: it lets customers in at the dispensary's rate, has the queue move them and
 * shows when the shelves stay empty. Each Step takes one pace from the queue and uses it both for
 * arrivals and for movement, so the two fit each other. The sales themselves happen inside the
 * customers while the queue advances. Events handle the rest: a change of location empties the
 * queue, an activated manager may restock, and settling goods in flight pays out the drops that
 * customers still carry.
 */
#include "game/Gameplay/Dispensary/DispensaryController.h"

#include "engine/Core/Clock.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/Tag.h"
#include "game/Core/GameEvents.h"
#include "game/Core/Money.h"
#include "game/Core/TutorialGates.h"
#include "game/Gameplay/Dispensary/CustomerController.h"
#include "game/Gameplay/Dispensary/CustomerPace.h"
#include "game/Gameplay/Dispensary/CustomerQueue.h"
#include "game/Gameplay/Dispensary/DispensaryBinController.h"
#include "game/Gameplay/Dispensary/FloatingText.h"
#include "game/Gameplay/Dispensary/GoldenChickenDispensaryController.h"
#include "game/Gameplay/GoodsInFlight.h"
#include "game/Gameplay/Rooms/Jolt.h"
#include "game/Managers/Rewards/LootDropController.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Skins/LocationSkin.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Rewards/LootDropData.h"
#include "game/UI/Doobers/DooberController.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<DispensaryController> RegisteredDispensaryController;

// Where each bottle is sold as it comes, the shelves are empty at every other moment.
constexpr double SecondsUntilSign = 5;

RoomState& DispensaryController::roomState() const { return *locationState()->Dispensary; }

void DispensaryController::Refresh() {
  RoomController::Refresh();
  GoldenChicken->Refresh();
  for (const Ref<Tag>& tag : FindAllBelow<Tag>(*RoomArtContainer, Among::All)) {
    // Art with this tag appears only once the player has opened the room.
    if (tag->Word == "dynamic_art") tag->Object().SetActive(roomState().HasTappedToOpenRoom());
  }
}

void DispensaryController::CheckToSpawnCustomer(double party) {
  const RoomState& room = roomState();
  // A party turned away here is not kept for later, so a full queue loses those customers.
  if (Queue->Count() >= MostCustomers || !room.HasTappedToOpenRoom()) return;
  // The first sale is made alone, and the tutorial brings its own customer for it.
  if (countryState()->LifeTimeEarning < 1) {
    if (Queue->Count() > 0) return;
    if (room.LocationId == TutorialLocationId &&
        !TutorialGates::HasReachedStep(TutorialGates::LessonStep::Upgrade))
      return;
  }
  SpawnCustomer(party);
}

void DispensaryController::SpawnCustomer(double party) {
  const Ref<CustomerController> customer = Queue->Admit(party);
  if (!customer) return;
  // The loot is taken only once a figure has been admitted, because TakeVipLoot uses up one of the
  // manager's count.
  if (const Ptr<LootDropData> loot = TakeVipLoot()) customer->AddLootDrop(loot);
}

void DispensaryController::ShowOutOfInventory() {
  _conveyorBin->Shake();
  FloatingText::Show(Language::Lookup("empty", "Empty"), RestockDooberTarget->transform().WorldPosition());
}

void DispensaryController::Started() {
  GoodsInFlight::OnSettle.Subscribe(*this, &DispensaryController::AwardLootDrops);
  GameEvents::OnManagerActivated.Subscribe(*this, &DispensaryController::Restock);
  GameEvents::OnGoldenChickenUnlocked.Subscribe(*this, &DispensaryController::RefreshSkin);
  GameEvents::OnLocationChanged.Subscribe(*this, [this] {
    // Clearing also awards the drops of those sent away. The arrivals start afresh, so that time
    // gathered at the old location brings nobody into the new one.
    Queue->Clear();
    _arrivals = {};
  });
  RoomController::Started();
}

void DispensaryController::Step() {
  if (!gameState()) return;
  const CustomerPace pace = Queue->Pace();
  // Where customers come faster than figures may follow each other, one figure stands for several:
  // at 10 a second and a gap of 0.4 seconds, that is about 10 * 0.4 = 4.
  const double party = _arrivals.Advance(Clock::Current().FrameSeconds(), pace.Rate, pace.LeastGap);
  if (party > 0) CheckToSpawnCustomer(party);
  // Comes after the admission, so a new customer gets his place and sets off in the same frame.
  Queue->Advance(pace);
  FollowState();
  const RoomState& room = roomState();
  const bool isSoldOut = room.HasTappedToOpenRoom() && room.Balance < 1;
  // A single frame with a whole bottle in stock sets the count back to 0, so the sign needs five
  // unbroken seconds. Less than 1 is also the limit below which a customer can't buy.
  _secondsSoldOut = isSoldOut ? _secondsSoldOut + Clock::Current().FrameSeconds() : 0;
  _outOfInventoryRoot->SetActive(_secondsSoldOut >= SecondsUntilSign);
}

void DispensaryController::Fields(FieldList& f) {
  RoomController::Fields(f);
  f("Queue", Queue);
  f("HandPointCounter", HandPointCounter);
  f("GoldenChicken", GoldenChicken);
  f("OutOfInventoryRoot", _outOfInventoryRoot);
  f("ConveyorBin", _conveyorBin);
  f("Bins", _bins);
  f("GoldenWorker", _goldenWorker);
}

void DispensaryController::ApplySkin(const LocationSkin& skin) {
  const bool isGolden = GoldenChickenManager::IsGoldenChickenUnlocked(gameState()->CurrentCountryId());
  ReplaceWorker(isGolden ? _goldenWorker : skin.DispensaryWorker);
  ReplaceArt(skin.DispensaryRoomArt);
  // Applying a skin with the same customer again leaves the queue standing, while another customer
  // sends everybody away.
  Queue->SetCustomerTemplate(skin.Customer);
  // Has to follow ReplaceArt, because it searches the room's present art for bins that replace the
  // default ones.
  _bins->AssignActiveBins();
}

bool DispensaryController::CanBeOpened() const {
  return locationState()->ProcessingRoom->HasTappedToOpenRoom();
}

Ptr<LootDropData> DispensaryController::TakeVipLoot() const {
  const auto manager = roomState().Manager();
  // The conditions are checked before the count is touched: a manager with at least 1 left, a
  // running boost, and a setting whose boost is the one for VIP customers.
  if (!manager || manager->CountValue < 1 || !manager->IsBoostActive()) return {};
  if (!manager->Setting() || !manager->Setting()->HasBoostType(BoosterTypes::VIPCustomers)) return {};
  manager->CountValue--;
  const auto entry = LootDropController::RandomDropFromLootTable("vip_customer");
  if (!entry) return {};
  const Ptr<LootDropData> loot = MakePtr<LootDropData>("customer", manager->LocationId);
  loot->Assign(entry, manager->LocationId, true);
  return loot;
}

// The manager has counted them already, and no saved field holds them.
void DispensaryController::AwardLootDrops() {
  // Customers keep their place and still buy as usual; their later calls to AwardLootDrop find
  // nothing.
  for (const Ref<CustomerController>& customer : Queue->Customers()) customer->AwardLootDrop();
}

void DispensaryController::Restock(const Ptr<ManagerLocationState>& manager) {
  const float effect = RestockEffect(*manager);
  if (effect == 0) return;
  // The stock goes to the manager's own location, which need not be the one on view. A base of 20
  // a sale and an effect of 3 add 60 bottles; the flying jars are only for show.
  DispensaryState& shop = *manager->locationState()->Dispensary;
  shop.Balance = Money::Sum(shop.Balance, shop.BaseTovraSoldPerSale() * effect);
  if (DooberController::Instance())
    DooberController::Instance()->DropJars(RestockIconCount(effect), {}, RestockDooberTarget);
}

}  // namespace Tovra
