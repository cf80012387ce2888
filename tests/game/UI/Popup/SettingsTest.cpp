/*
 * Taps through the settings screen and watches which popups open by themselves. Both groups share
 * one fixture, which leaves Boot to the test, so that settings, device facts or the config file
 * can be changed first. Four offers are registered before any test runs; they open no screen but
 * add their name to Opened, so its content shows which were chosen and in what order. They agree
 * to open while mayOpenSecond is true, and the fixture's destructor takes that back.
 */
#include "bench/samples/ScriptedNotifications.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/Toggle.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Search.h"
#include "engine/Storage/Preferences.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Inbox/LinkActionManager.h"
#include "game/Managers/LiveOps/NewsManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Player/TestGroupData.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/Announcements/PopupContentAnnouncement.h"
#include "game/UI/Popup/AutoOpenPopupController.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/Map/SingleCountryMapPopup.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Settings/PopupMessages.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using testing::ElementsAre;

std::vector<std::string> Opened;
// Gates all four offers, not just the second. It has to be false again after each test, or the
// offers would join in wherever popups may open by themselves.
bool mayOpenSecond = false;

// They stand aside for all other tests.
const AutoOpenPopupRegistration Third({.Priority = 103,
                                       .Screen = "PopupMessage",
                                       .ShouldOpen = [] { return mayOpenSecond; },
                                       .Open = [] { Opened.emplace_back("third"); },
                                       .OpensAfterPause = true});
// Comes last by priority, but its flags let it through where the others are held back: after a
// journey, and when nothing but news may open.
const AutoOpenPopupRegistration Fourth({.Priority = 104,
                                        .Screen = "PopupMessage",
                                        .ShouldOpen = [] { return mayOpenSecond; },
                                        .Open = [] { Opened.emplace_back("fourth"); },
                                        .OpensAfterJourney = true,
                                        .IsNews = true});
// Registered after the two above, yet its lower number puts it ahead of them: Priority decides,
// not the order of registration. It is still passed over, as its screen does not exist.
const AutoOpenPopupRegistration First({.Priority = 101,
                                       .Screen = "PopupWebShopDiscover",
                                       .ShouldOpen = [] { return mayOpenSecond; },
                                       .Open = [] { Opened.emplace_back("first"); }});
const AutoOpenPopupRegistration Second({.Priority = 102,
                                        .Screen = "PopupMessage",
                                        .ShouldOpen = [] { return mayOpenSecond; },
                                        .Open = [] { Opened.emplace_back("second"); }});

class OpenByItselfTest : public GameTest {
 protected:
  OpenByItselfTest() { Opened.clear(); }
  ~OpenByItselfTest() override { mayOpenSecond = false; }

  static DefaultSettings& Tunables() { return *GameConfigData::CurrentData()->Settings.Defaults; }
  static GameState& State() { return *BaseComponent::gameState(); }
};

using SettingsScreenTest = OpenByItselfTest;

TEST_F(SettingsScreenTest, WhatIsChosenIsKeptAndShown) {
  Bench::ScriptedNotifications reminders;
  Boot();
  Screens::Show("PopupSettings");
  RunFor(0.5);
  SceneObject& screen = PopupController::Instance()->Find("PopupSettings")->Object();
  const auto part = [&](std::string_view name) -> SceneObject& { return *FindNamed(screen, name); };
  const auto textOf = [&](std::string_view name) { return FindBelow<Label>(part(name))->Text(); };

  EXPECT_EQ(textOf("PlayerNameLabel"), "Who, me?");
  EXPECT_FALSE(FindNamed(screen, "ReportsToggle")) << "nobody is told anything";
  finger.Tap(part("MusicToggle"));
  finger.Tap(part("VibrationsToggle"));
  // Music is stored the other way round: a toggle that is off means a MuteMusic of true.
  // Vibrations are stored in the toggle's own sense. The untouched SfxToggle shows that a tap
  // changes its own option alone.
  EXPECT_TRUE(State().Account->Options->MuteMusic);
  EXPECT_TRUE(State().Account->Options->AllowVibrations);
  EXPECT_FALSE(FindOn<Toggle>(part("MusicToggle"))->IsOn());
  EXPECT_TRUE(FindOn<Toggle>(part("SfxToggle"))->IsOn());
  for (const int timesAsked : {1, 2}) {
    finger.Tap(part("NotificationsToggle"));
    EXPECT_EQ(reminders.TimesAsked, timesAsked) << "again as soon as he wants them again";
  }

  finger.Tap(part("QualityLabel"));
  RunFrames(2);
  EXPECT_EQ(SpriteLibrary::Current().quality(), Quality::Standard);
  // The fallback of -1 differs from the expected 1, so a choice that was never stored fails here.
  EXPECT_EQ(Preferences::Current().GetInt("QualityOverride", -1), 1);
  EXPECT_EQ(textOf("QualityLabel"), "LOW");

  const std::string id = State().Account->PlayerID();
  // The second tap must start the message's time anew. It lasts longer than 0.6 seconds but is
  // gone 1.1 seconds after the last tap. Without a new start it would have vanished by the check
  // after the loop, about 1.2 seconds after the first tap.
  for (int tap = 0; tap < 2; tap++) {
    finger.Tap(part("PlayerIdLabel"));
    EXPECT_EQ(textOf("PlayerIdLabel"), "Copied To Clipboard!");
    RunFor(0.6);
  }
  EXPECT_EQ(textOf("PlayerIdLabel"), "Copied To Clipboard!");
  RunFor(0.5);
  EXPECT_EQ(textOf("PlayerIdLabel"), "ID: " + id);
  EXPECT_EQ(platform.device().ClipboardText(), id);

  finger.Tap(part("LanguageLabel"));
  RunFor(0.6);
  finger.Tap(part("German"));
  EXPECT_EQ(textOf("LanguageLabel"), "Deutsch");
  // The screen has not been reopened since the choice, so labels already on show must change their
  // language too.
  EXPECT_EQ(textOf("QualityLabel"), Language::Lookup("low", "", "German")) << "it takes effect at once";
}

