#include "game/Managers/Inbox/LinkActions.h"

#include "engine/Core/ParseNumber.h"
#include "engine/Records/EnumNames.h"
#include "engine/Records/Json.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/PendingServices.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/DeviceStateManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Store/WebShopManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/SavedGame.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Player/TestGroupManager.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"

namespace Tovra {
namespace {

using Quelmar::Dev::LogError;

constexpr std::string_view GiftScreen = "PopupAdminReward";
constexpr std::string_view CouponScreen = "PopupCouponClaim";

bool HasServerTime() { return TimeManager::ServerTimeSetThisSession && !TimeManager::IsSyncing(); }

void ReportFailedRestore(const char* reason) {
  // The text is a whole saved game, with the player's address and purchases.
  AnalyticsManager::Send("admin_restore_fail", {{"reason", std::string(reason)}});
}

// A name counts only as it is written, but any number does.
DevState ParseDevState(const std::string& text) {
  const auto state = Engine::ParseEnum<DevState>(text);
  const bool isExact = state && (Engine::EnumName(*state) == text || Engine::ParseNumber<int>(text));
  return isExact ? *state : DevState::FallbackBuildState;
}

template <class... Actions>
std::vector<std::unique_ptr<BaseLinkAction>> MakeAll() {
  std::vector<std::unique_ptr<BaseLinkAction>> actions;
  (actions.push_back(std::make_unique<Actions>()), ...);
  return actions;
}

}  // namespace

std::vector<std::unique_ptr<BaseLinkAction>> MakeLinkActions() {
  return MakeAll<RefByLinkAction, AlertLinkAction, RefreshFriendsAction, InviteClaimedAction,
                 AdminRewardAction, TestGroupLinkAction, TournamentBanLinkAction, CouponClaimLinkAction,
                 RestoreAccountLinkAction, ViewLiveEventsLinkAction, MarkUserAsDevLinkAction,
                 WebShopLinkAction>();
}

void AlertLinkAction::Process(const std::string&, const LinkParams& params, const std::string&) const {
  const std::string message = ValueOf(params, "alert");
  if (message.empty()) return;
  const std::string title = params.contains("title")
                                ? ValueOf(params, "title")
                                : Language::Lookup("default-alert-title", "Message For You");
  Presentation::Current().ShowAlert(title, message);
}

bool AdminRewardAction::ReadyToProcess() const {
  return MayShowScreen() && Presentation::Current().HasScreen(GiftScreen);
}

void AdminRewardAction::Process(const std::string&, const LinkParams& params, const std::string&) const {
  if (!params.contains("reward")) return;
  const std::string message = params.contains("message") ? ValueOf(params, "message") : "Here's your gift";
  Presentation::Current().ShowScreen(GiftScreen, ValueOf(params, "reward"), message);
}

bool TestGroupLinkAction::ReadyToProcess() const {
  return gameState() && static_cast<bool>(TestGroupManager::Instance());
}

void TestGroupLinkAction::Process(const std::string&, const LinkParams& params, const std::string&) const {
  if (!params.contains("group") || !params.contains("assign"))
    return LogError("Invalid testGroup link action");
  TestGroupManager::SetGroupAssignment(ValueOf(params, "group"), IsYes(ValueOf(params, "assign")));
}

bool TournamentBanLinkAction::ReadyToProcess() const {
  return gameState() && static_cast<bool>(TournamentEventManager::Instance());
}

void TournamentBanLinkAction::Process(const std::string&, const LinkParams& params,
                                      const std::string&) const {
  if (!params.contains("assign")) return LogError("Invalid assign link action");
  const bool isBanned = IsYes(ValueOf(params, "assign"));
  gameState()->Account->IsTournamentBanned = isBanned;
  TournamentEventManager::ResetAllTournamentData();
  SaveRequests::SaveLocally();
  PendingServices::Current().SetAnalyticsUserProperty("tournament_banned", isBanned ? "True" : "False");
  GameEvents::Trigger_TournamentBanChanged();
}

bool CouponClaimLinkAction::ReadyToProcess() const {
  return MayShowScreen() && HasServerTime() && Presentation::Current().HasScreen(CouponScreen);
}

void CouponClaimLinkAction::Process(const std::string&, const LinkParams& params, const std::string&) const {
  if (const std::string code = ValueOf(params, "code"); !code.empty())
    Presentation::Current().ShowScreen(CouponScreen, code);
}

bool RestoreAccountLinkAction::ReadyToProcess() const {
  return gameState() && HasServerTime() && DeviceStateManager::IsConnectedToInternet() &&
         static_cast<bool>(GameStateSaveManager::Instance());
}

void RestoreAccountLinkAction::Process(const std::string&, const LinkParams& params,
                                       const std::string&) const {
  const std::string json = ValueOf(params, "restoreJSON");
  if (json.empty()) return ReportFailedRestore("game state json empty");
  Engine::Ptr<GameState> state;
  try {
    state = SavedGame::Parse(json);
  } catch (const Engine::Json::Error& error) {
    LogError(std::string("The game to be restored cannot be read: ") + error.what());
    return ReportFailedRestore("game state json failed to parse");
  }
  AnalyticsManager::Send("admin_restore");
  if (!GameStateSaveManager::Instance()->LoadGameState(state, ValueOf(params, "playerId")))
    ReportFailedRestore("game state not written");
}

void ViewLiveEventsLinkAction::Process(const std::string&, const LinkParams&, const std::string&) const {
  if (EventManager::IsCurrentLocationEvent() || !EventManager::LiveOrActiveEventSetting()) return;
  if (const auto& event = EventManager::ActivePlayerEvent()) return EventManager::ResumeEvent(*event);
  const auto& open = EventManager::FirstOpenEvent();
  if (open && gameState()->Guidance->HasCompletedTutorial)
    Presentation::Current().ShowScreen("PopupEventBegin", open->Key);
}

bool MarkUserAsDevLinkAction::ReadyToProcess() const { return static_cast<bool>(gameState()); }

void MarkUserAsDevLinkAction::Process(const std::string&, const LinkParams& params,
                                      const std::string&) const {
  if (!params.contains("devTag")) return;
  const DevState tag = ParseDevState(ValueOf(params, "devTag"));
  if (std::exchange(gameState()->Account->DevTag, tag) == tag) return;
  if (!Engine::EnumName(tag).empty())
    PendingServices::Current().SetAnalyticsUserProperty("developer",
                                                        tag == DevState::Developer ? "true" : "false");
  AnalyticsManager::Send("developer_toggle");
}

bool WebShopLinkAction::ReadyToProcess() const { return static_cast<bool>(gameState()); }

void WebShopLinkAction::Process(const std::string& url, const LinkParams& params,
                                const std::string& source) const {
  WebShopManager::AddPendingRewardFromLinkAction(url, ValueOf(params, "reward"), source);
}

}  // namespace Tovra
