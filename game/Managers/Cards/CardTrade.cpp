/*
 * Turns the rule and item strings of the TradeOfferManager into a trade with two sides, writes it
 * to a record, rebuilds it from one, and books it. Offered computes the counts afresh, whereas
 * From takes them from the record, so a recorded trade keeps its amounts. Both return nothing
 * unless each side passes IsWhole, so Record and Make can rely on the cards and counts they find.
 */
#include "game/Managers/Cards/CardTrade.h"

#include <cmath>

#include "engine/Core/ParseNumber.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/Cards/TradeOfferManager.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/TradeSetting.h"
#include "game/State/Ads/AdRewardInfo.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/TheGame.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

// As single precision has it: 0.1 times 30 is 3, and not a little more.
int CeilToInt(float value) { return SafeConvert::ToInt(std::ceil(value)); }

// For tokins the item is the amount in digits: "250" gives a Count of 250, and text that is no
// number gives 0. For a card the item is its key, and Count stays 0 until the caller fills it in.
CardTrade::Side SideOf(char letter, const std::string& item) {
  if (letter == 's') return {TradeGoods::Strain, TheGame().FindStrainState(item)};
  if (letter == 'm') return {TradeGoods::Manager, TheGame().FindManagerState(item)};
  return {.Count = Engine::ParseNumber<int>(item).value_or(0)};
}

bool IsWhole(const CardTrade::Side& side) {
  // A card that was not found leaves Card null and fails here, which is why RewardFor may
  // dereference it.
  return side.Count > 0 && (side.Goods == TradeGoods::Tokin || side.Card);
}

RewardModel RewardFor(const CardTrade::Side& side) {
  if (side.Goods == TradeGoods::Tokin)
    return {.RewardType = ERewardType::Tokins, .Amount = static_cast<double>(side.Count)};
  return {.Id = side.Card->Key,
          .RewardType = side.Goods == TradeGoods::Strain ? ERewardType::StrainCard : ERewardType::ManagerCard,
          .Amount = static_cast<double>(side.Count)};
}

std::string_view SourceOf(TradeGoods goods) {
  if (goods == TradeGoods::Tokin) return "card-trade-offer";
  return goods == TradeGoods::Strain ? "strain-card-trade-offer" : "manager-card-trade-offer";
}

}  // namespace

std::optional<CardTrade> CardTrade::Offered() {
  TradeOfferManager& offers = *TradeOfferManager::Instance();
  const auto rule = offers.CurrentTradeSetting();
  const std::vector<std::string> items = offers.GetEligibleTradeItems();
  // The two letters name the given and the received goods, and the items follow in the same order.
  // Later pairs in the list are not used.
  if (!rule || rule->TradeType.size() != 2 || items.size() < 2) return {};

  CardTrade trade{.RuleKey = rule->Key,
                  .Given = SideOf(rule->TradeType[0], items[0]),
                  .Received = SideOf(rule->TradeType[1], items[1]),
                  .RequiresAd = rule->RequiresAd,
                  .LocationId = TheGame().CurrentLocationId};
  float value = static_cast<float>(trade.Given.Count);
  if (trade.Given.Card) {
    trade.Given.Count = trade.Given.Goods == TradeGoods::Strain
                            ? offers.GetInputCountForStrain(static_cast<StrainState&>(*trade.Given.Card))
                            : offers.GetInputCountForManager(static_cast<ManagerState&>(*trade.Given.Card));
    // With an InputValue of 5, 7 cards are worth 35. Tokins skip this step, since their amount is
    // already the value.
    value = std::ceil(rule->InputValue * static_cast<float>(trade.Given.Count));
  }
  // A value of 35 at an OutputValue of 10 is 3.5, so 4 cards are received. BuildOffer lists cards
  // to receive only for a positive OutputValue, which keeps this division defined.
  trade.Received.Count = CeilToInt(trade.Received.Card ? value / rule->OutputValue : value);
  if (!IsWhole(trade.Given) || !IsWhole(trade.Received)) return {};
  return trade;
}

std::optional<CardTrade> CardTrade::From(const AdRewardTradeInfo& record) {
  const auto& rule = GameSettingsManager::FindTrade(record.TradeKey);
  if (!rule || rule->TradeType.size() != 2) return {};
  CardTrade trade{.RuleKey = rule->Key,
                  .Given = SideOf(rule->TradeType[0], record.InputKey),
                  .Received = SideOf(rule->TradeType[1], record.OutputKey),
                  .RequiresAd = rule->RequiresAd,
                  .LocationId = record.LocationId};
  // These replace what SideOf has read, since Record sets no key for a tokin side and keeps its
  // amount in the count alone.
  trade.Given.Count = record.InputCount;
  trade.Received.Count = record.OutputCount;
  if (!IsWhole(trade.Given) || !IsWhole(trade.Received)) return {};
  return trade;
}

Engine::Ptr<AdRewardTradeInfo> CardTrade::Record() const {
  const auto record = Engine::MakePtr<AdRewardTradeInfo>();
  record->AdRewardType = EAdRewardType::TRADE;
  record->TradeKey = RuleKey;
  if (Given.Card) record->InputKey = Given.Card->Key;
  record->InputCount = Given.Count;
  if (Received.Card) record->OutputKey = Received.Card->Key;
  record->OutputCount = Received.Count;
  record->LocationId = LocationId;
  return record;
}

bool CardTrade::IsCovered() const {
  // The card count below is asked for without naming a location, so the place has to match first.
  if (TheGame().CurrentLocationId != LocationId) return false;
  return (Given.Card ? Given.Card->CardCount() : TheGame().Tokins()) >= Given.Count;
}

bool CardTrade::Make() const {
  if (!IsCovered()) return false;
  if (Given.Card) {
    InventoryManager::DeductItem(Given.Card->ItemKey(), Given.Count);
  } else {
    TheGame().DeductTokins(Given.Count, "card-trade-for-tokins");
  }
  const auto display = Received.Card ? ERewardDisplayType::POPUP : ERewardDisplayType::DOOBER;
  RewardManager::GiveRewards(
      RewardsSource(ERewardSourceType::TRADE, SourceOf(Received.Goods), display).Add(RewardFor(Received)));
  // Requested after the payment and the reward, so that the save covers both sides.
  SaveRequests::SaveLocally();
  return true;
}

}  // namespace Tovra
