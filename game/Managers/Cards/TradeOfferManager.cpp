/*
 * Draws a weighted trade rule and works out which cards can fill it, keeping the two in _rule and
 * _offer. They last until the location changes, a card named in the offer is upgraded, or
 * ClearTrades is called. GetEligibleTradeItems builds the offer on demand as a flat list of
 * strings, the given item before the received one. A card can be given if it has more copies than
 * its next level costs, and received if it is still short of that level. An offer that asks for
 * more tokins than the player has is rebuilt under the same rule.
 */
#include "game/Managers/Cards/TradeOfferManager.h"

#include <cmath>

#include "engine/Core/ParseNumber.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Quelmar/QuelmarListExtensions.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Setting/TradeSetting.h"
#include "game/State/Cards/CardLists.h"
#include "game/State/GameState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

using namespace CardLists;
namespace Lists = Quelmar::QuelmarListExtensions;

const Engine::ComponentRegistration<TradeOfferManager> RegisteredTradeOfferManager;

bool Matches(const CardState& card, std::string_view tradeType) {
  return card.Key == tradeType || card.Rarity() == TradeOfferManager::GetRarityFromTrade(tradeType);
}

// Those that a trade names, which is quickly told, and so comes first.
List<StrainState> Strains(bool ofEvent, std::string_view tradeType) {
  const auto matches = [=](const StrainState& strain) { return Matches(strain, tradeType); };
  // An event supplies its own strains, while elsewhere they come from the settings without the
  // event ones. Strains at their highest property level are left out on both sides of a trade;
  // managers have no such filter.
  if (ofEvent)
    return Where(StrainsOf(EventManager::CurrentLocationEventState()), matches, &StrainState::Rarity,
                 std::not_fn(&StrainState::isMaxPropertyLevel));
  return Where(
      RecordsOf(GameSettingsManager::Settings().Strains), matches,
      [](const StrainState& strain) { return !strain.strainSetting()->IsEventStrain(); },
      std::not_fn(&StrainState::isMaxPropertyLevel));
}

List<ManagerState> Managers(bool ofEvent, std::string_view tradeType) {
  const auto matches = [=](const ManagerState& manager) { return Matches(manager, tradeType); };
  if (ofEvent)
    return Where(ManagersOf(EventManager::CurrentLocationEventState()), matches, &ManagerState::Rarity);
  return Where(RecordsOf(GameSettingsManager::Settings().Managers), matches,
               [](const ManagerState& manager) { return !manager.managerSetting()->IsEventManager(); });
}

int Surplus(const CardState& card) {
  // What remains after paying for the next level: 25 held at a cost of 10 leave 15, while 4 held
  // give -6. Without a next level the cards of a default LevelCost are taken off, and a negative
  // cost counts as 0.
  return card.CardCount() - std::max(0, card.NextLevelCost().value_or(CardState::LevelCost()).Cards);
}

template <class Card>
List<Card> ToGive(List<Card> (*candidates)(bool, std::string_view), const Engine::Ptr<TradeSetting>& rule) {
  if (!rule) return {};
  // The max asks for at least one spare card, even where the rule's minimum is 0.
  return Where(candidates(EventManager::IsCurrentLocationEvent(), rule->TradeInputType), HasCards,
               [&](const CardState& card) { return Surplus(card) >= std::max(1, rule->MinInputQuantity); });
}

template <class Card>
List<Card> ToReceive(List<Card> (*candidates)(bool, std::string_view),
                     const Engine::Ptr<TradeSetting>& rule) {
  if (!rule) return {};
  return Where(candidates(EventManager::CurrentKind().IsCardBased, rule->TradeOutputType),
               [](const CardState& card) {
                 // With 10 required, 2 to 9 held will do; with 2 required it takes exactly 1, and
                 // with 1 required exactly 0. A requirement of 0 rules the card out.
                 const int held = card.CardCount();
                 const int required = card.CardsRequiredForNextLevel();
                 // A Legendary card's first levels take but one or two.
                 return held < required && held >= std::min(2, required - 1);
               });
}

template <class Card>
List<CardState> AsCards(const List<Card>& cards) {
  // Copies the pointers and not the cards, so that strains and managers fit one list type.
  return {cards.begin(), cards.end()};
}

}  // namespace

RarityLevels TradeOfferManager::GetRarityFromTrade(std::string_view tradeType) {
  if (tradeType == "R") return RarityLevels::Rare;
  if (tradeType == "E") return RarityLevels::Epic;
  return tradeType == "L" ? RarityLevels::Legendary : RarityLevels::Common;
}

const Engine::Ptr<TradeSetting>& TradeOfferManager::CurrentTradeSetting() {
  // Drawn on first use and then kept, so the offer and its counts go by one rule. If none was
  // drawn, the next call tries again.
  if (!_rule) _rule = GameSettingsManager::GetWeightedTradeSetting();
  return _rule;
}

const std::vector<std::string>& TradeOfferManager::GetEligibleTradeItems() {
  // Clearing comes before the test for an empty offer, so the replacement is built in the same
  // call. An offer that came out empty is tried again on each call. Callers get a reference to the
  // member, which the next ClearTrades empties.
  if (!IsAffordable()) _offer.clear();
  if (_offer.empty() && CurrentTradeSetting()) _offer = BuildOffer(*_rule);
  return _offer;
}

