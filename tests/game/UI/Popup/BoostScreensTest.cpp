/*
 * Plays through the screens that lengthen profit boosts, for videos or for gems, and those of
 * visitors, trades and boost deals. The fixture furnishes one location and closes the open
 * screens; a test then opens a screen, clicks a part and lets the game run until the video has
 * paid or failed. Time moves only when the game is run, so the order of clicking, hiding and
 * running decides what is still pending. The payment is read from the state and not from the
 * screen, since many tests close the screen first.
 */
#include "bench/samples/Furnishing.h"
#include "bench/samples/JoinedEvent.h"
#include "bench/samples/PlayedGame.h"
#include "bench/samples/ScriptedAds.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Ads/AdRewardManager.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Economy/Purchases/AdBoostExtension.h"
#include "game/Managers/Cards/TradeOfferManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Store/AdOfferManager.h"
#include "game/Managers/Store/DailyDealManager.h"
#include "game/Managers/Store/PermanentOffers.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Setting/TradeSetting.h"
#include "game/State/Ads/AdRewardInfo.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventOfferState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "game/UI/Messages/OverlayMessage.h"
#include "game/UI/Messages/OverlayMessageManager.h"
#include "game/UI/Popup/Boosts/LocationAdBoostProgressBarWidget.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Trades/PopupTradeOffer.h"
#include "game/UI/Widgets/ScrollTabController.h"
#include "tests/support/CapturedLog.h"
#include "tests/support/JsonEdits.h"

namespace Tovra {
namespace {

using namespace Engine;

class BoostScreensTest : public testing::Test {
 protected:
  BoostScreensTest() {
    Bench::Furnish(played, {.Rooms = 1, .Level = 30});
    Screens::HideAll();
    Run();
  }
  // Runs while the game and the log still exist, so a warning during any test of this fixture
  // fails it.
  ~BoostScreensTest() override { EXPECT_THAT(log.Lines, testing::IsEmpty()); }

  static GameState& State() { return *BaseComponent::gameState(); }
  static double Hours() {
    // Seconds become tenths of hours: 10,770 / 360 is 29.9, rounds to 30 and gives 3.0. Less than
    // three minutes gone by are thus rounded away, which lets tests run videos and still compare
    // with whole videos.
    return std::round(GlobalAdBoostManager::LocationBoostTimeRemaining("1") / 360) / 10;
  }
  static double HoursOfVideo() { return GlobalAdBoostManager::GetTimeToExtendPerAdView("1") / 3600; }
  void Run(double seconds = 0.5) { played.game.RunFor(seconds); }
  void Open(std::string_view screen, const ScreenRequest& request = {}) {
    Screens::Show(screen, request);
    Run();
  }
  // Twice, as an eager finger might.
  void Click(std::string_view screen, std::string_view name) {
    const auto part = FindNamed(*FindNamed(World::Current().Root(), screen), name);
    const Ref<Button> button = FindBelow<Button>(*part);
    // Both clicks come before the game takes another step, so the first must already block the
    // second by itself.
    button->Click();
    button->Click();
    Run(0.1);
  }

