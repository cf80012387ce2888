/*
 * Holds what links can make the game do, one small type for each action, and builds the list from
 * which LinkActionManager chooses. ActionIds selects an action, ReadyToProcess holds it back until
 * everything that Process uses without a check is there, and Process then runs once. A link whose
 * parameters are missing is used up all the same, since it is forgotten before Process begins.
 * Invite codes, coupons and live events can also be asked for from outside the game; the others
 * keep the base class's refusal.
 */
#include "game/Managers/Inbox/LinkActions.h"

#include <algorithm>

#include "engine/Core/ParseNumber.h"
#include "engine/Records/EnumNames.h"
#include "engine/Records/Json.h"
#include "game/Core/Analytics.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/DeviceStateManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Friends/ClaimRefusal.h"
#include "game/Managers/Friends/FriendStateManager.h"
#include "game/Managers/Friends/InviteManager.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Managers/Store/WebShopManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Online/ServerAddress.h"
#include "game/Online/ServerSettings.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/SavedGame.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/Util/Strings.h"
#include "game/Util/Untagged.h"

namespace Tovra {
namespace {

using Quelmar::Dev::LogError;
using LinkIds = std::vector<std::string_view>;
using LinkText = const std::string&;

// Both are needed: a time that was set in this session may just be in the course of being
// replaced.
bool HasServerTime() { return TimeManager::ServerTimeSetThisSession && !TimeManager::IsSyncing(); }

// Called back with the result of a claim. An added friend is announced by name and an error by its
// message; anything else stays silent.
void TellOfClaim(const InviteClaimResult& result) {
  Presentation& screens = Presentation::Current();
  if (result.WasAdded && result.Friend) {
    const std::string text = Language::Lookup("popup-friend-added-2", "{name} added as a friend");
    screens.ShowAlert(Language::Lookup("popup-friend_added_title", "Friend Added!"),
                      Strings::ReplaceAll(text, "{name}", Untagged(result.Friend->Name)));
  } else if (result.WasError && !result.Message.empty()) {
    screens.ShowMessage(ClaimRefusalText(result.Message));
  }
}

// Makes the player a friend of whoever has passed his code on.
struct RefByLinkAction final : ScreenLinkAction {
  LinkIds ActionIds() const override { return {"refBy"}; }
  bool ReadyToProcess() const override {
    // The claim in Process uses the manager unchecked. All three ways through Process may open a
    // screen, so the way must be free as well.
    return MayShowScreen() && static_cast<bool>(InviteManager::Instance());
  }
  bool SupportDynamicLinkSource() const override { return true; }
  void Process(LinkText, const LinkParams& params, LinkText source) const override {
    const std::string code = ValueOf(params, "refBy");
    if (code.empty()) return;
    const std::string server = ServerAddress::Read(ValueOf(params, "server"));
    // A link that names no server, or the one where the player already is, goes on to the claim
    // below. With another server the code is not claimed here but handed to the popup together
    // with the address.
    if (!server.empty() && server != ServerSettings::MeetingPlace()) {
      // It asks him first.
      Presentation::Current().ShowScreen("PopupServer", server, code);
    } else if (ServerSettings::MeetsOthers()) {
      // The source goes along with the code, and TellOfClaim shows the outcome.
      InviteManager::Instance()->ClaimInviteCode(code, source, TellOfClaim);
    } else {
      // It says how to get to a server where the code is known.
      Presentation::Current().ShowScreen("PopupSocial");
    }
  }
};

// A message from those who run the server, which the player can read again in the settings.
struct AlertLinkAction final : ScreenLinkAction {
  LinkIds ActionIds() const override { return {"alert"}; }
  void Process(LinkText, const LinkParams& params, LinkText) const override {
    const std::string message = ValueOf(params, "alert");
    if (message.empty()) return;
    const auto kept = Engine::MakePtr<MessageState>();
    // Stays empty where the link has no title. The alert below then uses the default title, while
    // the kept message has none.
    kept->Title = ValueOf(params, "title");
    kept->Text = message;
    kept->ReceivedTimestamp = TimeManager::Time();
    // Kept before it is shown, so the message is already in the inbox when the alert opens.
    gameState()->Account->Inbox->Keep(kept);
    Presentation::Current().ShowAlert(
        params.contains("title") ? kept->Title : Language::Lookup("default-alert-title", "Message For You"),
        message);
  }
};

struct RefreshFriendsAction final : BaseLinkAction {
  LinkIds ActionIds() const override { return {"refreshFriends"}; }
  bool ReadyToProcess() const override {
    // Waits for the manager, which Process uses unchecked. A free screen is not needed, since
    // nothing is shown.
    return gameState() && static_cast<bool>(FriendStateManager::Instance());
  }
  void Process(LinkText, const LinkParams&, LinkText) const override {
    FriendStateManager::Instance()->QueryForFriendState();
  }
};

// Somebody has accepted the player's invitation, or several have since he was told the last time.
struct InviteClaimedAction final : ScreenLinkAction {
  LinkIds ActionIds() const override { return {"inviteClaimed"}; }
  void Process(LinkText, const LinkParams& params, LinkText) const override {
    constexpr int Most = 100;
    // Missing or unreadable counts as 1. "7" gives 7, "0" and "-3" give 1, and "5000" gives 100,
    // so the total below can neither shrink nor leap.
    const int count = std::clamp(Engine::ParseNumber<int>(ValueOf(params, "count")).value_or(1), 1, Most);
    gameState()->Account->TotalReferralCount += count;
    // {0} is the friend's name and {1} the count. Both are passed in either case, though the text
    // for a single friend has no place for the count.
    const std::string text =
        count == 1 ? Language::Lookup("invite-claimed-message", "{0} accepted your Invitation")
                   : Language::Lookup("invites-claimed-message",
                                      "{1} friends accepted your Invitation, most recently {0}");
    Presentation::Current().ShowAlert(
        Language::Lookup("invite-claimed-title", "Invite Claimed"),
        Strings::Format(text, {Untagged(ValueOf(params, "friendName")), std::to_string(count)}));
  }
};

// A gift from those who run the server.
struct AdminRewardAction final : ScreenLinkAction {
  static constexpr std::string_view Screen = "PopupAdminReward";

