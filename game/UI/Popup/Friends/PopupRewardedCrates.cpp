/*
 * Shows the referral crates, the rules with the player's own invite code, and how many friends the
 * next crate still needs. OnBeforeShow ties the crates to the referral count and the rules to the
 * cached code, and OnShow then asks for the code, so an answer reaches the label through that tie.
 * _shownCount carries the last drawn count from one refresh to the next.
 */
#include "game/UI/Popup/Friends/PopupRewardedCrates.h"

#include "engine/Interface/Label.h"
#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Friends/InviteManager.h"
#include "game/Managers/Friends/ReferralCrates.h"
#include "game/Online/ServerSettings.h"
#include "game/Setting/Features/ReferralRewardSetting.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Friends/ReferralCrate.h"
#include "game/Util/Strings.h"
#include "game/Util/Untagged.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<PopupRewardedCrates> RegisteredPopupRewardedCrates;

int ReferralCount() { return BaseComponent::gameState()->Account->TotalReferralCount; }

}  // namespace

void PopupRewardedCrates::InviteClicked() { InviteManager::Instance()->StartInviteFlow(); }

void PopupRewardedCrates::CopyClicked() {
  Engine::Platform::Current().device().SetClipboardText(InviteManager::CachedInviteCode());
  Say("friend-code-copied", "Copied!");
}

// Referrals that were there before the popup was created count as already shown.
void PopupRewardedCrates::Created() { _shownCount = ReferralCount(); }

void PopupRewardedCrates::OnBeforeShow() {
  KeepFresh([this] { RefreshCrates(); }, {ReferralCount});
  KeepFresh([this] { ShowRules(); }, {InviteManager::CachedInviteCode});
}

void PopupRewardedCrates::OnShow() {
  // The callback has nothing to do, because ShowRules follows the cached code.
  if (ServerSettings::MeetsOthers()) InviteManager::Instance()->GetInviteCode([](const std::string&) {});
}

void PopupRewardedCrates::RefreshCrates() {
  _crateList->Refresh();
  // The crates get the old count before it is replaced: at 5 referrals after 3 were shown, they
  // are handed 3. Swapping these steps would hide the difference from them.
  for (const auto& crate : _crateList->CurrentDisplayItems()) crate->ShowPots(_shownCount);
  _shownCount = ReferralCount();
  UpdateRequiredCount();
}

void PopupRewardedCrates::ShowRules() {
  const std::string code = InviteManager::CachedInviteCode();
  _invitation->SetActive(ServerSettings::MeetsOthers());
  // Without a code there is nothing to copy, and the rules show "..." in its place.
  _copy->SetActive(!code.empty());
  _rulesLabel->SetText(Strings::Format(Lookup("popup-invite-rules",
                                              "Every friend who starts playing with <color=green>{0}</color> "
                                              "wakes a pot. Awake pots open crates."),
                                       {code.empty() ? "..." : Untagged(code)}));
}

void PopupRewardedCrates::UpdateRequiredCount() {
  const ReferralRewardSetting* next = ReferralCrates::Next();
  // No next crate means that there is no requirement to read, so this has to return before the
  // subtraction.
  if (!next) {
    return _nextRequiredReferralCount->SetText(Lookup("popup-invite-done", "All friend crates unlocked!"));
  }
  // A crate that requires 10 friends, with 7 referred, leaves 3; the same number picks between the
  // words for one and for many.
  const int missing = next->RequiredFriendCount - ReferralCount();
  _nextRequiredReferralCount->SetText(
      Strings::Format(Lookup("popup-invite-next", "Need <color=green>{0}</color> more {1} for next Crate"),
                      {std::to_string(missing),
                       Language::LookupPlural("friends-one", "friends-many", missing, "Friend", "Friends")}));
}

void PopupRewardedCrates::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("CrateList", _crateList);
  f("NextRequiredReferralCount", _nextRequiredReferralCount);
  f("RulesLabel", _rulesLabel);
  f("invitation", _invitation);
  f("copy", _copy);
  f("InviteClicked", &PopupRewardedCrates::InviteClicked);
  f("CopyClicked", &PopupRewardedCrates::CopyClicked);
}

}  // namespace Tovra
