/*
 * Checks which events the analytics send, with what parameters and when. The first tests put fake
 * services in place and look at the calls these receive. The later ones let the real manager write
 * to a log file and read it back line by line, with the product's and the engine's service told
 * apart. Events for the product's service wait until the service has started, and the impression
 * ids of store and offers last from a view until they are reset.
 */
#include "engine/Records/Json.h"
#include "engine/Records/JsonValue.h"
#include "engine/Scene/World.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/RateMarks.h"
#include "game/Core/ServiceLog.h"
#include "game/Economy/Purchases/ETableLevelupSource.h"
#include "game/Economy/Purchases/PlotMilestoneDrop.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Store/PurchaseOrder.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/Util/Strings.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/FakeServices.h"

namespace Tovra {
namespace {

using testing::IsEmpty;

class AnalyticsManagerTest : public EconomyTest {
 protected:
  FakeServices services;
  Engine::Ptr<PlotState> plot = StandAt("1").FindOrCreatePlot(1);
};

TEST_F(AnalyticsManagerTest, LeavesOutEarningsFromTablesAndWithoutASource) {
  // An empty source and one that names a table send nothing, so only "goal" gets through, once for
  // tokins and once for gears.
  for (const std::string_view source : {"", "l_1_t2", "goal"}) {
    AnalyticsManager::TokinsEarned(5, source);
    AnalyticsManager::GearsEarned(5, source);
  }
  EXPECT_THAT(services.Calls, testing::ElementsAre("earn_tokins", "earn_gears"));
  EXPECT_EQ(services.LastParameters, (FakeServices::Parameters{{"value", 5}, {"source", "goal"}}));
}

TEST_F(AnalyticsManagerTest, ATablesMilestoneTellsWhatItDropped) {
  // Without a type only the value is sent. Tokin and Gem are written in lower case, and a gem drop
  // also reports its amount as "in_gem", while an amount of zero adds no such entry. For a loot
  // table the value is the table's id and not the amount.
  const std::tuple<const char*, int, FakeServices::Parameters> cases[] = {
      {"", 0, {{"drop_value", 0}}},
      {"Tokin", 0, {{"drop_type", "tokin"}, {"drop_value", 0}}},
      {"Gem", 2, {{"drop_type", "gem"}, {"drop_value", 2}, {"in_gem", 2}}},
      {"LootTable", 1, {{"drop_type", "LootTable"}, {"drop_value", "cards"}}}};
  for (const auto& [type, amount, expected] : cases) {
    PlotMilestoneDrop drop;
    drop.DropType = type;
    drop.Amount = amount;
    drop.LootTableId = "cards";
    AnalyticsManager::SendTableLevelup(*plot, drop, ETableLevelupSource::MaxUpgrade);

    // Keeps only the parameters about the drop, so the comparison does not depend on what else the
    // event tells.
    std::erase_if(services.LastParameters, [](const auto& parameter) {
      return !parameter.first.starts_with("drop_") && !parameter.first.starts_with("in_");
    });
    EXPECT_EQ(services.LastParameters, expected) << type;
  }
}

TEST_F(AnalyticsManagerTest, ABatchGoesOutEightToAFrame) {
  Engine::World::Current().Root().AddChild("Analytics").Add<AnalyticsManager>();
  // The same plot and an empty drop, 20 times over.
  AnalyticsManager::SendTableLevelupBatch(AnalyticsManager::TableLevelups(20, {plot, {}}),
                                          ETableLevelupSource::VipRenovation);

  // The first eight go out with the call itself, before a frame has run. The next frames bring 16
  // and then 20, and a further one must add nothing.
  for (const std::size_t sent : {8u, 16u, 20u, 20u}) {
    EXPECT_EQ(services.Calls.size(), sent);
    RunFrames();
  }
}

// With the log in place of somebody who takes notes.
class ReportedTest : public EconomyTest {
 protected:
  using Parameters = Engine::OrderedMap<std::string, Engine::JsonValue>;