void TradeOfferManager::ClearTrades() {
  // Both go together, since the items can only be read by the letters of the rule that made them.
  _rule = nullptr;
  _offer.clear();
}

int TradeOfferManager::GetInputCountForStrain(const StrainState& strain) { return InputCount(strain); }

int TradeOfferManager::GetInputCountForManager(const ManagerState& manager) { return InputCount(manager); }

List<StrainState> TradeOfferManager::FindExcessStrainsForTradeSetting() {
  return ToGive(Strains, CurrentTradeSetting());
}

List<ManagerState> TradeOfferManager::FindExcessManagersForTradeSetting() {
  return ToGive(Managers, CurrentTradeSetting());
}

List<StrainState> TradeOfferManager::GetStrainsWithMissingCards() {
  return ToReceive(Strains, CurrentTradeSetting());
}

List<ManagerState> TradeOfferManager::GetManagersWithMissingCards() {
  return ToReceive(Managers, CurrentTradeSetting());
}

void TradeOfferManager::Started() {
  BaseGameManager::Started();
  GameEvents::OnLocationChanged.Subscribe(*this, &TradeOfferManager::ClearTrades);
  GameEvents::OnStrainUpgraded.Subscribe(*this, [this](const auto& strain) { OnCardUpgraded(*strain); });
  GameEvents::OnManagerUpgraded.Subscribe(*this, [this](const auto& manager) { OnCardUpgraded(*manager); });
}

int TradeOfferManager::InputCount(const CardState& card) {
  // Capped from above only: a surplus of 15 with a maximum of 10 gives 10, but a negative surplus
  // stays negative, so callers have to check for a usable count.
  return CurrentTradeSetting() ? std::min(Surplus(card), _rule->MaxInputQuantity) : 0;
}

std::vector<std::string> TradeOfferManager::BuildOffer(const TradeSetting& rule) {
  // The first letter is what the player gives and the second what he gets: s for strains, m for
  // managers, t for tokins.
  if (rule.TradeType.size() != 2) return {};
  const char given = rule.TradeType[0];
  const char received = rule.TradeType[1];
  List<CardState> inputs;
  if (given == 's') inputs = AsCards(FindExcessStrainsForTradeSetting());
  if (given == 'm') inputs = AsCards(FindExcessManagersForTradeSetting());
  // Tokins need no input card, so an empty list ends the search only where cards are to be given.
  if (given != 't' && inputs.empty()) return {};
  const auto valueOf = [&](const CardState& input) {
    return rule.InputValue * static_cast<float>(InputCount(input));
  };

  if (received == 't') {
    const auto input = Lists::Random(inputs);
    // With an InputValue of 2.5, 7 cards come to 17.5, so 18 tokins are offered. CardTrade works
    // the amount out again from the card's count when it reads the offer.
    const int tokins = input ? SafeConvert::ToInt(std::ceil(valueOf(*input))) : 0;
    if (tokins < 1) return {};
    return {input->Key, std::to_string(tokins)};
  }

  List<CardState> outputs;
  if (received == 's') outputs = AsCards(GetStrainsWithMissingCards());
  if (received == 'm') outputs = AsCards(GetManagersWithMissingCards());
  // The number of cards received is a value divided by this.
  if (outputs.empty() || !(rule.OutputValue > 0)) return {};

  if (given == 't') {
    // Asks for as much as the player has, up to the maximum: with a maximum of 100 and 60 owned it
    // is 60. If that is below the minimum there is no offer.
    const int tokins = std::min(rule.MaxInputQuantity, gameState()->Tokins());
    if (tokins < rule.MinInputQuantity) return {};
    return {std::to_string(tokins), Lists::Random(outputs)->Key};
  }

  Lists::Shuffle(inputs);
  Lists::Shuffle(outputs);
  // Takes the first of the shuffled cards that is worth something and whose capped count still
  // reaches the minimum.
  const auto input = First(Where(inputs, [&](const CardState& card) {
    return valueOf(card) > 0 && InputCount(card) >= rule.MinInputQuantity;
  }));
  std::vector<std::string> pairs;
  if (!input) return pairs;
  // The one input is repeated for each output: A with X and Y gives A, X, A, Y. The shuffle
  // therefore decides which pair stands first, and that is the one CardTrade uses.
  for (const auto& output : outputs) pairs.insert(pairs.end(), {input->Key, output->Key});
  return pairs;
}

bool TradeOfferManager::IsAffordable() const {
  // Such an offer begins with its amount in digits. Anything else, including no offer at all,
  // counts as affordable without a look at the game state.
  const bool asksForTokins = !_offer.empty() && _rule && _rule->TradeType.starts_with('t');
  return !asksForTokins || Engine::ParseNumber<int>(_offer.front()).value_or(0) <= gameState()->Tokins();
}

void TradeOfferManager::OnCardUpgraded(const CardState& card) {
  // An upgrade changes how many cards are spare or lacking, so an offer that names the card is
  // dropped along with its rule. The test looks for the key anywhere within an item, so a longer
  // key that contains it matches too.
  const auto namesCard = [&](const std::string& item) { return item.find(card.Key) != std::string::npos; };
  if (std::ranges::any_of(_offer, namesCard)) ClearTrades();
}

}  // namespace Tovra
