/*
 * Covers the ways from the game to the world around it: the invitation to the community, letters
 * to support and their answers, the prompt for tracking and the player's country. The tests set
 * tunables before Boot, let seconds pass and look at popups, opened addresses or stored flags. For
 * support a scripted desk takes the place of the real one, so that a test decides what has been
 * answered.
 */
#include "engine/Storage/Preferences.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Friends/DiscordManager.h"
#include "game/Managers/Friends/ZendeskManager.h"
#include "game/Managers/Friends/iOSTrackingTransparencyManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/ApiResponse.h"
#include "game/Online/GeoLocationManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/DiscordState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/Screens.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class CommunityTest : public GameTest {
 protected:
  static DefaultSettings& Tunables() { return *GameConfigData::CurrentData()->Settings.Defaults; }
  static GameState& State() { return *BaseComponent::gameState(); }
  static DiscordState& Invitations() { return *State().discordState(); }
  static bool IsInvited() { return Screens::IsVisible("DiscordPopup"); }

  // The player himself stands in town 1; what changes is how far he has unlocked the map. The
  // event is raised twice to show that two changes in a row lead to one invitation, and the three
  // seconds give the popup time to come.
  void SettleInTown(std::string_view id) {
    State().FindOrCreateLocationState(id)->IsUnlocked = true;
    State().SetCurrentLocationId("1");
    GameEvents::Trigger_LocationChanged();
    GameEvents::Trigger_LocationChanged();
    RunFor(3);
  }
};

TEST_F(CommunityTest, WhoeverHasComeFarEnoughIsInvitedOnceAWeek) {
  Tunables().DiscordServerUrl = "https://community.example/join";
  Tunables().IsDiscordEnabled = true;
  // Town 2 is thus not far enough and town 3 is.
  Tunables().DiscordStartLocation = 3;
  Boot();
  SettleInTown("2");
  EXPECT_FALSE(IsInvited());

  SettleInTown("3");
  ASSERT_TRUE(IsInvited());
  EXPECT_EQ(Invitations().ShowCount, 1) << "two travels are one reason";
  DiscordManager::UpdateDiscordLastTimeShowPopup();
  Screens::HideAll();
  SettleInTown("3");
  EXPECT_FALSE(IsInvited());
  // One second longer ago than the waiting time, so the next change of place may invite again.
  // Before this the popup had just been shown, and the same step brought nothing.
  Invitations().LastTimeShowed = TimeManager::Time() - DiscordManager::FrequencyFallBack - 1;
  SettleInTown("3");
  EXPECT_TRUE(IsInvited());

  Tunables().DiscordServerUrl.clear();
  EXPECT_FALSE(DiscordManager::IsEnabled()) << "there is nowhere to go";
}

TEST_F(CommunityTest, ALetterToSupportTellsOfTheGameAndOpensNothingElse) {
  Tunables().SupportEmail = "help@farm.example";
  Tunables().FaqUrl = "https://farm.example/help";
  Boot();
  // Falls late in the evening in UTC of the day that the letter is expected to name; a zone
  // further east would already write the next day.
  State().Account->InstallTimestamp = 1'700'000'000;
  State().Account->IsTournamentBanned = true;
  ZendeskManager::OpenHelpCenter();
  ZendeskManager::OpenSupport();
  const std::string id = State().Account->PlayerID();
  // ElementsAre allows exactly these two addresses, in this order. The body is percent-encoded:
  // %3A is a colon, %20 a space and %0D%0A the line break that ends a fact.
  EXPECT_THAT(platform.device().OpenedAddresses(),
              ElementsAre("https://farm.example/help",
                          testing::AllOf(testing::StartsWith("mailto:help@farm.example?subject=Tovra&body="),
                                         HasSubstr("player%20id%3A%20" + id), HasSubstr("2023-11-14"),
                                         HasSubstr("VIP%3A%20false%0D%0A"),
                                         HasSubstr("tournament%20ban%3A%20true"))));
}

