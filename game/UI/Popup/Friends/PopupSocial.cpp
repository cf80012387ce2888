/*
 * Runs the friends screen: the list, the profit bonus, the player's code, the next referral crate
 * and the platform links. OnBeforeShow ties each part to the state it draws from, so the screen
 * first shows what is known locally, and OnShow then asks the server for news. A changed friend
 * list comes back through OnFriendsUpdated to RefreshFromLocalFriendData, which also picks the
 * view to show. An explicit refresh differs in that it puts up a loading view first and an error
 * view if the query fails. _shownBonus remembers the last bonus, so that a rise can be counted up.
 */
#include "game/UI/Popup/Friends/PopupSocial.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Friends/FriendStateManager.h"
#include "game/Managers/Friends/InviteManager.h"
#include "game/Managers/Friends/PlatformServiceAccount.h"
#include "game/Managers/Friends/ReferralCrates.h"
#include "game/Online/ServerSettings.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/ReferralRewardSetting.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Pictures/PlayerFace.h"
#include "game/UI/Components/Text/PlayerName.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Friends/FriendList.h"
#include "game/UI/Popup/Friends/ReferralCrate.h"
#include "game/UI/Popup/Friends/RemoveFriendConfirmationPopup.h"
#include "game/Util/Strings.h"
#include "game/Util/Untagged.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<PopupSocial> RegisteredPopupSocial;

constexpr float SecondsToCountUp = 0.4f;
constexpr float HopHeight = 12;
constexpr float HopSeconds = 0.16f;

std::string Percent(std::int64_t bonus) { return "+" + std::to_string(bonus) + "%"; }

// A platform is offered if its setting is on, the game runs on it, no friend list is linked yet
// and the service has a toggle text.
bool CanConnectTo(std::string_view platform, bool isEnabled) {
  return isEnabled && BuildInfoManager::Platform() == platform &&
         !PlatformServiceAccount::IsFriendListLinked() &&
         !PlatformServiceAccount::ServiceToggleString().empty();
}

}  // namespace

void PopupSocial::ShowSocialPopup() { Screens::Show("PopupSocial"); }

// Others call this too, after a friend was added or removed or the platform's friends were loaded.
// A hidden screen still sends the query but leaves its view alone.
void PopupSocial::RefreshFromServer() {
  if (IsVisible()) ShowList("Loading");
  QueryFriends();
}

void PopupSocial::RefreshFromLocalFriendData() {
  RefreshFriendListItems();
  RefreshAvatarImage();
  PlayerName::Show(*_playerNameLabel, gameState()->Account->PlayerName);
  ShowBonus();
  const bool hasFriends = FriendStateManager::FriendCount() > 0;
  // The lack of a server outranks the count: friends known from before do not bring up the list
  // then.
  ShowList(!ServerSettings::MeetsOthers() ? "No-Server" : hasFriends ? "Friend-List" : "No-Friends");
}

void PopupSocial::RefreshFriendListItems() { _friendList->Refresh(); }

void PopupSocial::RefreshAvatarImage() {
  _playerProfilePicture->Show(gameState()->Account->GetCurrentAvatarKey());
}

void PopupSocial::RefreshAndAddPlatformFriends() {
  // Set before the query goes out, so that this query can already take it into account.
  FriendStateManager::Instance()->ShouldLoadPlatformFriends = true;
  RefreshFromServer();
}

void PopupSocial::AddFriendClicked() { Screens::Show("PopupAddFriend"); }

void PopupSocial::ShowInviteFriendPopup() { Screens::Show("PopupRewardedCrates"); }

void PopupSocial::PlayerProfileClicked() {
  Screens::Show("PopupProfile", {.Key = gameState()->Account->PlayerID()});
}

void PopupSocial::PlatformFriendsConnectClicked() {
  // No query is made here. Once the friends are loaded, OnFriendsLoaded leads to
  // RefreshFromServer, and the flag must be set by then.
  FriendStateManager::Instance()->ShouldLoadPlatformFriends = true;
  PlatformServiceAccount::LoadFriends();
}

// Nothing is removed yet; the confirmation takes over with the details from the card.
void PopupSocial::RemoveFriendClicked(const FriendRemoval& removal) { _confirmation->Refresh(removal); }

void PopupSocial::CopyClicked() {
  Engine::Platform::Current().device().SetClipboardText(InviteManager::CachedInviteCode());
  Say("friend-code-copied", "Copied!");
  // The hop is relative to where the ticket stands. A second tap in the middle of one would start
  // from a raised place and leave the ticket there, so the running hop is finished first.
  Engine::Tweens::Complete(_ticket);
  // Two legs of 0.08 seconds, out by 12 and back again, make up the 0.16 seconds.
  Engine::TweenY(_ticket, HopHeight, HopSeconds / 2).Relative().Loop(2, Engine::Looping::BackAndForth);
}

void PopupSocial::ServerClicked() { Screens::Show("PopupServer"); }

