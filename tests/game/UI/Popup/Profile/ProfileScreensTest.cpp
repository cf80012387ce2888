/*
 * Drives the name, avatar and profile popups on a booted game whose server is a scripted
 * transport. A test puts gems, names or avatars into the account, opens a popup through its
 * singleton and acts on it. It then lets simulated time pass with RunFor so that delayed replies
 * arrive. Results are read from the active toggle view, the labels, the messages that FakeScreens
 * has seen, the account state and the requests recorded by the transport. The last test uses no
 * fixture, because it has to survive a restart of the game.
 */
#include "bench/samples/PlayedGame.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/TextField.h"
#include "engine/Scene/Search.h"
#include "game/Core/SaveRequests.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/GameState.h"
#include "game/State/Player/AvatarState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Store/GemDeposit.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Profile/AvatarLists.h"
#include "game/UI/Popup/Profile/PopupAvatar.h"
#include "game/UI/Popup/Profile/PopupChooseName.h"
#include "game/UI/Popup/Profile/PopupProfile.h"
#include "tests/support/FakeScreens.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using Fault = ScriptedTransport::Fault;

class ProfileScreensTest : public GameTest {
 protected:
  // Refused names are compared with this one later: the account must still say "Budd".
  ProfileScreensTest() {
    Boot();
    Account().SetPlayerName("Budd", false);
  }

  static GameState& State() { return *BaseComponent::gameState(); }
  static SavedAccount& Account() { return *State().Account; }
  static int Price() { return GameSettingsManager::Defaults().NameResetCost; }
  // Takes out the whole balance before adding, so that the result is exactly the given number
  // whatever a booted game starts with.
  static void SetGems(int gems) {
    State().DeductGems(State().Gems(), "test", "test");
    State().AddGems(gems, false, "test");
  }
  static std::string TextOf(Popup& screen, std::string_view part) {
    return FindBelow<Label>(*FindNamed(screen.Object(), part))->Text();
  }
  static std::string ViewOf(Popup& screen, std::string_view toggle) {
    return FindOn<TransformToggle>(*FindNamed(screen.Object(), toggle))->ActiveContentName();
  }

  // Goes past the button and submits directly, so a second submit can follow in the same frame.
  static void Type(std::string_view name) {
    FindBelow<TextField>(PopupChooseName::Instance()->Object())->SetText(name);
    PopupChooseName::Instance()->OnNameSubmit();
  }
  // Requests pile up in the transport until a test clears them. Compare with an earlier count, or
  // clear first.
  int CountCalls(std::string_view path) const {
    return static_cast<int>(std::ranges::count_if(
        server.Network.Requests, [=](const HttpRequest& request) { return request.Url.ends_with(path); }));
  }

  FakeScreens screens;
};

TEST_F(ProfileScreensTest, ANameIsPaidForOnlyWhenTheServerTakesIt) {
  // The first three rows have no transport fault, so it is the name itself that is refused. The
  // last two send an acceptable name over a connection that fails. In each case the gems must come
  // back.
  const struct {
    const char* Name;
    Fault fault;
    const char* Said;
  } refusals[] = {{"Jo", Fault::None, "3 or more"},
                  {"Jo<b>", Fault::None, "only contain"},
                  {"AnnaPenis", Fault::None, "Everybody reads"},
                  {"Nanna", Fault::CutShort, "problem saving"},
                  {"Nanna", Fault::Refused, "problem saving"}};
  SetGems(Price());
  PopupChooseName& screen = *PopupChooseName::Instance();
  screen.ShowNamePopup("none", {});
  for (const auto& [name, fault, said] : refusals) {
    // Assigning replaces what the previous row left behind. The half second of delay keeps the
    // reply away long enough for the checks on "Loading" and on the empty purse; RunFor(1) then
    // lets it in.
    server.Network.Rules = {{.UrlPart = "nickname", .fault = fault, .Delay = 0.5, .Times = 1}};
    Type(name);
    EXPECT_EQ(ViewOf(screen, "SetNameToggle"), "Loading");
    // The price leaves the balance at the submit, not at the reply. A refusal has to return it,
    // which the check after RunFor shows.
    EXPECT_EQ(State().Gems(), 0) << "nobody else may spend them";
    RunFor(1);
    EXPECT_THAT(screens.Seen.back(), HasSubstr(said));
    EXPECT_EQ(std::pair(State().Gems(), Account().PlayerName), std::pair(Price(), std::string("Budd")))
        << name;
    EXPECT_EQ(ViewOf(screen, "SetNameToggle"), "Reset");
  }
  TakeLog();

  Type("Nanna");
  RunFor(1);
  EXPECT_EQ(std::pair(State().Gems(), Account().PlayerName), std::pair(0, std::string("Nanna")));
  EXPECT_FALSE(screen.IsVisible());

  // The accepted name used up the last gems, so the next one is refused for want of gems. The
  // count is taken beforehand because earlier requests are still recorded, and the second that
  // follows gives a stray request time to show up.
  const int calls = CountCalls("nickname/set");
  screen.ShowNamePopup("none", {});
  Type("Broke");
  EXPECT_THAT(screens.Seen.back(), HasSubstr("enough gems"));
  RunFor(1);
  EXPECT_EQ(CountCalls("nickname/set"), calls) << "nothing was sent";
}