// Answers at once, with what it has.
struct ScriptedDesk final : SupportDesk {
  // Registers itself in a static pointer, so one desk can stand in at a time, and it has to exist
  // before Boot, during which the player is identified. The destructor takes the pointer back
  // before it would dangle.
  ScriptedDesk() { Replacement = this; }
  ~ScriptedDesk() override { Replacement = nullptr; }

  void Identify(const std::string& playerId) override { Player = playerId; }
  void OpenHelpCenter() override {}
  // Opening support counts as reading: all comments so far become seen ones. NewComments stays as
  // it is, so a test has to clear it by itself.
  void OpenSupport(const Facts& facts) override {
    FactCount = facts.size();
    for (Request& request : Requests) request.SeenComments = request.Comments;
  }
  void OpenNewRequest() override {}
  // No value means that the question failed, which differs from an empty list of requests.
  void GetAllRequests(Answer answer) override { answer(Fails ? std::nullopt : std::optional(Requests)); }

  std::string Player;
  std::size_t FactCount = 0;
  std::vector<Request> Requests;
  bool Fails = false;
};

TEST_F(CommunityTest, WhoeverHasWrittenToSupportLearnsOfEachAnswerWithinAMinute) {
  ScriptedDesk desk;
  Boot();
  EXPECT_EQ(desk.Player, State().Account->PlayerID());
  RunFor(70);
  EXPECT_FALSE(ZendeskManager::HasUnreadTickets());
  // Without any request nobody looks, so it is his visit that begins that.
  desk.Requests = {{.Id = "1", .Comments = 1}};
  ZendeskManager::OpenSupport();
  EXPECT_GT(desk.FactCount, 0u);
  RunFor(70);
  EXPECT_FALSE(ZendeskManager::HasUnreadTickets());
  // An answer can show in two ways. First Comments goes from 1 to 2 while one has been seen; then
  // NewComments goes from 0 to 1 while the comments are all seen. Each alone must be noticed, and
  // 70 seconds are enough for a look that comes every minute.
  for (const auto answer : {&SupportDesk::Request::Comments, &SupportDesk::Request::NewComments}) {
    desk.Requests.front().*answer += 1;
    RunFor(70);
    EXPECT_TRUE(ZendeskManager::HasUnreadTickets());
    desk.Requests.front().NewComments = 0;
    ZendeskManager::OpenSupport();
    EXPECT_FALSE(ZendeskManager::HasUnreadTickets());
  }
  // A failed question must not be taken for news.
  desk.Fails = true;
  RunFor(70);
  EXPECT_FALSE(ZendeskManager::HasUnreadTickets());
}

TEST_F(CommunityTest, ThePromptForTrackingIsRemembered) {
  using Tracking = iOSTrackingTransparencyManager;
  EXPECT_FALSE(Tracking::HasSeenNativePromptForPermission());
  Tracking::PromptForTrackingPermission();
  EXPECT_TRUE(Tracking::HasSeenNativePromptForPermission());
  EXPECT_FALSE(Tracking::HasAuthStatusFromNativePrompt());
  Tracking::SetHasSeenNativePromptForPermission(false);
  // With the flag cleared, a stored status alone is proof enough that the prompt was shown.
  Engine::Preferences::Current().SetInt(Tracking::AUTH_STATUS_PREF_KEY, 1);
  EXPECT_TRUE(Tracking::HasSeenNativePromptForPermission());
}

TEST_F(CommunityTest, TheServerKnowsBetterThanTheDeviceWhereThePlayerIs) {
  // The country is static and outlives this test, so the old value is kept and put back at the
  // end.
  const std::string before = std::exchange(ApiResponse::LastServerCountry, "");
  EXPECT_EQ(GeoLocationManager::CountryCodeIso2(), platform.device().Facts().Country);
  ApiResponse::LastServerCountry = "US";
  EXPECT_TRUE(GeoLocationManager::IsUserFromUSA());
  ApiResponse::LastServerCountry = before;
}

}  // namespace
}  // namespace Tovra