  LinkIds ActionIds() const override { return {"adminReward"}; }
  bool ReadyToProcess() const override {
    // Where the screen does not exist, the link goes on waiting instead of being used up with
    // nothing to show for it.
    return MayShowScreen() && Presentation::Current().HasScreen(Screen);
  }
  void Process(LinkText, const LinkParams& params, LinkText) const override {
    // The reward's text goes to the screen as it is; nothing is granted here.
    if (!params.contains("reward")) return;
    // An empty message in the link is taken as it stands; the default is for links without the
    // parameter.
    const std::string message = params.contains("message")
                                    ? ValueOf(params, "message")
                                    : Language::Lookup("default-gift-message", "Here's your gift");
    Presentation::Current().ShowScreen(Screen, ValueOf(params, "reward"), message);
  }
};

struct TestGroupLinkAction final : BaseLinkAction {
  LinkIds ActionIds() const override { return {"testGroup"}; }
  bool ReadyToProcess() const override {
    return gameState() && static_cast<bool>(TestGroupManager::Instance());
  }
  void Process(LinkText, const LinkParams& params, LinkText) const override {
    // Both must be present, because a missing "assign" would otherwise read as no. "1" and "t"
    // count as yes; any other value, even "true", counts as no.
    if (!params.contains("group") || !params.contains("assign"))
      return LogError("Invalid testGroup link action");
    TestGroupManager::SetGroupAssignment(ValueOf(params, "group"), IsYes(ValueOf(params, "assign")));
  }
};

struct TournamentBanLinkAction final : BaseLinkAction {
  LinkIds ActionIds() const override { return {"tournamentBan"}; }
  bool ReadyToProcess() const override {
    return gameState() && static_cast<bool>(TournamentEventManager::Instance());
  }
  void Process(LinkText, const LinkParams& params, LinkText) const override {
    // Without this check a link that lacks the value would lift a ban, since an absent parameter
    // reads as no.
    if (!params.contains("assign")) return LogError("Invalid assign link action");
    const bool isBanned = IsYes(ValueOf(params, "assign"));
    // The flag is set and the tournament data reset before the save, so that the save holds both.
    // The event comes last, so that its listeners find the new state.
    gameState()->Account->IsTournamentBanned = isBanned;
    TournamentEventManager::ResetAllTournamentData();
    SaveRequests::SaveLocally();
    Analytics::SetUserProperty("tournament_banned", isBanned ? "True" : "False");
    GameEvents::Trigger_TournamentBanChanged();
  }
};

struct CouponClaimLinkAction final : ScreenLinkAction {
  static constexpr std::string_view Screen = "PopupCouponClaim";

  LinkIds ActionIds() const override { return {"coupon"}; }
  bool ReadyToProcess() const override {
    // Also waits for the server's time and for the screen, so a coupon that comes early stays in
    // the queue and is not lost.
    return MayShowScreen() && HasServerTime() && Presentation::Current().HasScreen(Screen);
  }
  bool SupportDynamicLinkSource() const override { return true; }
  void Process(LinkText, const LinkParams& params, LinkText) const override {
    // The screen gets the code alone and is not opened without one.
    if (const std::string code = ValueOf(params, "code"); !code.empty())
      Presentation::Current().ShowScreen(Screen, code);
  }
};

// Puts another saved game in place of the player's, and starts anew.
struct RestoreAccountLinkAction final : BaseLinkAction {
  LinkIds ActionIds() const override { return {"restore"}; }
  bool ReadyToProcess() const override {
    // Shows no screen, so it does not wait for a free one, but it needs the server's time, a
    // connection and the save manager.
    return gameState() && HasServerTime() && DeviceStateManager::IsConnectedToInternet() &&
           static_cast<bool>(GameStateSaveManager::Instance());
  }
  void Process(LinkText, const LinkParams& params, LinkText) const override {
    const std::string json = ValueOf(params, "restoreJSON");
    if (json.empty()) return Fail("game state json empty");
    Engine::Ptr<GameState> state;
    try {
      // Only parsed here: the player's present game is untouched until LoadGameState, so a text
      // that cannot be read costs him nothing.
      state = SavedGame::Parse(json);
    } catch (const Engine::Json::Error& error) {
      LogError(std::string("The game to be restored cannot be read: ") + error.what());
      return Fail("game state json failed to parse");
    }
    // Sent before the attempt, so a game that is read but not written yields this event and then
    // the failure, while an unreadable one yields the failure alone.
    AnalyticsManager::Send("admin_restore");
    if (!GameStateSaveManager::Instance()->LoadGameState(state, ValueOf(params, "playerId")))
      Fail("game state not written");
  }