TEST_F(SettingsScreenTest, TheNewsHaveAButtonOnceTheirPageIsThere) {
  Tunables().NewsUrl = "https://farm.example/news";
  Boot();
  Screens::Show("PopupSettings");
  RunFor(0.5);
  finger.Tap(*FindNamed(PopupController::Instance()->Find("PopupSettings")->Object(), "NewsButton"));
  EXPECT_THAT(platform.device().OpenedAddresses(), ElementsAre("https://farm.example/news"));
}

TEST_F(SettingsScreenTest, TheNewsAreAskedForNowAndThenAndCountAsSeenOnceTheyAreOpened) {
  Tunables().NewsUrl = "https://farm.example/news";
  Tunables().NewsCheckInterval = 300;
  std::string changed = "Monday";
  // Answers the question for the news itself and passes the rest to the server's former handler,
  // which is copied into the capture before it is replaced. The string is held by reference, so a
  // new value assigned below becomes the next answer.
  server.Network.Server = [&, usual = server.Network.Server](const HttpRequest& request) {
    return request.Url.ends_with("/news.updated") ? HttpResponse{.Status = 200, .LastModified = changed}
                                                  : usual(request);
  };
  Boot();
  NewsManager& news = *NewsManager::Instance();
  EXPECT_FALSE(news.HasUnseenNews());
  Routines::Start(news, news.CheckNewsInterval());
  RunFor(1);
  EXPECT_TRUE(news.HasUnseenNews());
  news.ShowNews();
  EXPECT_FALSE(news.HasUnseenNews());
  changed = "Tuesday";
  RunFor(200);
  EXPECT_FALSE(news.HasUnseenNews()) << "it is too early to ask again";
  // The first question was asked within the first second. After 1 + 200 seconds the interval of
  // 300 has not passed, after 201 + 150 = 351 it has, and Tuesday is noticed.
  RunFor(150);
  EXPECT_TRUE(news.HasUnseenNews());
}

TEST_F(SettingsScreenTest, WhoeverIsInTheirTestReadsTheMessagesAgain) {
  Boot();
  // The message comes before the player belongs to the test group and must be kept all the same.
  // Its %20 is decoded, as the text is read back with a space at the end.
  LinkActionManager::Instance()->ProcessUrl("alert=Hello%20there&title=News", "notif");
  RunFor(1);
  Screens::HideAll();
  const auto button = [] {
    return FindNamed(PopupController::Instance()->Find("PopupSettings")->Object(), "AlertMessageBtnRoot");
  };
  Screens::Show("PopupSettings");
  RunFor(0.5);
  EXPECT_FALSE(button());
  Screens::HideAll();
  // The reference points to the entry inside the account's list, so the fields set below count for
  // the game. The screen is opened again afterwards, since the button was missing when it was last
  // shown.
  TestGroupData& test = *State().Account->TestGroupDatas.emplace_back(MakePtr<TestGroupData>());
  test.TestId = "messages";
  test.IsAssigned = true;
  Screens::Show("PopupSettings");
  RunFor(0.5);
  finger.Tap(*button());
  RunFor(0.5);
  finger.Tap(FindBelow<MessageRow>(PopupController::Instance()->Find("PopupMessages")->Object())->Object());
  RunFor(0.5);
  SceneObject& message = PopupController::Instance()->Find("PopupMessage")->Object();
  EXPECT_EQ(FindBelow<Label>(*FindNamed(message, "Text"))->Text(), "Hello there");
}

TEST_F(SettingsScreenTest, WherePartnersAreNamedThePlayerDecidesWhetherTheyHearOfHim) {
  // Has to be written before Boot. Without such a token the screen has no ReportsToggle, as the
  // first settings test checks.
  dataFolder.Write("LiveConfig.txt", "attributionToken=studio");
  Boot();
  Screens::Show("PopupSettings");
  RunFor(0.5);
  const auto toggle =
      FindNamed(PopupController::Instance()->Find("PopupSettings")->Object(), "ReportsToggle");
  // The toggle starts switched on, so the first tap withdraws the consent and the second gives it
  // back.
  for (const bool mayTell : {false, true}) {
    finger.Tap(*toggle);
    RunFrames(2);
    EXPECT_EQ(FindOn<Toggle>(*toggle)->IsOn(), mayTell);
    EXPECT_EQ(Consent::ToReports(), mayTell);
  }
}

