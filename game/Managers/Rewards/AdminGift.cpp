/*
 * Reads a JSON list of rows, books what they hold and tells analytics how it went. Give hands the
 * rows to Add one by one, and Add picks a path by the text under "reward" and leaves an entry in
 * _rows for each row that succeeds. Cash and golden chickens take effect while the rows are still
 * being read, whereas currencies, crates, boosts and cards are gathered in _rewards and booked
 * together near the end of Give. Reveal comes after that and merely shows what has been booked.
 */
#include "game/Managers/Rewards/AdminGift.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

#include "game/Core/Presentation.h"
#include "game/Core/RewardPresentation.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Rewards/RewardUtils.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/Util/JsonHelper.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Types = AdminRewardTypes;

constexpr int IconsOfCash = 15;

void ReportFailure(const AnalyticsParameters& reasons) {
  AnalyticsManager::Send("admin_reward_fail", reasons);
}

double ParseQuantity(const std::string& text) {
  // Text that yields no number counts as 0, and so is refused by the same check as a zero or a
  // negative quantity.
  const double quantity = Strings::ToNumber<double>(text).value_or(0);
  if (!std::isfinite(quantity) || quantity <= 0)
    throw std::invalid_argument("its quantity is nothing that can be given");
  return quantity;
}

int CountOf(double quantity) {
  // Compared before the cast, since converting a double that does not fit an int is undefined.
  if (quantity > AdminGift::MostOfOne) throw std::invalid_argument("nobody is given so many at once");
  // Rounds to the nearest whole number, so 2.6 gives 3, while 0.3 gives 0 and is refused below.
  const auto count = static_cast<int>(std::nearbyint(quantity));
  if (count < 1) throw std::invalid_argument("its quantity is nothing that can be given");
  return count;
}

// A player at an event is given the cash where he has come from.
const Engine::Ptr<CountryState>& CountryForCash() {
  const GameState& game = *BaseNonComponent::gameState();
  const std::string& before = game.Business->PreviousLocationId;
  const bool isAway = EventManager::IsCurrentLocationEvent();
  // A previous location that is unknown, or is an event itself, is no home. The first location
  // then stands in for it.
  const bool hasHome = !isAway || !(before.empty() || EventManager::IsEventId(before));
  const auto& place = GameSettingsManager::FindLocation(
      !hasHome ? FirstLocationId : std::string_view(isAway ? before : game.CurrentLocationId));
  // A place without settings leads to a lookup by an empty id, and a country that is not found
  // refuses the row before any cash is added.
  const auto& country = game.FindCountryState(place ? place->CountryId : std::string());
  if (!country) throw std::invalid_argument("there is no country for its cash");
  return country;
}

void Unlock(const std::string& countryOfChicken) {
  // Checked before the unlocking, because that is done at once and not undone if the row is
  // refused.
  if (countryOfChicken.empty() || !CountryManager::FindCountrySetting(countryOfChicken))
    throw std::invalid_argument("it names no country");
  GoldenChickenManager::UnlockGoldenChicken(countryOfChicken);
}

}  // namespace

std::optional<AdminGift> AdminGift::Give(std::string_view rows) {
  if (rows.empty()) {
    ReportFailure({{"reason", "empty result json"}});
    return {};
  }
  const auto read = JsonHelper::Deserialize<std::vector<Row>>(rows);
  if (!read || read->empty()) {
    ReportFailure({{"reason", "json failed to parse"}, {"json", std::string(rows)}});
    return {};
  }
  AdminGift gift;
  gift._rewards.TargetLocationId = FirstLocationId;
  for (const Row& row : *read) {
    // One refused row does not cost the player the others. Add and its helpers throw their
    // refusals before they change a balance, a chicken or the two lists, so a refused row leaves
    // nothing half given. Exceptions of other types are not caught here.
    try {
      gift.Add(row);
    } catch (const std::invalid_argument& reason) {
      const Engine::JsonValue* type = row.Find("reward");
      Quelmar::Dev::LogError("A gift of " + (type ? type->Text : "nothing") +
                             " was refused: " + reason.what());
    }
  }
  // Asks _rows and not _rewards, which stays empty for a gift of nothing but cash or chickens.
  if (gift._rows.empty()) {
    ReportFailure({{"reason", "nothing can be given"}});
    return {};
  }
  RewardManager::GiveRewards(gift._rewards);
  std::map<std::string, double> totals;
  // Rows of one name are summed into one parameter: cash rows of 100 and 250 are sent as
  // Cash_awarded 350.
  for (const RewardsHolder& row : gift._rows) totals[row.RewardType + "_awarded"] += row.Quantity;
  AnalyticsParameters parameters;
  for (const auto& [name, total] : totals) parameters.Set(name, total);
  AnalyticsManager::Send("admin_reward_collected", parameters);
  return gift;
}

