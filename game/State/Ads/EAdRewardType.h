/*
 * Lists the kinds of ad reward together with their names as text.
 */
#pragma once

namespace Tovra {

// What a rewarded video pays.
enum class EAdRewardType {
  IDLE_INCOME,
  GROW_EXPAND,
  X2_COLLECT_ALL_LOCATIONS,
  X2_BOOST_ALL_LOCATIONS,
  X2_BOOST,
  AD_OFFER,
  DAILY_FREE_REWARD,
  LAZY_AD_VIEW,
  AUTO_REPLANT,
  TRADE,
  GOLDEN_BAT
};
constexpr auto EnumNames(EAdRewardType) {
  // The text carries no numbers, so its names must keep the order of the enumerators.
  return "IDLE_INCOME, GROW_EXPAND, X2_COLLECT_ALL_LOCATIONS, X2_BOOST_ALL_LOCATIONS, X2_BOOST, AD_OFFER, "
         "DAILY_FREE_REWARD, LAZY_AD_VIEW, AUTO_REPLANT, TRADE, GOLDEN_BAT";
}

}  // namespace Tovra