  // Without the text, which is a whole saved game with the player's address and purchases.
  static void Fail(const std::string& reason) {
    AnalyticsManager::Send("admin_restore_fail", {{"reason", reason}});
  }
};

struct ViewLiveEventsLinkAction final : ScreenLinkAction {
  LinkIds ActionIds() const override { return {"viewevent"}; }
  bool SupportDynamicLinkSource() const override { return true; }
  void Process(LinkText, const LinkParams&, LinkText) const override {
    // Does nothing while the player is already at an event or none is on. Otherwise an event that
    // he takes part in leads to the join flow, and failing that, the first open one is offered,
    // provided that he has finished the tutorial.
    if (EventManager::IsCurrentLocationEvent() || !EventManager::LiveOrActiveEventSetting()) return;
    if (EventManager::ActivePlayerEvent()) return EventManager::InitiateEventJoinFlow();
    const auto& open = EventManager::FirstOpenEvent();
    if (open && gameState()->Guidance->HasCompletedTutorial)
      Presentation::Current().ShowScreen("PopupEventBegin", open->Key);
  }
};

struct MarkUserAsDevLinkAction final : BaseLinkAction {
  LinkIds ActionIds() const override { return {"markPlayer"}; }
  bool ReadyToProcess() const override { return static_cast<bool>(gameState()); }
  void Process(LinkText, const LinkParams& params, LinkText) const override {
    if (!params.contains("devTag")) return;
    const DevState tag = Parse(ValueOf(params, "devTag"));
    // Writes the new tag and compares the old one with it, so a link that repeats the present tag
    // sends no analytics.
    if (std::exchange(gameState()->Account->DevTag, tag) == tag) return;
    AnalyticsManager::UpdateDeveloperTag();
    AnalyticsManager::Send("developer_toggle");
  }

  // A name counts only as it is written, but any number does.
  static DevState Parse(const std::string& text) {
    // Comparing the name with the text again rejects a spelling that the parser would accept but
    // that is not the name itself. A number passes without that comparison. Whatever fails becomes
    // FallbackBuildState, so an unknown tag replaces the present one and is not ignored.
    const auto state = Engine::ParseEnum<DevState>(text);
    const bool isExact = state && (Engine::EnumName(*state) == text || Engine::ParseNumber<int>(text));
    return isExact ? *state : DevState::FallbackBuildState;
  }
};

struct WebShopLinkAction final : BaseLinkAction {
  LinkIds ActionIds() const override { return {"webShop"}; }
  // While the shop has no room, the link waits in the queue and in the saved game, so its reward
  // is not dropped.
  bool ReadyToProcess() const override { return gameState() && WebShopManager::HasRoom(); }
  void Process(LinkText url, const LinkParams& params, LinkText source) const override {
    // The link's whole text goes along with the reward and the source. As the action shows no
    // screen, the limit on interruptions does not hold it up.
    WebShopManager::AddPendingRewardFromLinkAction(url, ValueOf(params, "reward"), source);
  }
};

// Makes one of each type in the order of the template arguments, since a fold over the comma runs
// from left to right. An initializer list would not do, because its elements are copied and a
// unique_ptr cannot be.
template <class... Actions>
std::vector<std::unique_ptr<BaseLinkAction>> MakeAll() {
  std::vector<std::unique_ptr<BaseLinkAction>> actions;
  (actions.push_back(std::make_unique<Actions>()), ...);
  return actions;
}

}  // namespace

std::vector<std::unique_ptr<BaseLinkAction>> MakeLinkActions() {
  // The order matters when one link selects several actions: with both "refBy" and "alert", the
  // invite code has its turn first, and if it is ready, the alert never runs. A new action has to
  // be added here to be found at all.
  return MakeAll<RefByLinkAction, AlertLinkAction, RefreshFriendsAction, InviteClaimedAction,
                 AdminRewardAction, TestGroupLinkAction, TournamentBanLinkAction, CouponClaimLinkAction,
                 RestoreAccountLinkAction, ViewLiveEventsLinkAction, MarkUserAsDevLinkAction,
                 WebShopLinkAction>();
}

}  // namespace Tovra