  struct Line {
    void Fields(Engine::FieldList& f) {
      f("service", Service);
      f("name", Name);
      f("parameters", Told);
    }
    // A missing parameter reads as "nothing", which keeps it apart from one that was sent with an
    // empty text.
    std::string operator[](std::string_view key) const {
      return Told.Contains(key) ? Told.Find(key)->Text : "nothing";
    }

    std::string Service;
    std::string Name;
    Parameters Told;
  };

  // Until this has run, events for the product's service are held back, while those for the
  // engine's are written at once.
  void StartService() {
    analytics.OnBootupStarted();
    RunFrames(2);
  }

  // The lines of that service since the last call that tell of that.
  std::vector<Line> Take(std::string_view service, std::string_view name) {
    // The log must be written out first, or the file could lack the latest lines.
    serviceLog.WaitUntilWritten();
    std::vector<Line> lines;
    if (!exists(path)) return lines;
    // The pieces split off below are views into this text, so it has to outlive the loop.
    const std::string written = Engine::Files::Read(path);
    for (const std::string_view text : Strings::Split(written, '\n')) {
      if (text.empty()) continue;
      const Line line = Engine::Json::Parse<Line>(text, [](const auto&...) {});
      if (line.Service == service && line.Name == name) lines.push_back(line);
    }
    // The whole file goes, including the lines of other services and names that were not asked
    // for. A test that wants the same event from both services has to send it twice.
    remove(path);
    return lines;
  }