TEST_F(SettingsScreenTest, ADutchDeviceReadsEnglishBelowItsFlag) {
  // The facts are copied and set again as a whole, so that nothing but the language differs from
  // the usual device.
  DeviceFacts facts = platform.device().Facts();
  facts.Language = "nl";
  platform.device().SetFacts(facts);
  Boot();
  Screens::Show("PopupSettings");
  RunFor(0.5);
  SceneObject& row = *FindNamed(PopupController::Instance()->Find("PopupSettings")->Object(), "LanguageRow");
  EXPECT_EQ(FindBelow<Label>(*FindNamed(row, "LanguageLabel"))->Text(), "English");
  EXPECT_EQ(FindOn<Image>(*FindNamed(row, "Icon"))->sprite(), SpriteLibrary::Current().Find("Flag-English"));
}

TEST_F(SettingsScreenTest, TheFirstVisitOfAPagePaysOnce) {
  Tunables().ShowFBSocial = Tunables().ShowFBSocialReward = Tunables().ShowRedditSocialReward = true;
  Tunables().FacebookPageUrl = Tunables().RedditPageUrl = "https://example.com/farm";
  Tunables().SocialClickReward = 7;
  Boot();
  Screens::Show("PopupSettings");
  RunFor(0.5);
  const int gems = State().Gems();
  // Each page is visited twice but pays once: 7 for Facebook and 7 for Reddit make 14, where
  // paying for each tap would make 28.
  for (const char* page : {"Facebook", "Reddit", "Facebook", "Reddit"})
    finger.Tap(*FindNamed(PopupController::Instance()->Find("PopupSettings")->Object(), page));
  EXPECT_EQ(State().Gems(), gems + 2 * 7);
}

TEST_F(OpenByItselfTest, OnlyTheFirstOfferThatCanOpenDoes) {
  mayOpenSecond = true;
  Boot();
  RunFor(5);
  EXPECT_THAT(Opened, ElementsAre("second")) << "the first one's screen does not exist";
}

TEST_F(OpenByItselfTest, WhoHasJustBeenAskedToRenewABoostOnlyHearsTheNews) {
  mayOpenSecond = true;
  Boot();
  ConsumableBoostManager::Instance()->ActivateBoost(
      *GameSettingsManager::FindConsumableBoost("boost_profit_2x_10m"));
  TimerManager::Instance()->AdvanceTimers(3600);
  RunFrames(2);
  Screens::Show("PopupBoostExpired");
  RunFor(3);
  ASSERT_TRUE(Screens::IsVisible("PopupBoostExpired"));
  Screens::HideAll();
  RunFor(5);
  // By priority the second would have come first, and the third was willing too. Just after the
  // popup about the expired boost they are left out, and the one marked IsNews remains.
  EXPECT_THAT(Opened, ElementsAre("fourth"));
}

TEST_F(OpenByItselfTest, AfterAPauseOrAJourneyOnlyWhatIsForThatOpens) {
  Boot();
  // Lets the offers at the start go by while all four still refuse. What is found in Opened later
  // can then come from the pause or the journey alone.
  RunFor(5);
  mayOpenSecond = true;
  platform.Events().Pause();
  platform.Events().Resume();
  RunFor(5);
  EXPECT_THAT(Opened, ElementsAre("third"));
  GameEvents::Trigger_LocationChanged();
  RunFor(5);
  EXPECT_THAT(Opened, ElementsAre("third", "fourth"));
}

TEST_F(OpenByItselfTest, AnAnnouncementComesOnceADayWhileItsTimeLasts) {
  const auto isShown = [] { return Screens::IsVisible("PopupContentAnnouncement"); };
  Boot();
  const auto now = static_cast<float>(TimeManager::Time());
  constexpr float Day = 86400;
  Tunables().NewContentStart = now - 1000;
  // The period ends a day and a half from now. The first look and the one a day later fall inside
  // it, the one after two days falls outside, so that last day brings no announcement although a
  // new day has begun.
  Tunables().NewContentEnd = now + 1.5f * Day;
  Tunables().NewContentMinLocation = 0;
  RunFor(5);
  EXPECT_TRUE(isShown());

  Screens::HideAll();
  RunFor(5);
  EXPECT_FALSE(isShown());
  // The account's time and the timers are moved separately, so both have to go forward by the same
  // day.
  State().Account->TrackedTs += Day;
  TimerManager::Instance()->AdvanceTimers(Day);
  RunFor(5);
  EXPECT_TRUE(isShown());
  PopupContentAnnouncement::Instance()->OnMapClicked();
  EXPECT_EQ(SingleCountryMapPopup::Instance()->CurrentCountryId(), "7") << "where the new towns are";

  Screens::HideAll();
  State().Account->TrackedTs += Day;
  TimerManager::Instance()->AdvanceTimers(Day);
  RunFor(5);
  EXPECT_FALSE(isShown());
}

}  // namespace
}  // namespace Tovra
