/*
 * Follows goods through the two rooms behind the grow floor: the bottler takes them from its
 * balance, they are in flight for a while, then fill the shop's balance, and customers turn that
 * into cash. Tests set the balances directly and let time pass, or tap by hand. Around this path
 * they check managers' boosts, opening and automating the rooms, and the visitor with a video
 * offer. Raising GoodsInFlight::OnSettle finishes whatever is under way.
 */
#include "bench/samples/ScriptedAds.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Search.h"
#include "game/Ads/AdManager.h"
#include "game/Core/GameEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Gameplay/Dispensary/AdOfferCharacterController.h"
#include "game/Gameplay/Dispensary/CustomerController.h"
#include "game/Gameplay/Dispensary/DispensaryTouchController.h"
#include "game/Gameplay/GoodsInFlight.h"
#include "game/Gameplay/Processing/ProcessingRoomTouchController.h"
#include "game/Gameplay/Rooms/RoomAutomateButton.h"
#include "game/Gameplay/Rooms/RoomWorker.h"
#include "game/Managers/Store/AdOfferManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Skins/Outfit.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"
#include "tests/support/FakeServices.h"
#include "tests/support/RoomsTest.h"

using namespace Engine;
using namespace Tovra;

namespace {

class RoomControllerTest : public RoomsTest {
 protected:
  void TapMachine() { FindBelow<ProcessingRoomTouchController>(processing->Object())->Bottle(); }
  void TapShop() { FindBelow<DispensaryTouchController>(dispensary->Object())->TapCustomers(); }
};

// A bottle holds whole buds, and the fraction is dropped when one is taken: 7.9 counts as 7, fills
// 5 and leaves 2. Below one bud nothing happens and 0.6 stays. A load of 0.25 still takes one bud.
// A doubled tap on 7 fills 10 and empties the balance, but 3, less than a load, gives just 3.
TEST_F(RoomControllerTest, ABottleTakesWholeBudsUpToALoadAndATapMultipliesIt) {
  Open();
  Boost("Manager09");  // Doubles taps.
  const struct {
    double Load, Balance;
    bool IsTap;
    double Bottle, Left;
  } cases[] = {
      {5, 7.9, false, 5, 2}, {5, 3, false, 3, 0}, {5, 0.6, false, 0, 0.6}, {0.25, 3, false, 1, 2},
      {5, 30, true, 10, 20}, {5, 7, true, 10, 0}, {5, 3, true, 3, 0},
  };
  // Taken before the loop, because the multiplier set there changes Production. Dividing by it
  // makes the load exactly the one in the table.
  const double plainLoad = Bottler().Production();

  for (const auto& [load, balance, isTap, bottle, left] : cases) {
    SCOPED_TRACE(testing::Message() << load << " of " << balance);
    Bottler().ProductionMultiplier = load / plainLoad;
    Bottler().Balance = balance;
    EXPECT_EQ(processing->StartBottler(isTap), bottle > 0);
    EXPECT_EQ(processing->ValueInFlight(), bottle);
    EXPECT_EQ(Bottler().Balance, left);
    // Clears what is in flight, so that the next case measures its own bottle alone.
    GoodsInFlight::OnSettle.Raise();
  }
}

TEST_F(RoomControllerTest, AnEmptyMachineSavesUpOneBottleAndNoMore) {
  Open();
  RunFor(20);

  // After 20 idle seconds a bottler that saved up all that time would now send several loads; one
  // is allowed.
  Bottler().Balance = 1000;
  RunFor(1);

  EXPECT_EQ(processing->ValueInFlight(), Bottler().Production());
}

TEST_F(RoomControllerTest, ARestockIsPaidOnceThoughItsManagerIsSentAway) {
  Open();

  ManagerLocationState& manager = Boost("Manager12");
  const double twentyLoads = 20 * Bottler().Production();
  // The event and the cooldown both end the manager's work while the restock may still be under
  // way. The twenty loads must arrive once, and in the bottler's balance, not in the shop's.
  GameEvents::Trigger_ManagerDeactivated(Bottler().Manager());
  manager.StartCooldown();

  EXPECT_EQ(Bottler().Balance, twentyLoads);
  EXPECT_EQ(Shop().Balance, 0);
}

TEST_F(RoomControllerTest, TheMachineLooksBoostedUntilTheShiftEndsAlsoByAnUpgrade) {
  Open();
  const auto boosted = FindNamed(processing->Object(), "Boosted", Among::All);
  ManagerLocationState& manager = Boost("Manager06");
  RunFrames(2);
  EXPECT_TRUE(boosted->IsActive());
  // Ends the boost by another way than running out, and the look must follow all the same.
  manager.ResetCooldown();
  RunFrames(2);
  EXPECT_FALSE(boosted->IsActive());
}

TEST_F(RoomControllerTest, CustomersComeAloneAtFirstThenQueueUpToTheLimitAndWaitForAWholeJar) {
  Open();
  // Less than one whole jar: the customer waits, pays nothing, and nobody joins the queue.
  Shop().Balance = 0.9;
  RunFor(20);
  EXPECT_EQ(dispensary->Queue->Count(), 1);
  EXPECT_EQ(Cash(), 0);

  Shop().Balance = 5;
  RunFor(90);

  EXPECT_EQ(Cash(), 5);
  // Stops the test if the queue is short, since the lines below index its first and fourth
  // customers.
  ASSERT_EQ(dispensary->Queue->Count(), DispensaryController::MostCustomers);
  const auto queue = dispensary->Queue->Customers();
  EXPECT_TRUE(queue[0]->IsPurchasing());
  // Three gaps of 75 lie between the first and the fourth.
  EXPECT_NEAR(queue[0]->transform().Position().X - queue[3]->transform().Position().X, 3 * 75, 0.5);
}

TEST_F(RoomControllerTest, NobodyQueuesBehindATwin) {
  Open();
  const auto shirt = [](const Ref<CustomerController>& customer) {
    return FindBelow<Outfit>(customer->Object())->ManualAssignment.Torso;
  };
  for (int day = 0; day < 30; day++) {
    for (int count = 0; count < DispensaryController::MostCustomers; count++) dispensary->SpawnCustomer();
    RunFor(0.1);
    const auto queue = dispensary->Queue->Customers();
    // Compares neighbours only, by their shirts; the same shirt may appear again further back.
    // Reaching the end means that no two alike stand together.
    EXPECT_EQ(std::ranges::adjacent_find(queue, {}, shirt), queue.end());
    dispensary->Queue->Clear();
  }
}

TEST_F(RoomControllerTest, TheLootOfAVipCustomerIsGivenOnceAtTheSaleOrWhenGoodsSettle) {
  Open();
  // Adds up both kinds of loot, so the test holds whichever is given.
  const auto loot = [&] { return state->Gems() + state->Tokins(); };
  const int atFirst = loot();
  Boost("Manager10");  // Brings two.
  for (int customer = 0; customer < 3; customer++) dispensary->SpawnCustomer();
  EXPECT_FALSE(dispensary->Queue->Customers()[2]->IsLootDropCustomer());

  // Goods for a single sale: the first of the two special customers pays out now, and the second
  // is still waiting when the goods settle.
  Shop().Balance = 1;
  RunFor(10);
  const int afterSale = loot();
  GoodsInFlight::OnSettle.Raise();
  const int afterSettling = loot();
  // Now the second can buy as well, but the loot was already given at settling and must not come
  // again.
  Shop().Balance = 1000;
  RunFor(10);

  EXPECT_GT(afterSale, atFirst);
  EXPECT_GT(afterSettling, afterSale);
  EXPECT_EQ(loot(), afterSettling);
}

TEST_F(RoomControllerTest, ANewPlayerOpensBothRoomsInTurnAndSellsByHand) {
  Open("Tutorial");
  Bottler().Balance = 20;
  // The rooms open in order. With the bottling room closed, neither a tap on the machine nor a
  // press on the shop's door has an effect.
  TapMachine();
  dispensary->OnOpenPressed();
  EXPECT_EQ(Bottler().Balance, 20);
  EXPECT_TRUE(dispensary->LockedRoomRoot->IsActive());

  processing->OnOpenPressed();
  dispensary->OnOpenPressed();
  RunFor(10);
  EXPECT_FALSE(processing->LockedRoomRoot->IsActive() || dispensary->LockedRoomRoot->IsActive());
  // Ten seconds in an open room change nothing, because without automation every bottle needs a
  // tap.
  EXPECT_EQ(Bottler().Balance, 20);

  TapMachine();
  // The second tap comes while the first bottle is under way and is not counted.
  TapMachine();
  RunFor(10);
  EXPECT_EQ(Bottler().TapBottlesCount, 1);
  EXPECT_EQ(Shop().Balance, 20);

  TapShop();
  RunFrames();
  EXPECT_EQ(Cash(), 20);
  EXPECT_EQ(Shop().TapCustomerSaleCount, 1);
}

// Each row is a saved game at another stage. A closed bottling room can be opened once there is
// something in its bin, and rooms that were already open go on selling by themselves.
TEST_F(RoomControllerTest, OnceThereAreTutorialsGamesFromBeforeThemGoOnWhereTheyStood) {
  const struct {
    const char *Name, *LocationId;
    bool HasOpenedRooms;
    double InBin, Earned;
    bool CanOpen, Sells;
  } cases[] = {
      {"a new player", "Tutorial", false, 0, 0, false, false},
      {"in the garage, with a closed bottling room", "Tutorial", false, 20, 0, true, false},
      {"in the garage, about to leave", "Tutorial", true, 20, 900, false, true},
      {"far beyond", "1", true, 20, 900, false, true},
  };
  // Not used by name: its effect comes from its construction and lasts until it is destroyed, so
  // it stands before Open and lives through all cases.
  const TutorialGates::FirstLesson lesson;
  Open("Tutorial");

  for (const auto& player : cases) {
    SCOPED_TRACE(player.Name);
    // Drops the states of the previous case, so the balances and flags below are written into
    // fresh ones.
    state->Business->AllGrowLocationsState.Clear();
    state->Business->AllCountriesState.Clear();
    GoTo(player.LocationId);
    state->SetCurrentLocationId(player.LocationId);
    // The list's type is spelled out because the two pointers have different types and share only
    // their base.
    for (RoomState* room : std::initializer_list<RoomState*>{&Bottler(), &Shop()}) {
      room->SetHasTappedToOpenRoom(player.HasOpenedRooms);
      room->SetIsAutomated(player.HasOpenedRooms);
    }
    Bottler().Balance = player.InBin;
    location->countryState()->LifeTimeEarning = player.Earned;
    GameEvents::Trigger_LocationChanged();
    RunFor(20);

    EXPECT_EQ(static_cast<bool>(FindNamed(*processing->LockedRoomRoot, "Open")), player.CanOpen);
    EXPECT_EQ(Cash() > 0, player.Sells);
    processing->OnOpenPressed();
    // Pressing open works just where the button was offered; a room opened earlier simply stays
    // open.
    EXPECT_EQ(Bottler().HasTappedToOpenRoom(), player.CanOpen || player.HasOpenedRooms);
  }
}

TEST_F(RoomControllerTest, AutomationIsOfferedAfterTheGrowRoomsAndPaidOnce) {
  Open("Tutorial");
  processing->OnOpenPressed();
  dispensary->OnOpenPressed();
  location->AddCash(1000);
  EXPECT_FALSE(processing->AutomateButton->IsRunning());
  location->GrowRoom->SetIsAutomated(true);
  // Setting the flag does not announce the change; this event does, and the rooms' offers come
  // after it.
  GameEvents::Trigger_GrowRoomAutomate();

  for (RoomController* room : std::initializer_list<RoomController*>{processing.Get(), dispensary.Get()}) {
    EXPECT_FALSE(room->Worker()->IsRunning());
    room->AutomateButton->ButtonClicked();
    // The second click must not be charged. The sum at the end would be short by one more cost for
    // each room that took it.
    room->AutomateButton->ButtonClicked();
    RunFor(1);
    EXPECT_TRUE(room->roomState().IsAutomated());
    EXPECT_TRUE(room->Worker()->IsRunning());
    EXPECT_EQ(room->Worker()->transform().Position().Y, -259);
  }

  const auto& setting = location->LocationSetting();
  EXPECT_EQ(Cash(), 1000 - setting->AutomateProcessingCost - setting->AutomateDispensaryCost);
}

TEST_F(RoomControllerTest, TheVisitorComesOnceAnOffersVideoIsReadyAndLeavesWithTheOffer) {
  // Set up before the room opens, with videos that never load, so the visitor has an offer but
  // nothing to show for it.
  Bench::ScriptedAds videos(Bench::ScriptedAds::Mishap::NeverLoads);
  Open();
  dispensary->Object().Add<AdManager>();
  TimerManager::Instance()->SetTimeLeft("host_offer_timer", 60);
  state->Commerce->CurrentAdOffer = "ad_strains";
  const auto visitor = FindBelow<AdOfferCharacterController>(dispensary->Object());
  RunFor(3);
  EXPECT_FALSE(visitor->IsShowing());

  // From now on videos load. The next minute gives the offer time to notice, and three more
  // seconds let the visitor arrive.
  videos.mishap = Bench::ScriptedAds::Mishap::None;
  RunFor(60);
  RunFor(3);
  EXPECT_TRUE(visitor->IsBubbleActive());
  EXPECT_EQ(FindBelow<Image>(*FindNamed(visitor->Object(), "OfferIcon"))->color(), Color())
      << "a card's picture wears its rarity";

  AdOfferManager::StartCooldown();
  RunFor(1);
  // The bubble goes at once with the offer, while the figure still needs a few seconds to leave.
  EXPECT_TRUE(visitor->IsShowing() && !visitor->IsBubbleActive());
  RunFor(5);
  EXPECT_FALSE(visitor->IsShowing());
}

}  // namespace