TEST_F(ProfileScreensTest, ANameArrivesAlsoAtAClosedScreen) {
  SetGems(Price());
  PopupChooseName& screen = *PopupChooseName::Instance();
  // The reply takes one second. The screen is closed at once, is opened at 0.5 seconds and still
  // shows "Loading", and is closed again before the reply comes. Name and payment must therefore
  // not depend on an open screen.
  server.Network.Rules = {{.UrlPart = "nickname", .Delay = 1, .Times = 1}};
  screen.ShowNamePopup("none", {});
  Type("Nanna");
  screen.Hide();
  RunFor(0.5);
  screen.ShowNamePopup("none", {});
  EXPECT_EQ(ViewOf(screen, "SetNameToggle"), "Loading");
  screen.Hide();
  RunFor(2);
  EXPECT_EQ(std::pair(State().Gems(), Account().PlayerName), std::pair(0, std::string("Nanna")));
}

TEST_F(ProfileScreensTest, TheFirstNameIsFreeAndToldOnce) {
  // The constructor passes false here and the screen opens on "Reset". With true it opens on
  // "Choose" and the name costs nothing.
  Account().SetPlayerName("LuckyToad", true);
  SetGems(Price());
  std::vector<std::string> told;
  PopupChooseName& screen = *PopupChooseName::Instance();
  screen.ShowNamePopup("social", [&](std::string_view name) { told.emplace_back(name); });
  EXPECT_EQ(ViewOf(screen, "SetNameToggle"), "Choose");
  Type("Nanna");
  // Type has already submitted once and no time has passed, so this submit meets a request that is
  // under way and must not send another.
  screen.OnNameSubmit();
  RunFor(1);
  EXPECT_EQ(CountCalls("nickname/set"), 1) << "a double tap";
  EXPECT_EQ(State().Gems(), Price());
  // This time the screen is opened without a callback. The one from the first opening must be
  // forgotten by then, or "Second" would be told as well.
  screen.ShowNamePopup("none", {});
  Type("Second");
  RunFor(1);
  EXPECT_THAT(told, ElementsAre("Nanna"));
}

TEST_F(ProfileScreensTest, OnlyTheFacesOfOthersAreOnOffer) {
  Account().PlayerAvatars.clear();
  Account().AvatarSelection = "Male Manager 1";
  // No face is expected for "Gone": a key without one is left out of the list, and the others keep
  // their order.
  for (const char* key : {"Hen", "Gone", "Frog"}) Account().CreateAvatarState(key);
  State().FindOrCreateManagerState("Manager01")->Level = 1;
  State().FindOrCreateManagerState("Manager02")->Level = 1;
  PopupAvatar& screen = *PopupAvatar::Instance();
  // Opens the screen anew on each call, since the list depends on the current selection, and waits
  // half a second before reading it.
  const auto offered = [&] {
    screen.Show();
    RunFor(0.5);
    std::vector<std::string> faces;
    for (const auto& item : FindAllBelow<PopupAvatarListItem>(screen.Object()))
      faces.push_back(item->AddressableKey);
    return faces;
  };
  EXPECT_THAT(offered(), ElementsAre("avatar-hen", "avatar-frog", "Outfit-Manager01", "Outfit-Manager02"));

  screen.Choose("Outfit-Manager01");
  EXPECT_EQ(Account().AvatarSelection, "Outfit-Manager01") << "at once";
  RunFor(1);
  EXPECT_FALSE(screen.IsVisible());
  EXPECT_THAT(screens.Seen, Contains(HasSubstr("updated")));
  // The chosen outfit has left the list and the face worn before has taken a place in it, behind
  // the other avatars and ahead of the outfits.
  EXPECT_THAT(offered(), ElementsAre("avatar-hen", "avatar-frog", "avatar-male-1", "Outfit-Manager02"))
      << "the first face can be had again";
  EXPECT_THAT(Account().PlayerAvatars.front()->HasOpenedProfile, true) << "it has been seen";
}

