/*
 * Plays the game beside a made-up partner server and follows his offers from request to popup,
 * pause and next request. The fixture writes the address, answers requests with a reply and a logo
 * that tests may change, and keeps what was asked. An offer needs loaded content, an event in the
 * game that triggers it and enough time since the last one. The tests take these apart, along with
 * consent, the checks on replies and pauses that outlast a restart.
 */
#include "engine/Graphics/Picture.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "engine/Sound/Audio.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/MegaRewards/MegaRewardManager.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/Rewards/MegaRewardTriggerSetting.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/MegaRewardManagerState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Rewards/PopupRewards.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using enum EMegaRewardTriggerTypes;
using testing::HasSubstr;

// The game beside a partner who answers what he is told.
class MegaRewardsTest : public GameTest {
 protected:
  MegaRewardsTest() {
    // Written before the game boots, so a test can still replace the file, as the last one does.
    dataFolder.Write("LiveConfig.txt",
                     "megaRewardsUrl=https://partner.invalid/\n"
                     "megaRewardsPlacementFreeCrate=for-crates\n");
    // The capture keeps a copy of the former server, to which all requests that are not for the
    // partner go on.
    server.Network.Server = [this, game = server.Network.Server](const HttpRequest& request) {
      if (request.Url.find("partner.invalid") == std::string::npos) return game(request);
      Heard.push_back(request);
      // The logo is told by its ending. Everything else gets the offer, even the report that it
      // was seen, whose answer does not matter.
      if (request.Url.ends_with(".png")) return HttpResponse{.Status = 200, .Body = LogoFile};
      return HttpResponse{.Status = 200, .Body = Reply};
    };
  }

  void Start() {
    Boot();
    ReachFirstTableOfTown2();
    // Booting alone asks the partner nothing, because the player is still a newcomer then. With
    // the table in town 2 in place the manager is made to look again, and half a second lets the
    // replies arrive.
    MegaRewardManager::Instance()->OnConfigReloaded();
    RunFor(0.5);
  }
  static void ReachFirstTableOfTown2() {
    GrowLocationState& town = *GameStateManager::State()->FindOrCreateLocationState("2");
    town.IsUnlocked = true;
    town.FindOrCreatePlot(1)->SetStrainKey("Strain1");
  }
  static std::string Offer(const std::string& page, const std::string& logo) {
    // The second reward has an ID and no page, so the first is the one to be shown.
    return R"({"rewards": [{"id": "7", "entry_url": ")" + page +
           R"(", "impression_url": "https://partner.invalid/seen", "creative": {"rectangle_image_url": ")" +
           logo +
           R"(", "logo_background_color": "#102030", "offer_text": "Two for one", "button_text": "Show me"}},
              {"id": "8"}]})";
  }
  std::size_t Asked(std::string_view urlPart) const {
    return std::ranges::count_if(
        Heard, [&](const HttpRequest& request) { return request.Url.find(urlPart) != std::string::npos; });
  }
  // Looked up at each call, so that it also finds the state that was loaded after a restart.
  static auto& Saved() {
    return *GameStateManager::State()->Business->MegaRewards->TriggerSubControllerState;
  }

  // An uncommon size, by which the logo can be recognized in the popup.
  std::string LogoFile = Picture({40, 20}).ToPng();
  std::string Reply = Offer("https://partner.invalid/two", "https://partner.invalid/logo.png");
  std::vector<HttpRequest> Heard;
};

