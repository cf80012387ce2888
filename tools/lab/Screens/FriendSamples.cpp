/*
 * Builds friend lists of various lengths and shows the social popup, the popup for adding a friend
 * and the referral crates. MakeFriends prepares the neighbours, the player's code and name, and
 * the list, which it also restores whenever the friends are updated. Samples then open a screen
 * and, where a passing state is wanted, such as loading or an error, force it on the open popup.
 * That last step needs the popup to be shown first.
 */
#include "engine/Core/RandomGenerator.h"
#include "engine/Interface/TextField.h"
#include "engine/Scene/Search.h"
#include "game/Core/RateMarks.h"
#include "game/Managers/Friends/FriendStateManager.h"
#include "game/Managers/Friends/InviteManager.h"
#include "game/State/GameState.h"
#include "game/State/Player/FriendState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Popup/Friends/FriendList.h"
#include "game/UI/Popup/Friends/PopupAddFriend.h"
#include "game/UI/Popup/Friends/PopupSocial.h"
#include "game/UI/Popup/Screens.h"
#include "server/People/Strangers.h"
#include "tools/lab/Screens/Neighbourhood.h"
#include "tools/lab/Screens/ScreenSample.h"
#include "tools/lab/Words/MarkedLanguage.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

SavedAccount& Account() { return *BaseComponent::gameState()->Account; }

void ListFriends(int count, bool areNamesLong) {
  // A fixed seed yields the same friends on each call, so the list that is restored after an
  // update equals the first one.
  Server::Strangers strangers(Engine::RandomGenerator(4));
  Account().Friends.clear();
  for (int number = 1; number <= count; number++) {
    const auto& added = Account().Friends.emplace_back(Engine::MakePtr<FriendState>());
    added->PlayerId = "friend-" + std::to_string(number);
    const auto stranger = strangers.Draw();
    added->Name =
        MarkedLanguage::MadeUp(areNamesLong ? "<size=90>W\xC3\xB6lfeschlegelsteinhausen" : stranger.Name);
    added->AvatarSelection = stranger.Avatar;
    // The multiplication and remainder come before the addition, so the result lies between 1 and
    // 35. Friends 1 to 4 get 12, 23, 34 and 10, which looks unordered but does not change between
    // runs.
    added->HighestLocation = std::to_string(1 + number * 11 % 35);
    // Every third friend, beginning with the second, is tied to a platform, by turns: 2 is "pg", 5
    // is "gc", 8 is "pg". The others keep the field as it was created.
    if (number % 3 == 2) added->PlatformFriend = number % 2 == 0 ? "pg" : "gc";
  }
  RateMarks::EverythingChanged();
}

void MakeFriends(int count, bool areNamesLong) {
  MeetNeighbours();
  Account().AddPlayerMetaData(InviteManager::InviteCodeMetaKey, "K7M2QX");
  Account().PlayerName = MarkedLanguage::MadeUp(areNamesLong ? "WWWWWWWWWWWWWWWWWWWW" : "BuddLeaf");
  // The list is filled at once as well, so samples have friends before any update arrives.
  ListFriends(count, areNamesLong);
  // The server knows none of them, and its answer empties the list.
  FriendStateManager::OnFriendsUpdated.Subscribe(*PopupSocial::Instance(),
                                                 [count, areNamesLong] { ListFriends(count, areNamesLong); });
}

void ShowFriends(int count, bool areNamesLong) {
  MakeFriends(count, areNamesLong);
  Screens::Show("PopupSocial");
}

// Switches the popup's toggle to the named view directly, over whatever the list itself would
// show. The popup has to exist already.
void ShowList(std::string_view view) {
  Engine::FindBelow<TransformToggle>(PopupSocial::Instance()->Object())->Show(view);
}

// The list of collected crates is taken by value and moved into the account, replacing what was
// there, and so is the count of referrals.
void ShowCrates(int referrals, std::vector<std::string> collected) {
  MakeFriends(3, false);
  Account().TotalReferralCount = referrals;
  Account().ReferralCrateIdsCollected = std::move(collected);
  Screens::Show("PopupRewardedCrates");
}

const ScreenSampleRegistration FriendSamples[] = {
    {"PopupSocial", [](bool isLong) { ShowFriends(8, isLong); }, "friends"},
    {"PopupSocial alone", [](bool isLong) { ShowFriends(0, isLong); }, "friends"},
    {"PopupSocial one", [](bool isLong) { ShowFriends(1, isLong); }, "friends"},
    {"PopupSocial fifty", [](bool isLong) { ShowFriends(50, isLong); }, "friends"},
    {"PopupSocial without a server",
     [](bool) {
       MakeFriends(0, false);
       // This has to follow MakeFriends, which itself calls MeetNeighbours with its default and
       // would undo it.
       MeetNeighbours(false);
       Screens::Show("PopupSocial");
     },
     "friends"},
    {"PopupSocial loading",
     [](bool) {
       ShowFriends(8, false);
       ShowList("Loading");
     },
     "friends"},
    {"PopupSocial offline",
     [](bool) {
       ShowFriends(8, false);
       ShowList("Friend-Error");
     },
     "friends"},
    {"PopupSocial unfriend",
     [](bool isLong) {
       ShowFriends(8, isLong);
       // Item 0 must be on display, which the eight friends provide. The removal is only begun on
       // the open list, as a tap on the friend would do.
       Engine::FindBelow<FriendList>(PopupSocial::Instance()->Object())->DisplayItem(0)->RemoveFriend();
     },
     "friends"},
    {"PopupAddFriend",
     [](bool isLong) {
       MakeFriends(8, isLong);
       Screens::Show("PopupAddFriend");
       Engine::FindBelow<Engine::TextField>(PopupAddFriend::Instance()->Object())->SetText("H4NKSY");
     },
     "friends"},
    {"PopupAddFriend sending",
     [](bool) {
       MakeFriends(8, false);
       Screens::Show("PopupAddFriend");
       Engine::FindBelow<Engine::TextField>(PopupAddFriend::Instance()->Object())->SetText("H4NKSY");
       // The loading part is searched among all objects, as it may be inactive, and is switched on
       // by hand, so nothing has to be sent.
       Engine::FindNamed(PopupAddFriend::Instance()->Object(), "LoadingScreen", Engine::Among::All)
           ->SetActive(true);
     },
     "friends"},
    {"PopupRewardedCrates",
     [](bool) {
       // Five referrals with two crates already collected give a mixture of states, where the
       // other sample starts from nothing.
       ShowCrates(5, {"friends-1", "friends-2"});
     },
     "friends"},
    {"PopupRewardedCrates beginning", [](bool) { ShowCrates(0, {}); }, "friends"},
};

}  // namespace
}  // namespace Tools::Lab
