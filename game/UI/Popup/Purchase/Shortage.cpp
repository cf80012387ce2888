/*
 * Works out how much of a currency or card is lacking for a price, what that costs in gems or in
 * time, and credits it. Missing reads the balances anew at each call, and GemCost, SecondsToEarn,
 * Cover and Record build on it, so their answers shift as the player earns or spends. IsForVideo
 * and ComesByItself in turn judge those results. Cash needs Country to be set and cards need Card,
 * since both are dereferenced.
 */
#include "game/UI/Popup/Purchase/Shortage.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "game/Core/BaseComponent.h"
#include "game/Core/Money.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Purchases/CashAtHand.h"
#include "game/Economy/Purchases/CashForGems.h"
#include "game/Economy/TimeToEarnQuery.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Lookups/PriceLookups.h"
#include "game/State/Ads/AdRewardInfo.h"
#include "game/State/Cards/CardState.h"
#include "game/State/Countdowns.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"

namespace Tovra {
namespace {

using enum Shortfall::Currency;

constexpr double MostPieces = std::numeric_limits<int>::max();

bool IsHere(const Engine::Ptr<CountryState>& country) {
  return country == BaseComponent::gameState()->CurrentCountryState();
}

// The negated comparison turns NaN away along with sums too large for an int. Anything else is
// rounded up to at least one gem: 0.2 becomes 1 and 3.1 becomes 4.
std::optional<int> WholeGems(double gems) {
  if (!(gems <= MostPieces)) return std::nullopt;
  return static_cast<int>(std::max(std::ceil(gems), 1.0));
}

}  // namespace

double Shortage::Missing() const {
  const GameState& state = *BaseComponent::gameState();
  const double price = Money::SoundPrice(Cost);
  if (Type == Cash) {
    // HasCash decides first, so a price it accepts counts as covered whatever the subtraction
    // would leave.
    if (Country->HasCash(price)) return 0;
    return std::max(price - (IsForPlace ? CashAtHand::In(*Country) : Country->Cash()), 0.0);
  }
  if (Type == Tokins) return std::max(std::ceil(price) - state.Tokins(), 0.0);
  if (Type == Gems) return std::max(std::ceil(price) - state.Gems(), 0.0);
  return std::max(Card->CardsRequiredForNextLevel() - Card->CardCount(), 0);
}

std::optional<int> Shortage::GemCost() const {
  const double missing = Missing();
  if (missing == 0) return 0;
  if (Type == Gems || !(Cost <= Money::MostCash)) return std::nullopt;
  if (Type == Cash) return CashForGems::Price(missing, *Country);
  if (Cost > MostPieces) return std::nullopt;
  // Cost is the price of one card here: 3 missing cards at 20 gems come to 60.
  return WholeGems(Type == Tokins ? PriceLookups::FindGemCostFromTokins(missing) : missing * Cost);
}

bool Shortage::IsForVideo() const {
  const DefaultSettings& settings = BaseComponent::defaultSettings();
  // An hour's income would buy the next town there.
  const bool isEarly = Type == Cash && GameStateQuery::AllUnlockedCountriesExceptTutorial().size() < 2;
  const int most = isEarly ? settings.MinGemsLazyAdEarly : settings.MinGemsLazyAd;
  const std::optional<int> gems = GemCost();
  // An empty optional ranks below any number, so a shortage without a gem price ends here before
  // it is dereferenced.
  return gems > 0 && *gems <= most;
}

std::optional<double> Shortage::SecondsToEarn() const {
  if (Type != Cash) return std::nullopt;
  // What the country's other towns earn waits there, which helps to pay for a place alone.
  const bool isEarnedHere = !IsForPlace && IsHere(Country);
  const double seconds = isEarnedHere ? Missing() / GameStateQuery::Instance()->ProfitPerSecond()
                                      : TimeToEarnQuery::SecondsToEarn(*Country, Missing());
  // Without income the division gives infinity or NaN, and neither passes this comparison, so the
  // answer is none.
  return seconds < TimeToEarnQuery::MaxTime ? std::optional(seconds) : std::nullopt;
}

bool Shortage::ComesByItself() const {
  return IsHere(Country) &&
         SecondsToEarn().value_or(TimeToEarnQuery::MaxTime) <= Countdowns::LeastSecondsToSkip;
}

void Shortage::Cover() const {
  // Measured once up front, because the steps below change the balances that Missing reads.
  const double missing = Missing();
  if (missing == 0 || Type == Gems) return;
  if (Type == Cash) {
    if (IsForPlace) CashAtHand::Gather(*Country, Cost);
    // Rounding must not leave the sum a hair below the price.
    const bool fallsShort = Country->Cash() + missing < Cost;
    return Country->AddCash(fallsShort ? std::nextafter(missing, Money::NotForSale) : missing);
  }
  // The cap keeps the cast within the range of int, beyond which its result would be undefined.
  const int pieces = static_cast<int>(std::min(missing, MostPieces));
  Type == Tokins ? BaseComponent::gameState()->AddTokins(pieces, Reason())
                 : Card->AwardCards(pieces, Reason());
}

Engine::Ptr<AdRewardInfo> Shortage::Record() const {
  if (Type == Cash) {
    const auto record = Engine::MakePtr<AdRewardIdleInfo>();
    record->RewardAmount = Missing();
    record->CountryKey = Country->CountryId;
    return record;
  }
  const auto record = Engine::MakePtr<AdRewardTradeInfo>();
  record->OutputCount = static_cast<int>(std::min(Missing(), MostPieces));
  if (Card) record->OutputKey = Card->Key;
  record->LocationId = BaseComponent::gameState()->CurrentLocationId;
  return record;
}

std::string_view Shortage::Reason() const {
  return Type == Cash ? "LazyCashPurchase" : Type == Tokins ? "LazyTokinPurchase" : "LazyCardPurchase";
}

}  // namespace Tovra