  Bench::PlayedGame played;
  CapturedLog log{Log::Level::Warning};
};

TEST_F(BoostScreensTest, AVideoExtendsTheBoostOnceHoweverItIsAnsweredAndWhereverThePlayerIsByThen) {
  using enum Bench::ScriptedAds::Mishap;
  // The boost adds up over the four passes, and three of them pay. A pass runs for about 30.6
  // seconds, 122 in all, which stays within what Hours() rounds away.
  double expected = 0;
  for (const auto mishap : {None, RewardsTwice, RewardsAfterClosing, NeverRewards}) {
    const Bench::ScriptedAds ads(mishap);
    Open("PopupAdBoost", {.Key = "1"});
    Click("PopupAdBoost", "Video");
    // The screen goes while the video plays, so the payment must not depend on it.
    Screens::Hide("PopupAdBoost");
    Run(30);
    if (mishap != NeverRewards) expected += HoursOfVideo();
    EXPECT_EQ(Hours(), expected) << EnumName(mishap);
  }
}

TEST_F(BoostScreensTest, AVideoThatWasPlayingWhenTheGameEndedIsPaidAtTheNextStart) {
  Open("PopupAdBoost", {.Key = "1"});
  Click("PopupAdBoost", "Video");
  // Held here too, since the state lets go of the record once it is paid and the cases below put
  // it back.
  const Ptr<AdRewardInfo> saved = State().Commerce->adRewardInfo;
  EXPECT_GT(saved->Timestamp, 0);
  EXPECT_FALSE(AdRewardManager::TryGivePendingReward()) << "It is still playing.";
  Run(1);
  EXPECT_TRUE(saved->PlaysInGame && !saved->WasSeen);
  // Having been seen is not the end of the video: the record stays until the video has closed, and
  // only then is the boost paid.
  played.RunUntil([&] { return saved->WasSeen; });
  EXPECT_TRUE(State().Commerce->adRewardInfo) << "It plays on.";
  Run(30);
  EXPECT_FALSE(State().Commerce->adRewardInfo);
  EXPECT_EQ(Hours(), HoursOfVideo());

  double expected = HoursOfVideo();
  // For a video inside the game it counts whether it was seen: 36 seconds without that pay
  // nothing, 3 seconds with it do. For one outside the game its age counts, and both ends are
  // included: 20 and 86,400 seconds are paid, 19 and 86,401 are not.
  const struct {
    bool PlaysInGame, WasSeen;
    int Seconds;
    bool IsPaid;
  } cases[] = {{true, false, 36, false}, {true, true, 3, true},        {false, false, 19, false},
               {false, false, 20, true}, {false, false, 86'400, true}, {false, false, 86'401, false}};
  for (const auto& [playsInGame, wasSeen, seconds, isPaid] : cases) {
    State().Commerce->adRewardInfo = saved;
    saved->PlaysInGame = playsInGame;
    saved->WasSeen = wasSeen;
    // The start is moved into the past, as if the game had been away for that long.
    saved->Timestamp = TimeManager::Time() - seconds;
    EXPECT_EQ(AdRewardManager::TryGivePendingReward(), isPaid) << seconds;
    EXPECT_FALSE(AdRewardManager::TryGivePendingReward()) << "Once is enough.";
    // With the video from above, the three paid cases make four videos in the end.
    if (isPaid) expected += HoursOfVideo();
    EXPECT_EQ(Hours(), expected);
  }
}

TEST_F(BoostScreensTest, AVideoDoublesWhatWaitsInTheOtherTownsAlsoAfterARestart) {
  GrowLocationState& other = *State().FindOrCreateLocationState("2");
  other.IsUnlocked = true;
  const Ptr<CountryState> country = other.countryState();
  const auto gained = [&](const std::function<void()>& collect) {
    // So much that what the business earns meanwhile does not count.
    other.UncollectedCash = 1e15;
    // The country starts from nothing, so its cash afterwards is the gain alone. Rounding to steps
    // of 1e13 drops small earnings: 2.003e15 becomes 2e15.
    country->SetCash(0);
    collect();
    // What waited must be gone, or it could be collected a second time.
    EXPECT_LT(other.UncollectedCash, 1e12);
    return std::round(country->Cash() / 1e13) * 1e13;
  };
  // Lives outside the function below, so it is still there when the video pays.
  const Lifetime sign;
  EXPECT_EQ(gained([&] {
              AdRewardManager::ShowX2CollectAllLocationsAd("sign", country->CountryId, sign, {});
              played.RunUntil([] { return !AdRewardManager::HasPendingReward(); });
            }),
            2e15);
  EXPECT_EQ(gained([&] {
              // Writes the record by hand as an ended game would leave it, with the country as its
              // data. Sixty seconds lie between the 20 and 86,400 of the cases above.
              const auto left = MakePtr<AdRewardGenericInfo>();
              left->AdRewardType = EAdRewardType::X2_COLLECT_ALL_LOCATIONS;
              left->Data = country->CountryId;
              left->Timestamp = TimeManager::Time() - 60;
              State().Commerce->adRewardInfo = left;
              EXPECT_TRUE(AdRewardManager::TryGivePendingReward());
            }),
            2e15);
}

TEST_F(BoostScreensTest, TheBarShowsWhatIsLeftAndWhatAVideoWouldAdd) {
  using enum EAdBoostProgressBarWidgetViews;
  const LocationAdBoostProgressBarWidget bar("1");
  EXPECT_EQ(bar.GetViewIdentifier(), NO_BOOST);
  // Half of the longest time reads as 6h, so the longest is 12 hours. A video adds 3 of them,
  // which puts the second slider at 0.5 + 3 / 12 = 0.75. No time runs before the texts are read,
  // so nothing is lost from the 6 hours.
  GlobalAdBoostManager::ExtendLocationBoost("1", GlobalAdBoostManager::GetBoostMaxTime() / 2);
  EXPECT_EQ(bar.GetViewIdentifier(), BOOST);
  EXPECT_NEAR(bar.GetAdBoostRemainingTimeSliderValue(), 0.5, 0.001);
  EXPECT_NEAR(bar.GetAddTimeSliderValue(),
              0.5 + HoursOfVideo() * 3600 / GlobalAdBoostManager::GetBoostMaxTime(), 0.001);
  EXPECT_EQ(bar.GetRemainingTimeText(), "6h");
  EXPECT_EQ(bar.GetAddTimeText(), "+3h");
  EXPECT_THAT(LocationAdBoostProgressBarWidget("eventFair").GetVipText(),
              testing::HasSubstr(EventManager::FindEventSetting("eventFair")->Name));
}

TEST_F(BoostScreensTest, ABoostAtItsLongestPromisesNoMoreAndATapTellsWhyBesideTitleAndCross) {
  // Fills the boost to its limit, where a video has nothing to add; the label for it is then
  // empty.
  GlobalAdBoostManager::ExtendLocationBoost("1", GlobalAdBoostManager::GetBoostMaxTime());
  Open("PopupAdBoost", {.Key = "1"});
  SceneObject& screen = *FindNamed(World::Current().Root(), "PopupAdBoost");
  EXPECT_EQ(FindOn<Label>(*FindNamed(screen, "AddTimeLabel"))->Text(), "");
  Click("PopupAdBoost", "Video");
  Run();
  const auto message = FindBelow<OverlayMessage>(OverlayMessageManager::Instance()->Object());
  ASSERT_TRUE(message);
  // The upper edge of the message stays under the lower edge of the cross, so the two cannot
  // overlap.
  EXPECT_LT(message->transform().WorldBounds().Max.Y,
            FindNamed(screen, "Close")->transform().WorldBounds().Min.Y);
}

TEST_F(BoostScreensTest, StrongerVideosMakeGemsBringMoreForAsManyGemsAnHour) {
  // Profit beyond the normal, times the hours of a video, for one gem. A multiplier of 2 for 3
  // hours at 6 gems would give (2 - 1) * 3 / 6 = 0.5.
  const auto hoursForAGem = [](std::string_view place) {
    return (GlobalAdBoostManager::Instance()->GetProfitMultiplier(place) - 1) * HoursOfVideo() /
           AdBoostExtension::GemPrice(place);
  };
  EventState& rush = Bench::JoinEvent("eventGoldRush");
  const double atHome = hoursForAGem("1"), atEvent = hoursForAGem(rush.Key);
  // Brings the gems to exactly 30, whatever the game started with; the difference may be negative.
  State().AddGems(30 - State().Gems(), true, "test");
  Open("PopupAdBoost", {.Key = "1"});
  const auto shows = [&](std::string_view price) {
    SceneObject& button = *FindNamed(*FindNamed(World::Current().Root(), "PopupAdBoost"), "GemsButton");
    return std::ranges::any_of(FindAllBelow<Label>(button),
                               [&](const auto& label) { return label->Text() == price; });
  };
  EXPECT_TRUE(shows("6"));

  // The stronger video is given for home and, by the offer marked as purchased, for the event. The
  // price rises from 6 to 24, so the gain beyond the normal must grow fourfold for the value of a
  // gem to stay the same.
  PermanentOffers::Give(*ProductLookups::FindPermanentOffer("com.quelmar.tovra.video4x"));
  rush.EventOffers.push_back(MakePtr<EventOfferState>("gold_lantern"));
  rush.EventOffers.back()->PurchasedTimestamp = 1;
  Run();
  EXPECT_EQ(hoursForAGem("1"), atHome);
  EXPECT_EQ(hoursForAGem(rush.Key), atEvent);
  EXPECT_TRUE(shows("24"));
  Click("PopupAdBoost", "GemsButton");
  // 30 - 24 leaves 6, and the boost has grown by one video only.
  EXPECT_EQ(State().Gems(), 6);
  EXPECT_EQ(Hours(), HoursOfVideo());
}

TEST_F(BoostScreensTest, WhatIsPaidIsWhatTheButtonSaysAlsoAfterANewConfigurationHasArrived) {
  Open("PopupAdBoost", {.Key = "1"});
  // The configuration changes while the screen is open. After the next frames the button must show
  // the price that would now be taken.
  GameConfigData::Replace(GameConfigData::Parse(EditedConfig({{"defaults.gemCostProfitBoost", "12"}})));
  Run();
  const auto button = FindNamed(*FindNamed(World::Current().Root(), "PopupAdBoost"), "GemsButton");
  EXPECT_EQ(FindOn<Label>(*FindNamed(*button, "Price"))->Text(),
            std::to_string(AdBoostExtension::GemPrice("1")));
  // The configuration is shared by the whole process, so the built-in one is put back for the
  // tests that follow.
  GameConfigData::Replace(GameConfigData::ConfigDataFromBuild());
}

TEST_F(BoostScreensTest, AVisitorWhoLeavesDuringTheVideoStillPaysForIt) {
  constexpr std::string_view Offer = "ad_tokins";
  State().Commerce->CurrentAdOffer = Offer;
  // Two seconds are less than the video takes, so the offer lapses while it plays. The click has
  // already secured the reward, which comes when the video is over.
  TimerManager::Instance()->SetTimeLeft(AdOfferManager::OfferTimerId, 2);
  State().SetTokins(0);
  Open("PopupAdOffer");
  Click("PopupAdOffer", "AdButton");
  Run(3);
  EXPECT_FALSE(AdOfferManager::IsAdOfferActive());
  EXPECT_EQ(State().Tokins(), 0) << "the video is still running";
  Run(30);
  EXPECT_EQ(State().Tokins(), GameSettingsManager::FindAdOffer(Offer)->RewardValueInt());
  EXPECT_FALSE(Screens::IsVisible("PopupAdOffer"));
}

TEST_F(BoostScreensTest, ATradeIsMadeOnceAndNotAtAllByWhoClosesItDuringTheVideo) {
  State().FindOrCreateLocationState("4")->IsUnlocked = true;
  State().SetTokins(1000);
  const auto& strains = GameSettingsManager::Settings().Strains;
  // Takes the first rare strain. The settings must hold one, as the result is used without a look
  // at the end of the list.
  const std::string rare = (*std::ranges::find(strains, RarityLevels::Rare, [](const auto& strain) {
                             return strain->Rarity;
                           }))->Key;
  State().FindOrCreateStrainState(rare)->Level = 1;
  const auto open = [&] {
    State().Business->InventoryState.Set("sc" + rare, 2);
    auto& trades = *TradeOfferManager::Instance();
    // Trades are drawn at random, so they are thrown away until the wanted one comes, at most 500
    // times. The second call may find it still there and draw nothing.
    for (int draws = 0; draws < 500 && trades.CurrentTradeSetting()->Key != "trade11"; draws++)
      trades.ClearTrades();
    // Makes the trade ask for a video, whatever its setting says.
    trades.CurrentTradeSetting()->RequiresAd = true;
    Open("PopupTradeOffer");
    ASSERT_TRUE(Screens::IsVisible("PopupTradeOffer"));
  };
  open();
  Click("PopupTradeOffer", "Video");
  // Hidden before the video ends, this trade must not take place: the 1000 tokins stay.
  Screens::Hide("PopupTradeOffer");
  Run(6);
  EXPECT_EQ(State().Tokins(), 1000);

  open();
  // Read before the trade, while the offer still stands. In spite of two clicks the price is taken
  // once.
  const int price = CardTrade::Offered()->Given.Count;
  Click("PopupTradeOffer", "Video");
  Run(6);
  EXPECT_EQ(State().Tokins(), 1000 - price);
  EXPECT_TRUE(Screens::IsVisible("PopupRewards"));
}

TEST_F(BoostScreensTest, TheWayToMoreBoostsLeadsToADealWithOneAndIsNotThereWhereTheyDoNothing) {
  // Without a featured deal, the way to the store can only lead to the slot prepared below.
  State().Commerce->CurrentFeaturedDeal.clear();
  const auto& deals = GameSettingsManager::Settings().DailyDeals;
  // A reference, so the fresh state replaces the one in the list and keeps its index.
  DailyDealSlotState& slot = *DailyDealManager::GetSlotStateList().front();
  slot = DailyDealSlotState(slot.Index);
  slot.AssignedOffer = (*std::ranges::find(deals, DailyDealRewardType::Boost, [](const auto& deal) {
                         return deal->RewardType;
                       }))->Key;
  slot.AssignedOfferDropCount = 1;
  Open("PopupProfitBoosts");
  Click("PopupProfitBoosts", "Offers");
  Run(1);
  const auto tabs = FindAllBelow<ScrollTabButton>(*FindNamed(World::Current().Root(), "PopupStore"));
  const auto selected = std::ranges::find(tabs, ScrollTabButton::States::Selected,
                                          [](const auto& tab) { return tab->CurrentState; });
  // The selected tab must exist before its name can be read.
  ASSERT_NE(selected, tabs.end());
  EXPECT_EQ((*selected)->TabId, "DailyDeals");

  Screens::HideAll();
  const auto& event = EventManager::FindEventSetting("eventFair");
  // Starts the event at the present time and brings the player there. At an event the part is
  // missing from the screen altogether.
  event->SetStartTimestamp(TimeManager::Time());
  EventManager::StartEvent(event->Key, event->EventType(), false);
  played.TravelTo(event->Key);
  Open("PopupProfitBoosts");
  EXPECT_FALSE(FindNamed(*FindNamed(World::Current().Root(), "PopupProfitBoosts"), "Offers"));
}

}  // namespace
}  // namespace Tovra
