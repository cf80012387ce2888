/*
 * Shows which ranks win which rewards, and names a reward on request. Refresh takes the rewards
 * from RewardSetting into _rewards and lays them over the prize slots by index; Explain later uses
 * the same index. Whoever changes RewardSetting has to call Refresh for it to show.
 */
#include "game/UI/Popup/Tournament/TournamentRewardsGroup.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/Features/TournamentEventRewardSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/UI/Messages/Say.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TournamentRewardsGroup> RegisteredTournamentRewards;

constexpr Engine::Color Plain = Engine::Color::FromRgb(0xffffff);
constexpr Engine::Color Highlighted = Engine::Color::FromRgb(0xffe39a);

// Ranks 4 to 10 give "4 - 10", 1 to 1 gives "1", and a RankMin of 0 gives "-".
std::string RanksOf(const TournamentEventRewardSetting& rewards) {
  if (rewards.RankMin < 1) return "-";
  const std::string best = std::to_string(rewards.RankMin);
  return rewards.RankMax > rewards.RankMin ? best + " - " + std::to_string(rewards.RankMax) : best;
}

}  // namespace

void TournamentRewardsGroup::Refresh() {
  _rankLabel->SetText(RewardSetting ? RanksOf(*RewardSetting) : "-");
  _rewards = RewardSetting ? RewardSetting->RewardsForPlayer() : std::vector<Engine::Ptr<EventRewardDrop>>();
  // _icons and _amounts must be as long as _prizes, as one index serves all three. Rewards beyond
  // the last slot are not shown.
  for (std::size_t i = 0; i < _prizes.size(); i++) {
    const bool isThere = i < _rewards.size();
    _prizes[i]->SetActive(isThere);
    if (!isThere) continue;
    const EventRewardDrop& reward = *_rewards[i];
    const int count = reward.CountFromReward(1);
    _icons[i]->SetSprite(reward.IconSprite());
    // A single piece goes without a number.
    _amounts[i]->SetText(count > 1 ? std::to_string(count) : "");
  }
}

void TournamentRewardsGroup::SetHighlighted(bool isHighlighted) {
  _plate->SetColor(isHighlighted ? Highlighted : Plain);
}

std::string TournamentRewardsGroup::WinnersOf(const TournamentEventState& tournament) {
  // The last setting's RankMax counts as the lowest winning place: 50 gives "Places 1 to 50".
  // Without a setting the text is empty.
  const auto last = tournament.LastRewardSetting();
  if (!last) return {};
  return Strings::Format(Language::Lookup("tournament-winners", "Places 1 to {0} have won a prize."),
                         {std::to_string(last->RankMax)});
}

// at() throws for an index that has no reward.
void TournamentRewardsGroup::Explain(int index) { Say(_rewards.at(index)->Label()); }

void TournamentRewardsGroup::Fields(Engine::FieldList& f) {
  f("plate", _plate);
  f("rankLabel", _rankLabel);
  f("prizes", _prizes);
  f("icons", _icons);
  f("amounts", _amounts);
  f("Explain", &TournamentRewardsGroup::Explain);
}

}  // namespace Tovra
