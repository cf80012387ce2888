/*
 * Opens the friends popup and the popup for adding a friend in a booted game whose server is a
 * scripted transport. Tests fill the friend list directly, choose whether the server refuses, and
 * compare the shown view and labels with the game's own figures or count the requests sent.
 * Answers arrive only as time runs, so a check straight after a call sees the waiting state and a
 * check after RunFor sees the result.
 */
#include "engine/Interface/Label.h"
#include "engine/Interface/TextField.h"
#include "engine/Scene/Search.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/ProfitBoostManager.h"
#include "game/Managers/Friends/FriendStateManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/State/GameState.h"
#include "game/State/Player/FriendState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Popup/Friends/FriendList.h"
#include "game/UI/Popup/Friends/PopupAddFriend.h"
#include "game/UI/Popup/Friends/PopupSocial.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using testing::HasSubstr;
using testing::IsEmpty;

class FriendScreensTest : public GameTest {
 protected:
  // The settings must be written before Boot so that the game starts with them. An empty text
  // leaves out apiUrl, and with it the server.
  void Start(const std::string& settings = "apiUrl=http://server.invalid/api") {
    dataFolder.Write("LiveConfig.txt", settings);
    Boot();
    RunFor(2);
  }
  void FailToAsk() {
    // Replaces the whole list of rules and stays in force for later requests in the test.
    server.Network.Rules = {{.UrlPart = "friends/get", .fault = Engine::ScriptedTransport::Fault::Refused}};
  }
  // Replaces the list, so HaveFriends(0) empties it. Names carry markup and the location is one
  // that does not exist, so the screens are always tried with awkward friends.
  static void HaveFriends(int count) {
    auto& friends = BaseComponent::gameState()->Account->Friends;
    friends.clear();
    for (int number = 0; number < count; number++) {
      friends.push_back(Engine::MakePtr<FriendState>());
      friends.back()->PlayerId = std::to_string(number);
      friends.back()->Name = "<size=90>Bea";
      friends.back()->HighestLocation = "no such town";
    }
    // The list was changed behind the game's back, so the multipliers that depend on it must be
    // marked as changed.
    RateMarks::ProfitMultipliersChanged();
  }
  // Among::All also finds labels that are inactive at the moment. The label must exist, as nothing
  // here checks for null.
  static std::string TextOf(Engine::SceneObject& screen, std::string_view name) {
    return Engine::FindOn<Engine::Label>(*Engine::FindNamed(screen, name, Engine::Among::All))->Text();
  }
  static std::string ListView() {
    return Engine::FindBelow<TransformToggle>(PopupSocial::Instance()->Object())->ActiveContentName();
  }
  int CountCalls(std::string_view path) {
    return static_cast<int>(std::ranges::count_if(
        server.Network.Requests, [&](const auto& request) { return request.Url.ends_with(path); }));
  }
};

TEST_F(FriendScreensTest, ShowsTheBonusThatIsPaid) {
  Start();
  // It knows none of these.
  FailToAsk();
  for (const int friends : {0, 3, 60}) {
    HaveFriends(friends);
    PopupSocial::ShowSocialPopup();
    RunFor(1);
    // A multiplier of 1.15 should read "+15%". In floating point 100 * (1.15 - 1) falls just below
    // 15, so it is rounded, not cut off.
    const double paid = 100 * (ProfitBoostManager::GetFriendsMultiplier(FirstLocationId) - 1);
    const std::string text = "+" + std::to_string(std::lround(paid)) + "%";
    EXPECT_THAT(TextOf(PopupSocial::Instance()->Object(), "TotalProfit"), HasSubstr(text));
    EXPECT_EQ(TextOf(PopupSocial::Instance()->Object(), "FriendBonusLabel"), text);
    EXPECT_EQ(ListView(), friends > 0 ? "Friend-List" : "No-Friends");
    Screens::HideAll();
  }
}

TEST_F(FriendScreensTest, AFailedRefreshSaysSoAndKeepsTheFriends) {
  Start();
  HaveFriends(1);
  PopupSocial::ShowSocialPopup();
  FailToAsk();
  PopupSocial::Instance()->RefreshFromServer();
  // Checked before any time passes, while the request is still open.
  EXPECT_EQ(ListView(), "Loading");
  RunFor(1);
  EXPECT_EQ(ListView(), "Friend-Error");
  EXPECT_EQ(FriendStateManager::FriendCount(), 1);

  // This request is refused as well, but the popup is hidden before the answer comes. The next
  // opening must show the list, not the old error.
  PopupSocial::Instance()->RefreshFromServer();
  PopupSocial::Instance()->Hide();
  RunFor(1);
  PopupSocial::ShowSocialPopup();
  EXPECT_EQ(ListView(), "Friend-List") << "that answer came to a closed screen";
}

TEST_F(FriendScreensTest, WithoutAServerForOthersItOffersNothing) {
  Start("");
  PopupSocial::ShowSocialPopup();
  EXPECT_EQ(ListView(), "No-Server");
  EXPECT_FALSE(Engine::FindNamed(PopupSocial::Instance()->Object(), "Add"));
  EXPECT_FALSE(Engine::FindNamed(PopupSocial::Instance()->Object(), "Ticket"));
}

TEST_F(FriendScreensTest, AFullListSendsNoCode) {
  Start();
  // Takes the limit from the settings, so the list stays exactly full if that number changes.
  HaveFriends(GameSettingsManager::Defaults().MaxFriends);
  Screens::Show("PopupAddFriend");
  EXPECT_EQ(TextOf(PopupAddFriend::Instance()->Object(), "AnticipatedProfit"), "MAXED");
  Engine::FindBelow<Engine::TextField>(PopupAddFriend::Instance()->Object())->SetText("K7M2QX");
  PopupAddFriend::Instance()->OnCodeSubmit();
  RunFor(1);
  EXPECT_EQ(CountCalls("invite/claim"), 0);

  HaveFriends(0);
  // The code typed above is still in the field. Both taps come before any answer, and only the
  // first may send it.
  for (int tap = 0; tap < 2; tap++) PopupAddFriend::Instance()->OnCodeSubmit();
  RunFor(1);
  EXPECT_EQ(CountCalls("invite/claim"), 1);
}

}  // namespace
}  // namespace Tovra