void PopupSocial::Open(const ScreenRequest& request) {
  // Shown first, so that a screen asked for by the key opens after this one.
  Show();
  // Codes and invitations need a server for others, so without one the key is ignored.
  if (!ServerSettings::MeetsOthers()) return;
  if (request.Key == "add") AddFriendClicked();
  if (request.Key == "invite") ShowInviteFriendPopup();
}

void PopupSocial::Created() {
  // Set once, before the list is refreshed for a showing, because the list passes it on to each
  // card it refreshes.
  _friendList->OnRemoveFriendClicked = [this](const FriendRemoval& removal) { RemoveFriendClicked(removal); };
  PlatformServiceAccount::OnFriendsLoaded.Subscribe(*this, &PopupSocial::RefreshFromServer);
  GameEvents::OnFriendRemoved.Subscribe(*this, [this](bool wasRemoved, const auto&) {
    // A failed removal leaves the list as it is.
    if (wasRemoved) RefreshFromServer();
  });
}

void PopupSocial::OnBeforeShow() {
  // A confirmation left open from an earlier showing must not cover the fresh list.
  _confirmation->Object().SetActive(false);
  KeepFresh([this] { RefreshFromLocalFriendData(); }, {FriendStateManager::OnFriendsUpdated});
  KeepFresh([this] { ShowCode(); }, {InviteManager::CachedInviteCode});
  // The crate has no event of its own here; it follows the referral count, from which the missing
  // friends are worked out.
  KeepFresh([this] { ShowNextCrate(); }, {[] { return gameState()->Account->TotalReferralCount; }});
  KeepFresh([this] { ShowPlatforms(); }, {PlatformServiceAccount::IsFriendListLinked});
  // His passport, on top of this, is where he changes them.
  KeepFresh(
      [this] {
        RefreshAvatarImage();
        _profileButtonBadge->SetActive(EconomyQueries::HasOpenedProfile());
      },
      {GameEvents::OnPopupStateChanged});
}

void PopupSocial::OnShow() {
  // Comes after OnBeforeShow has tied the list to its data, so there are cards to drop.
  _friendList->Drop();
  // Crates waiting to be collected open their popup without a tap, even when there is no server
  // for others.
  if (ReferralCrates::IsAnyUncollected()) ShowInviteFriendPopup();
  if (!ServerSettings::MeetsOthers()) return;
  // Somebody may have another name by now. Until the answer comes, and without one, the known list stands.
  FriendStateManager::Instance()->QueryForFriendState();
  InviteManager::Instance()->GetInviteCode([](const std::string&) {});
  // This ends in OnFriendsLoaded and so in RefreshFromServer, which replaces the list with the
  // loading view until the answer is in.
  if (PlatformServiceAccount::IsFriendListLinked()) PlatformServiceAccount::LoadFriends();
}

// Closing the screen counts as a no to a removal that is still being asked about.
void PopupSocial::OnHide() { _confirmation->OnCancelClicked(); }

// A new list is drawn as it comes, and an answer to a closed screen changes nothing here.
void PopupSocial::QueryFriends() {
  FriendStateManager::Instance()->QueryForFriendState(
      [self = Engine::Ref<PopupSocial>(*this)](bool wasReplaced) {
        // A closed screen needs no error view, since the next opening draws the local data again.
        if (wasReplaced || !self || !self->IsVisible()) return;
        self->ShowList("Friend-Error");
        self->_friendBoostInfo->SetActive(false);
      });
}

void PopupSocial::ShowList(std::string_view view) { _friendListToggle->Show(view); }

// The bonus for each friend comes from the settings, but the total from BonusOf, so the two labels
// need not be multiples of each other.
void PopupSocial::ShowBonus() {
  const int friends = FriendStateManager::FriendCount();
  const std::int64_t bonus = FriendStateManager::BonusOf(friends);
  const std::string each = std::to_string(defaultSettings().FriendProfitBoost);
  _friendBoostInfo->SetActive(friends > 0);
  // Takes the place of the boost info, so exactly one of the two is active after this.
  _bonusHint->SetActive(friends == 0);
  _perFriendBonusLabel->SetText("x" + each + "% =");
  _friendCountLabel->SetText(std::to_string(friends));
  _bonusHintLabel->SetText(Strings::Format(Lookup("friends-hint-bonus", "+{0}% profit"), {each}));
  _greetingLabel->SetText(Strings::Format(
      Lookup("friends-swap", "Swap codes with a friend: you both earn {0}% more from then on."), {each}));
  _totalFriends->SetText(
      Strings::Format(Lookup("friend-count", "{0}/{1} Friends"),
                      {std::to_string(friends), std::to_string(defaultSettings().MaxFriends)}));
  _totalProfit->SetText(Strings::Format(Lookup("friend-bonus", "Friends Bonus: {0}"),
                                        {"<color=green>" + Percent(bonus) + "</color>"}));

  // A count still running would write its older numbers over the new text.
  Engine::Tweens::Kill(_friendBonusLabel);
  _friendBonusLabel->SetText(Percent(bonus));
  // The new bonus is stored even while the screen is hidden, so a rise that happened then is not
  // counted up at the next opening.
  const std::int64_t before = std::exchange(_shownBonus, bonus);
  // Only a visible rise is counted: from 10 to 15 the label runs from +10% to +15%, while 15 to
  // 10, or a first value after -1, just stands there.
  if (before < 0 || before >= bonus || !IsVisible()) return;
  // The fraction is cut off on the way, so 12.7 reads as +12%.
  Engine::TweenValue(
      _friendBonusLabel->Object(), static_cast<double>(before), static_cast<double>(bonus), SecondsToCountUp,
      [this](double value) { _friendBonusLabel->SetText(Percent(static_cast<std::int64_t>(value))); });
}