TEST_F(MegaRewardsTest, AFreeCrateEndsWithAPartnersOfferAndThenThereIsALongPause) {
  Start();
  EXPECT_EQ(Asked("/v1/rewards"), 4u);
  EXPECT_THAT(Heard.front().Body, HasSubstr(R"("placement_id":"for-crates")"));
  EXPECT_THAT(Heard.front().Body, HasSubstr(R"("spender_profile":"non_spender")"));
  // The content has been loaded by now, but that alone does not make an offer ready: a crate has
  // to be claimed first.
  EXPECT_FALSE(MegaRewardManager::IsReadyToShow(FreeCrate)) << "nothing has been opened";

  GameEvents::Trigger_FreeCrateClaimed();
  RewardManager::GiveRewards(
      RewardsSource(ERewardSourceType::FREE_CRATE, "FreeCrate").Add(ERewardType::Gems, 1));
  RunFor(0.5);
  // Ends the showing of the crate's own reward, after which the way to the offer appears.
  PopupRewards::Instance()->Skip();
  RunFor(3);
  const auto named = [](std::string_view name) {
    return FindNamed(PopupController::Instance()->Object(), name);
  };
  // With no button to close it, the crate's popup can be left through the offer alone.
  EXPECT_FALSE(named("CloseButton"));
  finger.Tap(*named("ShowMegaRewardButton"));
  // Waits for the three sounds one after another, so they must also come in this order.
  for (const char* sound : {"Card-Uncommon", "Purchase-Store-Item", "Card-Flip"})
    RunUntil([sound] { return Audio::Current().IsPlaying(sound); });
  RunFor(1);
  ASSERT_TRUE(Screens::IsVisible("PopupMegaRewards"));
  EXPECT_FALSE(Screens::IsVisible("PopupRewards"));
  EXPECT_EQ(FindOn<Label>(*named("TitleLabel"))->Text(), "Two for one");
  EXPECT_EQ(FindOn<Image>(*named("LogoImage"))->sprite()->Size, Vector2(40, 20));
  EXPECT_EQ(Asked("/seen"), 1u);
  EXPECT_EQ(Asked("/v1/rewards"), 5u) << "the next is fetched at once";
  // The name belongs to the label, while the tap has to go to the button that holds it.
  finger.Tap(FindAbove<Button>(*named("ButtonLabel"))->Object());
  EXPECT_THAT(platform.device().OpenedAddresses(), testing::ElementsAre("https://partner.invalid/two"));

  GameEvents::Trigger_FreeCrateClaimed();
  // The same trigger again at once stays without effect, because the pause has begun.
  EXPECT_FALSE(MegaRewardManager::IsReadyToShow(FreeCrate));
  // Two clocks have to move: PassTime runs the pauses down, and TrackedTs carries the game's own
  // time along. 200,000 seconds are a little over two days.
  MegaRewardManager::Instance()->PassTime(200'000);
  GameStateManager::State()->Account->TrackedTs += 200'000;
  // The claim made during the pause is not made up for later, so a new one is needed.
  GameEvents::Trigger_FreeCrateClaimed();
  EXPECT_TRUE(MegaRewardManager::IsReadyToShow(FreeCrate));
}

TEST_F(MegaRewardsTest, AMilestoneOfAnEventLeadsToAPartnersOfferAfterItsRewardTrack) {
  Start();
  const auto& fair = EventManager::FindEventSetting("eventFair");
  fair->SetStartTimestamp(TimeManager::Time());
  EventManager::StartCardEvent(fair->Key, true);
  RunUntil([&] { return GameStateManager::State()->CurrentLocationId == fair->Key; });
  RunFor(5);
  const EventState& event = *EventManager::CurrentLocationEventState();
  for (const auto& goal : event.RewardGoalState) {
    // Asked before each goal is reached, so no goal ahead of the premium pass one may already have
    // led to an offer.
    EXPECT_FALSE(MegaRewardManager::IsReadyToShow(EventMilestone_AutoOpen));
    // Earnings are set straight to the goal's target, and the short run after it lets the game
    // notice.
    event.countryState()->LifeTimeEarning = goal->TargetValue;
    RunFor(0.1);
    // The loop ends at the first goal that opens the premium pass. That is the one which must have
    // made the offer ready.
    if (goal->RewardSetting()->AutoOpenBehaviour() == EEventRewardAutoOpenBehaviour::PREMIUM_PASS) break;
  }
  EXPECT_TRUE(MegaRewardManager::IsReadyToShow(EventMilestone_AutoOpen));
  RunUntil([] { return Screens::IsVisible("PopupMegaRewards"); });
  EXPECT_EQ(Asked("/seen"), 1u);
}

TEST_F(MegaRewardsTest, TimeSinceTheLastOneIsReckonedToTheSecond) {
  Start();
  GameConfigData::CurrentData()->Settings.Defaults->MegaRewardsGlobalForceTime = 90;
  for (const auto& trigger : GameConfigData::CurrentData()->Settings.MegaRewardTriggerSettings)
    trigger->BaseProbability = trigger->AddProbability = -1;
  // Five seconds on either side of the limit: 85 is too early and 95 is enough. A reckoning in
  // whole minutes would treat both alike.
  for (const int seconds : {85, 95}) {
    Saved().LastTimeShown = TimeManager::Time() - seconds;
    GameEvents::Trigger_FreeCrateClaimed();
    EXPECT_EQ(MegaRewardManager::IsReadyToShow(FreeCrate), seconds > 90) << seconds;
  }
  Saved().Cooldown = 86'400;
  // Sixty frames of a sixtieth make one second, so 86,400 has to become 86,399. Fractions must add
  // up and not be lost to rounding in each frame.
  for (int frame = 0; frame < 60; frame++) MegaRewardManager::Instance()->PassTime(1 / 60.0);
  EXPECT_NEAR(Saved().Cooldown, 86'399, 0.001);
}

TEST_F(MegaRewardsTest, ThePauseGoesOnWhileTheGameIsClosed) {
  Start();
  Saved().Cooldown = 86'400;
  Saved().TriggerStates.Find("FreeCrate")->Get()->Cooldown = 7200;
  // Both pauses have to be in the save before the restart, since they are read back from there.
  GameStateSaveManager::Instance()->Save();
  PreloaderScene::Restart();
  platform.JumpClock(36'000);
  Boot();
  // Ten hours away take 36,000 from 86,400 and leave 50,400. The margin of 30 allows for the
  // seconds that booting takes.
  EXPECT_NEAR(Saved().Cooldown, 50'400, 30);
  // The shorter pause of 7,200 ran out meanwhile and stops at zero instead of going below it.
  EXPECT_EQ(Saved().TriggerStates.Find("FreeCrate")->Get()->Cooldown, 0);
}

TEST_F(MegaRewardsTest, NothingButThePagesAndPicturesOfTheWebIsTakenFromAPartner) {
  const struct {
    const char *Page, *Logo;
    PixelSize Size;
    // The page decides whether there is an offer at all, and the logo just whether it has a
    // picture. A file address or a picture 3,000 pixels high costs the logo but leaves the offer
    // standing.
    bool IsOffered, HasLogo;
  } cases[] = {{"file:///etc/passwd", "https://partner.invalid/logo.png", {9, 9}, false, false},
               {"mailto:someone@partner.invalid", "https://partner.invalid/logo.png", {9, 9}, false, false},
               {"https://partner.invalid/a", "file:///logo.png", {9, 9}, true, false},
               {"https://partner.invalid/a", "https://partner.invalid/logo.png", {9, 3000}, true, false},
               {"https://partner.invalid/a", "https://partner.invalid/logo.png", {9, 9}, true, true}};
  Start();
  for (const auto& [page, logo, size, isOffered, hasLogo] : cases) {
    Reply = Offer(page, logo);
    LogoFile = Picture(size).ToPng();
    // A provider of its own for each case, so content from the case before cannot pass for this
    // one's.
    TrofeoMegaRewardContentProvider provider(FreeCrate);
    provider.LoadContent();
    RunFor(7);
    ASSERT_EQ(provider.HasLoadedContent(), isOffered) << page;
    const auto content = provider.GetMegaRewardContent();
    // Without an offer there may be no content, so that is checked before the logo is read.
    EXPECT_EQ(content && content->Logo, hasLogo) << logo;
  }
  // From no text at all to a reward without a page, each reply has to end in no offer and not in a
  // failure.
  for (const char* reply : {"", "no json", "{}", R"({"rewards": []})", R"({"rewards": [{"id": "1"}]})"}) {
    Reply = reply;
    TrofeoMegaRewardContentProvider provider(FreeCrate);
    provider.LoadContent();
    RunFor(0.5);
    EXPECT_FALSE(provider.HasLoadedContent()) << reply;
  }
  TakeLog();
}

TEST_F(MegaRewardsTest, ThePartnerHearsOnlyOfPlayersWhoAgreeAndCouldSeeAnOffer) {
  Boot();
  EXPECT_TRUE(Heard.empty()) << "a newcomer";
  // He refuses before he reaches the table, so from here on the missing consent is what keeps the
  // partner from being asked.
  Consent::Choose(false);
  ReachFirstTableOfTown2();
  GameEvents::Trigger_FreeCrateClaimed();
  EXPECT_FALSE(MegaRewardManager::IsAvailable());
  EXPECT_TRUE(Heard.empty());
  Consent::Choose(true);
  RunFor(0.5);
  // No crate is claimed after he agrees. The earlier claim still counts once the content has
  // arrived.
  EXPECT_TRUE(MegaRewardManager::IsReadyToShow(FreeCrate));
}

TEST_F(MegaRewardsTest, WithoutAnAddressNobodyIsAskedAndNothingIsOffered) {
  dataFolder.Write("LiveConfig.txt", "megaRewardsUrl=partner.invalid");
  Start();
  GameEvents::Trigger_FreeCrateClaimed();
  EXPECT_FALSE(MegaRewardManager::IsAvailable());
  EXPECT_TRUE(Heard.empty());
}

}  // namespace
}  // namespace Tovra
