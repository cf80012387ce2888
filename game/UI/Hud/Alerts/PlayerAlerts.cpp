/*
 * Registers two HUD alerts about the player himself rather than a place: one asks for an email
 * address, the other invites him to bring friends. Both conditions only read the saved game and
 * the default settings, and change nothing. Both wait until enough tables have been bought, each
 * with a threshold of its own.
 */
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/ServerSettings.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Hud/Alerts/HUDAlertKind.h"
#include "game/UI/Popup/Screens.h"

// The player's address and friends.
namespace Tovra {
namespace {

using Language::Text;

constexpr std::size_t MostReferralCrates = 4;

// Conditions run from the cheap switch to the clock, and the first that fails ends the test. An
// address once given stops the alert for as long as it is saved. The version and table limits are
// inclusive, but the pause must be fully over: last seen at 1000 with a pause of 500, the alert is
// still held back at 1500 and may show from 1501.
bool MayAskForEmail() {
  const DefaultSettings& defaults = BaseComponent::defaultSettings();
  const GameState& game = *BaseComponent::gameState();
  return defaults.IsEmailSignupActive && game.Account->PlayerEmail.empty() &&
         game.Account->InstallVersionInt() >= defaults.EmailMinVersion &&
         game.Totals->TotalTablesPurchased >= defaults.EmailPlotCount &&
         game.Guidance->EmailLastSeenTime + defaults.EmailTimeBetweenShow < TimeManager::Time();
}

// The social tutorial has to be marked as completed first. The tap of the SocialTutorialReady
// alert sets that mark, so this alert can follow the lesson but not come before it.
bool MayInviteFriends() {
  const GameState& game = *BaseComponent::gameState();
  return ServerSettings::MeetsOthers() && game.Guidance->HasCompletedSocialTutorial &&
         game.Account->ReferralCrateIdsCollected.size() <= MostReferralCrates &&
         game.Totals->TotalTablesPurchased >= BaseComponent::defaultSettings().AddFriendAlertPlotNumber;
}

// Both entries are global.
const HUDAlertRegistration PlayerAlerts{{.Type = "EmailNotification",
                                         .Id = "email",
                                         .Name = Text{"alert-email", "Our news"},
                                         .IsGlobal = true,
                                         .Screen = "PopupEmail",
                                         .Condition = MayAskForEmail,
                                         .OnTapped =
                                             [] {
                                               // Sent from the tap and not from the popup, so it
                                               // counts only openings that come from this alert.
                                               AnalyticsManager::Send("open_email_popup");
                                               Screens::Show("PopupEmail");
                                             }},
                                        {.Type = "AddFriendReminder",
                                         .Id = "addFriend",
                                         .Name = Text{"alert-invite", "Invite friends"},
                                         .IsGlobal = true,
                                         .Screen = "PopupRewardedCrates",
                                         .Condition = MayInviteFriends}};

}  // namespace
}  // namespace Tovra