TEST_F(ProfileScreensTest, AnotherPlayersPassportIsAskedForOnceAndOnesOwnNever) {
  PopupProfile& screen = *PopupProfile::Instance();
  // One's own profile is there without any time passing and without a request.
  screen.ShowProfile(Account().PlayerID());
  EXPECT_EQ(ViewOf(screen, "LoadingToggle"), "Profile");
  EXPECT_EQ(TextOf(screen, "NameLabel"), "Budd");
  EXPECT_EQ(CountCalls("profile/get"), 0);

  const auto realServer = server.Network.Server;
  // The first three replies hold no usable profile and lead to "Error". An unknown town or an odd
  // picture path does not spoil the rest, so the last two open. The last one stays on screen for
  // the checks after the loop.
  const std::pair<const char*, const char*> replies[] = {
      {R"({})", "Error"},
      {R"({"error":"no"})", "Error"},
      {R"({"profile":{"n":7}})", "Error"},
      {R"({"profile":{"i":"friend","n":"<size=300>Zoe","hl":"no such town"}})", "Profile"},
      {R"({"profile":{"i":"friend","n":"Zoe","hl":"7","avs":"../../Screens","ps":{"us":"5","eu":"3"},
          "s":{"cc":2000000000,"rc":2000000000}}})",
       "Profile"}};
  for (const auto& [reply, view] : replies) {
    SCOPED_TRACE(reply);
    // Cleared for each reply, so that the count below is that of one showing and front() is its
    // request.
    server.Network.Requests.clear();
    server.Network.Server = [data = std::string(reply)](const HttpRequest&) {
      return HttpResponse{.Status = 200, .Body = R"({"data":)" + data + '}'};
    };
    screen.ShowProfile("friend");
    EXPECT_EQ(ViewOf(screen, "LoadingToggle"), "Loading");
    RunFor(0.5);
    EXPECT_EQ(ViewOf(screen, "LoadingToggle"), view);
    EXPECT_EQ(CountCalls("profile/get"), 1);
    EXPECT_THAT(server.Network.Requests.front().Body, HasSubstr("friend"));
  }
  EXPECT_THAT(TakeLog(), Each(HasSubstr("Invalid json")));
  const auto shows = [&](std::string_view part) {
    return static_cast<bool>(FindNamed(screen.Object(), part));
  };
  // The two counts of 2,000,000,000 add up to 4,000,000,000, which is more than a signed 32-bit
  // integer can hold (2,147,483,647). The sum has to be made in a wider type.
  EXPECT_THAT(TextOf(screen, "StrainCount"), testing::StartsWith("4000000000 / "));
  // Only the regions named in the reply get a row.
  EXPECT_TRUE(shows("UsaProfitRoot") && shows("EuropeProfitRoot"));
  EXPECT_FALSE(shows("CanadaProfitRoot") || shows("MoonProfitRoot"));
  EXPECT_FALSE(shows("EditNameButton") || shows("StarsRoot") || shows("TimePlayedRoot"));
}

TEST(ProfileAcrossStarts, WhoeverIsKilledBeforeTheServerAnswersHasHisGemsBack) {
  Bench::PlayedGame played;
  // Asks for the game state on each call, because a reference kept from before the restart would
  // belong to the old game.
  const auto gems = [] { return BaseComponent::gameState()->Gems(); };
  const int before = gems();
  ASSERT_TRUE(GemDeposit::Make(before));
  // The save is written while the deposit is still open, so it is from this save that the
  // restarted game has to give the gems back.
  SaveRequests::SaveLocally();
  played.game.RunFor(1);
  played.Restart(60, true);
  EXPECT_EQ(gems(), before);
}

}  // namespace
}  // namespace Tovra