void AdminGift::Add(const Row& row) {
  const auto valueOf = [&](std::string_view name) {
    const Engine::JsonValue* value = row.Find(name);
    return value ? value->Text : std::string();
  };
  const std::string type = valueOf("reward");
  // Asked of every row, even of chickens and cards, which make no further use of it. Without a
  // usable "qty" those are refused too.
  const double quantity = ParseQuantity(valueOf("qty"));
  if (type == Types::Cash) return AddCash(quantity);
  if (type == Types::GoldenChicken) {
    Unlock(valueOf("country"));
    // One chicken is unlocked whatever quantity the row names.
    return _rows.push_back({type, 1, AssetManager::FindSprite("ui_icon_golden_chicken")});
  }
  if (type == Types::Cards || type == Types::Strain || type == Types::ManagerCards)
    return AddCards(type, valueOf("val"));
  const bool isCurrency = type == Types::Gems || type == Types::Tokins || type == Types::SkillPoints;
  // Begins as a crate, and the branches below correct the kind or the id. A currency or a boost
  // keeps its name as its id, while a crate named Gold becomes chest-Gold.
  RewardModel reward{type, ERewardType::Crate, static_cast<double>(CountOf(quantity))};
  if (isCurrency) {
    reward.RewardType = RewardKind::Find(type)->Type;
  } else if (type.starts_with("boost")) {
    reward.RewardType = ERewardType::Boost;
  } else {
    reward.Id = "chest-" + type;
  }
  const RewardKind& kind = RewardKind::Of(reward.RewardType);
  // Names outside the known ones end up here as crates or boosts, and an empty display name is
  // what gives away those that do not exist. It has to be asked before the reward joins _rewards.
  if (kind.Name(reward.Id, 1, FirstLocationId).empty()) throw std::invalid_argument("there is no such thing");
  _rewards.Add(std::move(reward));
  // Read back from the list, since reward has been moved from, and so that the row shows the
  // reward as it was booked.
  const RewardModel& given = *_rewards.Rewards.back();
  const RewardKind& look = RewardKind::Of(given.RewardType);
  _rows.push_back({isCurrency ? given.Id : type, given.Amount,
                   look.LargeIcon(given.Id, static_cast<int>(given.Amount), FirstLocationId), look.Type});
}

void AdminGift::AddCash(double quantity) {
  const Engine::Ptr<CountryState> country = CountryForCash();
  // Goes straight into the country's balance, without the rounding and the upper limit that
  // CountOf sets for other things. As _rewards never hears of it, Reveal has to look for cash in
  // _rows.
  country->AddCash(quantity);
  const auto setting = country->Setting();
  _rows.push_back({std::string(Types::Cash), quantity, setting ? setting->CashIconSprite() : nullptr});
}

void AdminGift::AddCards(const std::string& type, const std::string& cards) {
  const std::size_t colon = cards.find(':');
  if (colon == std::string::npos) throw std::invalid_argument("it names no cards");
  // The count stands before the colon, so "5:" and what follows asks for 5 cards, and a prefix
  // that is no number counts as 1. The whole text, prefix included, goes on to CreateCardRewards.
  const int count = CountOf(Strings::ToNumber<double>(std::string_view(cards).substr(0, colon)).value_or(1));
  const RewardModels drawn = RewardUtils::CreateCardRewards(cards, count, FirstLocationId);
  if (drawn.empty()) throw std::invalid_argument("it holds no cards for this player");
  // Leaves a reward for the strain with no cards in it. The list is const but holds pointers, so
  // the amount can still be set, and it must be before the rewards are added.
  if (type == Types::Strain) drawn.front()->Amount = 0;
  _rewards.Add(drawn);
  // True for plain cards as well as for an unlocked strain, which share icon and look.
  const bool isStrain = type != Types::ManagerCards;
  _rows.push_back({type, type == Types::Strain ? 1.0 : count,
                   AssetManager::FindSprite(isStrain ? "ui_icon_card_group" : "Icon-Manager-Cards"),
                   isStrain ? ERewardType::StrainCard : ERewardType::ManagerCard});
}

void AdminGift::Reveal() const {
  // Captures copies, so it does not depend on this gift still being there when the popup calls it.
  const auto fly = [rewards = _rewards,
                    hasCash = std::ranges::count(_rows, Types::Cash, &RewardsHolder::RewardType) > 0] {
    for (const auto& reward : rewards.Rewards) {
      if (!Tovra::IsCard(reward->RewardType)) RewardManager::ShowDooberForReward(rewards, *reward);
    }
    // An event's balance is of other cash than home's.
    if (hasCash && !EventManager::IsCurrentLocationEvent())
      Presentation::Current().Rewards().DropCash(IconsOfCash);
  };
  // A copy is stripped down to the cards for the popup. The rest is left to fly, which skips cards
  // so that they are not shown twice.
  RewardsSource cards = _rewards;
  std::erase_if(cards.Rewards, [](const auto& reward) { return !Tovra::IsCard(reward->RewardType); });
  cards.Rewards.empty() ? fly() : RewardManager::ShowPopupForRewards(cards, fly);
}

}  // namespace Tovra