  // The order of these members matters: the path comes from the folder and the log from the path.
  // They are destroyed in reverse, so the log is gone before its folder.
  Engine::TemporaryFolder folder;
  std::filesystem::path path = folder.Path() / "log";
  ServiceLog serviceLog{path, [] { return true; }, [] { return Engine::Timestamp(); }};
  AnalyticsManager& analytics = Engine::World::Current().Root().AddChild("Analytics").Add<AnalyticsManager>();
};

TEST_F(ReportedTest, WhatHappensBeforeTheServiceStartsIsToldAsItWasThen) {
  StandAt("1");
  state->SetTokins(3);
  Analytics::Send("early event");
  // Nothing has reached the product's service yet. Taking also removes the engine's line for this
  // first event, which is why only one is found after the second.
  EXPECT_THAT(Take("product", "early_event"), IsEmpty());
  state->SetTokins(4);
  Analytics::Send("early event");
  EXPECT_EQ(Take("engine", "early_event").size(), 1u);
  StartService();
  const auto held = Take("product", "early_event");
  ASSERT_EQ(held.size(), 2u);
  // The balances are those at the time of sending, 3 and 4, and not the one at the start of the
  // service.
  EXPECT_EQ(held[0]["tokin_balance"], "3");
  EXPECT_EQ(held[1]["tokin_balance"], "4");
}

TEST_F(ReportedTest, AnEventTellsHowThePlayerStandsUnlessItSaysSoItself) {
  StandAt("1").FindOrCreatePlot(1);
  StartService();
  // A parameter given with the event wins over the one the manager would add under the same name.
  Analytics::Send("x", {{"gem_balance", "mine"}});
  state->AddGems(7, false, "test");
  Analytics::Send("x");
  StandAt("Tutorial");
  RateMarks::EverythingChanged();
  Analytics::Send("x");
  // With false as the last argument the event goes out without the player's standing, so its line
  // has no parameters.
  Analytics::Send("x", {}, false);

  const auto lines = Take("product", "x");
  ASSERT_EQ(lines.size(), 4u);
  EXPECT_EQ(lines[0]["gem_balance"], "mine");
  EXPECT_EQ(lines[1]["gem_balance"], "7");
  EXPECT_EQ(lines[1]["location_id"], "1");
  EXPECT_EQ(lines[2]["location_id"], "Tutorial");
  EXPECT_EQ(lines[2]["highest_location"], "Tutorial");
  // The tutorial counts as the highest location but not among the unlocked ones.
  EXPECT_EQ(lines[2]["location_unlocked_count"], "0");
  EXPECT_TRUE(lines[3].Told.empty());
}

TEST_F(ReportedTest, TheEnginesServiceGetsListsAsTexts) {
  StartService();
  const std::vector<std::string> list{"app", "web"};
  Analytics::Send("x", {{"list", list}});
  EXPECT_EQ(Take("engine", "x").at(0).Told.Find("list")->kind, Engine::JsonValue::Kind::String);
  // Sent again because the first Take removed the file with the product's line in it.
  Analytics::Send("x", {{"list", list}});
  EXPECT_EQ(Take("product", "x").at(0).Told.Find("list")->kind, Engine::JsonValue::Kind::Array);
}

TEST_F(ReportedTest, AnOfferIsKnownByTheMomentOfItsViewUntilItCloses) {
  SetNow(TimeManager::MinTimeValue + 5);
  StartService();
  const auto product = Engine::MakePtr<EventOfferSetting>();
  product->IAPProductId = "a-product";
  product->IAPPrice = 1.999f;
  const std::string moment = std::to_string(TimeManager::MinTimeValue + 5);

  AnalyticsManager::SendStoreView();
  AnalyticsManager::SendIAPOfferView({"popup", "popup", "store"}, product);
  // The click comes four seconds after the views, yet both ids must still give the moment of the
  // views. The price of 1.999 is reported rounded, as 2.0.
  SetNow(TimeManager::MinTimeValue + 9);
  AnalyticsManager::SendIAPOfferClick({"popup", "popup", "store"}, product);
  const auto click = Take("product", "iap_offer_click").at(0);
  EXPECT_EQ(click["store_impression_id"], moment);
  EXPECT_EQ(click["offer_impression_id"], moment);
  EXPECT_EQ(click["value"], "2.0");

  // The source is told once.
  for (const char* source : {"store", ""}) {
    AnalyticsManager::OnPurchase({.Id = "order", .ProductId = "a-product", .PriceUSD = 2});
    EXPECT_EQ(Take("product", "revenue").at(0)["payment_source"], source);
  }
  // Closing the shop ends the store's id and the reset ends the offer's. Both are then sent as
  // empty texts and not left out.
  GameEvents::Trigger_ShopClosed();
  AnalyticsManager::ResetOfferImpressionTimestamp();
  AnalyticsManager::SendIAPOfferClick({"popup", "popup", "hud"}, product);
  const auto late = Take("product", "iap_offer_click").at(0);
  EXPECT_EQ(late["store_impression_id"], "");
  EXPECT_EQ(late["offer_impression_id"], "");

  // Where he pays is known with the click only where there is no choice.
  EXPECT_EQ(late["payment_method"], "app");
  // In this group the player can choose how to pay, so the click leaves the method out altogether.
  JoinGroup("payment_link_checkout");
  AnalyticsManager::SendIAPOfferClick({"popup", "popup", "hud"}, product);
  EXPECT_EQ(Take("product", "iap_offer_click").at(0)["payment_method"], "nothing");
}

TEST_F(ReportedTest, AProductIsReportedByItsIdIfThereIsOne) {
  StartService();
  AnalyticsManager::SendIAPOfferView({"popup", "popup", "hud"}, "com.quelmar.tovra.eventpremiumplus");
  // Only the id was given, so the price must have been looked up by it.
  EXPECT_EQ(Take("product", "iap_offer_view").at(0)["value"], "14.99");
  AnalyticsManager::SendIAPOfferView({"popup", "popup", "hud"}, "unknown");
  // An id that is not found sends no event and leaves a message in the log instead.
  EXPECT_THAT(Take("product", "iap_offer_view"), testing::IsEmpty());
  EXPECT_THAT(TakeLog(), testing::ElementsAre(testing::HasSubstr("Couldnt find IAP with id unknown")));
}

}  // namespace
}  // namespace Tovra
