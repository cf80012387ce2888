/*
 * Shows the calendar of daily gifts, answers taps on its days and counts down to the next one.
 * DailyRewardsList takes the days from DailyRewardManager and passes each to an item, which asks
 * the manager for that day's state both when it draws and when it is tapped. On a claim the item
 * itself only bounces and plays a sound; its new state appears with the next Show.
 */
#include "game/UI/Popup/Goals/DailyRewardItem.h"

#include <algorithm>

#include "engine/Drawing/FadeGroup.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Tweens/Tweens.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Goals/DailyRewardManager.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Messages/Say.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Manager = DailyRewardManager;

const Engine::ComponentRegistration<DailyRewardItem> RegisteredDailyRewardItem;
const Engine::ComponentRegistration<DailyRewardsList> RegisteredDailyRewardsList;
const Engine::ComponentRegistration<DailyRewardCountdown> RegisteredDailyRewardCountdown;

constexpr int DaysPerWeek = 7;

// The first match wins, so Waiting is left for the next day while it cannot be collected yet.
std::string_view StateOf(const DailyRewardSetting& day) {
  if (Manager::HasClaimedDailyReward(day)) return "Collected";
  if (Manager::CanCollectDailyReward(day)) return "Ready";
  return Manager::IsNextDailyReward(day) ? "Waiting" : "Uncollected";
}

}  // namespace

void DailyRewardItem::Show(const Engine::Ptr<DailyRewardSetting>& day) {
  _day = day;
  const DailyRewardSetting gift = day->ForPlayer();
  const RewardKind* kind = RewardKind::Find(gift.RewardType);
  // Three of a currency show no count, nor does a single item; three of another known kind show
  // x3.
  const bool isCounted = gift.Quantity > 1 && kind && !kind->IsCurrency();
  _dayLabel->SetText(Strings::Format(Language::Lookup("day-number", "Day {0}"), {std::to_string(day->Day)}));
  _rewardLabel->SetText(gift.RewardText());
  _countRoot->SetActive(isCounted);
  _countLabel->SetText('x' + std::to_string(gift.Quantity));
  _icon->SetSprite(gift.IconSprite());
  // True for days 7, 14, 21 and so on.
  _rareBackground->SetActive(day->Day % DaysPerWeek == 0);
  _card->SetAlpha(Manager::HasClaimedDailyReward(*day) ? 0.6f : 1);
  _stateToggle->Show(StateOf(*day));
}

void DailyRewardItem::OnClicked() {
  if (!_finger.IsTapMeant()) return;
  // The claim is tried first, and the manager decides. Only after a refusal is the reason sorted
  // out: claimed already, not yet its turn, or next but too early, which names the time left.
  if (Manager::ClaimDailyReward(*_day)) {
    Engine::PunchScale(_card, 0.08f, 0.3f);
    return SoundManager::Play("Store-Collect-Reward");
  }
  if (Manager::HasClaimedDailyReward(*_day))
    return Say("already-collected", "You have already collected this reward!");
  if (!Manager::IsNextDailyReward(*_day))
    return Say("cannot-collect", "You can not collect this reward yet!");
  Say("collect-in", "You can collect this in {0}", {DailyRewardCountdown::Text()});
}

void DailyRewardItem::Fields(Engine::FieldList& f) {
  f("dayLabel", _dayLabel);
  f("rewardLabel", _rewardLabel);
  f("countLabel", _countLabel);
  f("icon", _icon);
  f("rareBackground", _rareBackground);
  f("countRoot", _countRoot);
  f("card", _card);
  f("stateToggle", _stateToggle);
  f("OnClicked", &DailyRewardItem::OnClicked);
}

Engine::Ref<DailyRewardItem> DailyRewardsList::FindNext() {
  const auto next =
      std::ranges::find_if(DataItems(), [](const auto& day) { return Manager::IsNextDailyReward(*day); });
  // The day's place among the data is also the index of the item that shows it.
  return next == DataItems().end() ? nullptr : DisplayItem(next - DataItems().begin());
}

std::vector<Engine::Ptr<DailyRewardSetting>> DailyRewardsList::GetDataItems() {
  const auto days = Manager::GetAllDailyRewards();
  return {days.begin(), days.end()};
}

std::string DailyRewardCountdown::Text() {
  return Quelmar::QuelmarTimespanExtensions::ToReadableString(
      Quelmar::Duration(EconomyQueries::TimeUntilNextDailyReward()), 3);
}

void DailyRewardCountdown::Started() {
  // The text changes with the time, hence TimeManager::Time as the source to follow. The object
  // needs a Label, as the result of FindOn is used without a test.
  KeepFresh([this] { Engine::FindOn<Engine::Label>(Object())->SetText(Text()); }, {TimeManager::Time});
}

}  // namespace Tovra
