/*
 * Fills a shelf of referral crates and lets the player collect those that he has unlocked.
 * ReferralCrateList hands each crate its setting and the friend count of the crate before, then
 * has it refreshed. A crate asks ReferralCrates whether it is unlocked or collected, and keeps
 * only the latter, for its look and its button. The pots are drawn apart from Refresh, through
 * ShowPots, which needs RewardSetting and CountBefore to be set already.
 */
#include "game/UI/Popup/Friends/ReferralCrate.h"

#include <algorithm>

#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "engine/Tweens/Tweens.h"
#include "game/Managers/Friends/ReferralCrates.h"
#include "game/Setting/Features/ReferralRewardSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Messages/Say.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<ReferralPot, ReferralCrate, ReferralCrateList> RegisteredReferralCrate;

constexpr std::string_view Pots[] = {"Greenhouse-Pot-Red", "Greenhouse-Pot-Blue", "Greenhouse-Pot-Orange",
                                     "Greenhouse-Pot-Purple", "Greenhouse-Pot-Teal"};
constexpr float LockedAlpha = 0.3f;
constexpr float ReadyScale = 1.2f;
constexpr float ShakeSeconds = 0.2f;
constexpr float GrowSeconds = 0.35f;
constexpr Engine::Color PlainTag = Engine::Color::FromRgb(0xfffaf0);
constexpr Engine::Color ReadyTag = Engine::Color::FromRgb(0xffd166);

}  // namespace

void ReferralPot::Show(int number, bool isAwake) {
  // The colour follows from the friend's number modulo five: friend 1 gets the second name, friend
  // 5 the first. So a friend has the same colour each time that his pot is drawn.
  _pot->SetSprite(AssetManager::FindSprite(Pots[static_cast<std::size_t>(number) % std::size(Pots)]));
  _awake->SetActive(isAwake);
  _asleep->SetActive(!isAwake);
}

// The pot starts asleep and shakes; only then does Show turn it awake, so that this is done before
// the leaves grow.
void ReferralPot::Wake(int number) {
  Show(number, false);
  Engine::Sequence(*this)
      .Append(Engine::ShakeRotation(*this, 12, ShakeSeconds))
      .Call([this, number] { Show(number, true); })
      .Append(Engine::TweenScale(_leaves, 1, GrowSeconds).From(0).WithEase(Engine::Ease::OutBack));
}

void ReferralPot::Fields(Engine::FieldList& f) {
  f("awake", _awake);
  f("asleep", _asleep);
  f("leaves", _leaves);
  f("pot", _pot);
}

void ReferralCrate::SetCrateIcon(Engine::Image& icon, const ReferralRewardSetting& crate) {
  const std::string name = std::string(Engine::EnumName(crate.CrateReward)) + "-Icon";
  icon.SetSprite(AssetManager::FindSprite(name, icon.sprite()));
}

bool ReferralCrate::IsUnlocked() const { return ReferralCrates::IsUnlocked(*RewardSetting); }

void ReferralCrate::Refresh() {
  if (!RewardSetting) return;
  SetCrateIcon(*_icon, *RewardSetting);
  _requiredFriendCount->SetText(std::to_string(RewardSetting->RequiredFriendCount));
  UpdateCrateState();
}

// A crate shows only the friends that it needs beyond the crate before. With CountBefore 3 and 10
// required, the first seven pots are active and stand for friends 4 to 10. If previousCount is 5
// and the account now counts 7, pots 4 and 5 are awake at once, 6 and 7 wake, and 8 to 10 sleep.
void ReferralCrate::ShowPots(int previousCount) {
  const int count = gameState()->Account->TotalReferralCount;
  const int needed = RewardSetting->RequiredFriendCount - CountBefore;
  for (int index = 0; index < std::ssize(_pots); index++) {
    _pots[index]->Object().SetActive(index < needed);
    const int number = CountBefore + index + 1;
    const bool isNew = number > previousCount && number <= count;
    isNew ? _pots[index]->Wake(number) : _pots[index]->Show(number, number <= count);
  }
}

void ReferralCrate::CollectCrate() {
  if (!RewardSetting || !IsUnlocked() || _isCollected) return;
  // _isCollected dates from the last update. If the crate has been collected in some other way
  // since, the player is told so and nothing is collected again; the update below then corrects
  // the look.
  if (ReferralCrates::IsCollected(*RewardSetting)) {
    Say("referral-crate-collected", "You have already collected this referral crate!");
  } else {
    ReferralCrates::Collect(*RewardSetting);
  }
  UpdateCrateState();
}

void ReferralCrate::UpdateCrateState() {
  _isCollected = ReferralCrates::IsCollected(*RewardSetting);
  _niche->SetInteractable(IsUnlocked() && !_isCollected);
  IsUnlocked() ? SetActive() : SetInactive();
}

void ReferralCrate::SetActive() {
  _icon->SetAlpha(1);
  _icon->transform().SetScale(_isCollected ? Engine::Vector2(1, 1) : Engine::Vector2(ReadyScale, ReadyScale));
  _lightRays->SetActive(!_isCollected);
  _alertIcon->SetActive(!_isCollected);
  _checkmark->SetActive(_isCollected);
  _tag->SetColor(_isCollected ? PlainTag : ReadyTag);
}

void ReferralCrate::SetInactive() {
  _icon->SetAlpha(LockedAlpha);
  _icon->transform().SetScale({1, 1});
  for (const auto& decoration : {_lightRays, _alertIcon, _checkmark}) decoration->SetActive(false);
  _tag->SetColor(PlainTag);
}

void ReferralCrate::Fields(Engine::FieldList& f) {
  f("niche", _niche);
  f("Icon", _icon);
  f("tag", _tag);
  f("RequiredFriendCount", _requiredFriendCount);
  f("LightRays", _lightRays);
  f("Checkmark", _checkmark);
  f("AlertIcon", _alertIcon);
  f("pots", _pots);
  f("CollectCrate", &ReferralCrate::CollectCrate);
}

std::vector<Engine::Ptr<ReferralRewardSetting>> ReferralCrateList::GetDataItems() {
  const auto crates = GameSettingsManager::FindFriendReferralCrates();
  return {crates.begin(), crates.end()};
}

void ReferralCrateList::RefreshDisplayItem(ReferralCrate& crate,
                                           const Engine::Ptr<ReferralRewardSetting>& setting) {
  const auto place = std::ranges::find(DataItems(), setting);
  crate.RewardSetting = setting;
  // The first crate counts from 0, each later one from what the crate before it required. The pots
  // add up only if the settings come in ascending order of required friends.
  crate.CountBefore = place == DataItems().begin() ? 0 : (*std::prev(place))->RequiredFriendCount;
  crate.Refresh();
}

}  // namespace Tovra