void PopupSocial::ShowCode() {
  const std::string code = InviteManager::CachedInviteCode();
  const bool meetsOthers = ServerSettings::MeetsOthers();
  _meetingRoot->SetActive(meetsOthers);
  // The ticket needs both a server and a code, whereas the space around it needs the server alone.
  _ticket->SetActive(meetsOthers && !code.empty());
  _friendCodeLabel->SetText("<size=28px>" + Lookup("friend-code-colon", "Friend Code:") +
                            "</size>\n<color=green>" + Untagged(code) + "</color>");
}

void PopupSocial::ShowNextCrate() {
  const ReferralRewardSetting* next = ReferralCrates::Next();
  // Switched either way on each call, since a later setting may bring a next crate back.
  _nextCrateIcon->Object().SetActive(next != nullptr);
  if (!next) return _nextCrateLabel->SetText(Lookup("popup-invite-done", "All friend crates unlocked!"));
  ReferralCrate::SetCrateIcon(*_nextCrateIcon, *next);
  // With 5 friends required and 3 referred, the label says 2 more.
  const int missing = next->RequiredFriendCount - gameState()->Account->TotalReferralCount;
  _nextCrateLabel->SetText(
      Strings::Format(Lookup("friends-next-crate", "{0} more for this crate"), {std::to_string(missing)}));
}

void PopupSocial::ShowPlatforms() {
  const std::string text = Lookup("connect-friends-general",
                                  "Connect to {0} and be connected with other Tovra Inc playing {0} friends");
  _pgDescriptionLabel->SetText(Strings::Format(text, {"Google Play Games"}));
  _gcDescriptionLabel->SetText(Strings::Format(text, {"Game Center"}));
  // At most one of these two can appear, as the platform has to match; once a list is linked both
  // go and the refresh button comes instead.
  _pgConnectRoot->SetActive(CanConnectTo("Android", defaultSettings().ArePlayGamesFriendsEnabled));
  _gcConnectRoot->SetActive(CanConnectTo("iOS", defaultSettings().AreGameCenterFriendsEnabled));
  _refreshPlatformFriendsButton->SetActive(PlatformServiceAccount::IsFriendListLinked());
}

// The strings are the names under which the fields and click handlers are registered, some of them
// spelled unlike the members, so the two sides must be changed with care.
void PopupSocial::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("FriendListToggle", _friendListToggle);
  f("FriendListRoot", _friendList);
  f("Confirmation", _confirmation);
  f("GcConnectRoot", _gcConnectRoot);
  f("PgConnectRoot", _pgConnectRoot);
  f("PGDescriptionLabel", _pgDescriptionLabel);
  f("GCDescriptionLabel", _gcDescriptionLabel);
  f("RefreshPlatformFriendsButton", _refreshPlatformFriendsButton);
  f("FriendBoostInfo", _friendBoostInfo);
  f("PerFriendBonusLabel", _perFriendBonusLabel);
  f("FriendCountLabel", _friendCountLabel);
  f("FriendBonusLabel", _friendBonusLabel);
  f("BonusHint", _bonusHint);
  f("BonusHintLabel", _bonusHintLabel);
  f("TotalFriends", _totalFriends);
  f("TotalProfit", _totalProfit);
  f("PlayerNameLabel", _playerNameLabel);
  f("PlayerProfilePicture", _playerProfilePicture);
  f("ProfileButtonBadge", _profileButtonBadge);
  f("FriendCodeLabel", _friendCodeLabel);
  f("Ticket", _ticket);
  f("MeetingRoot", _meetingRoot);
  f("GreetingLabel", _greetingLabel);
  f("NextCrateLabel", _nextCrateLabel);
  f("NextCrateIcon", _nextCrateIcon);
  f("RefreshFromServer", &PopupSocial::RefreshFromServer);
  f("RefreshAndAddPlatformFriends", &PopupSocial::RefreshAndAddPlatformFriends);
  f("AddFriendClicked", &PopupSocial::AddFriendClicked);
  f("ShowInviteFriendPopup", &PopupSocial::ShowInviteFriendPopup);
  f("PlayerProfileClicked", &PopupSocial::PlayerProfileClicked);
  f("PlatformFriendsConnectClicked", &PopupSocial::PlatformFriendsConnectClicked);
  f("CopyClicked", &PopupSocial::CopyClicked);
  f("ServerClicked", &PopupSocial::ServerClicked);
}

}  // namespace Tovra
