#pragma once

#include <string_view>

namespace Tovra {

// Screens that are asked for and not built yet: asking changes nothing. Each line goes when its screen
// arrives.
inline constexpr std::string_view ScreensToCome[] = {
    "PopupAdBoost",
    "PopupAdOffer",
    "PopupEventBegin",
    "PopupEventSkillTree",
    "PopupEventStore",
    "PopupGoalTournament",
    "PopupGoldenChickenOffer",
    "PopupGoldenChickenStatus",
    "PopupIdleDetails",
    "PopupNewPurchaseSummary",
    "PopupNoSeeds",
    "PopupPackageDeal",
    "PopupPremiumEventRewards",
    "PopupPurchaseSummary",
    "PopupRewardedCrates",
    "PopupSkillTree",
    "PopupStore",
    "PopupStrains",
    "PopupTradeOffer",
    "PopupVIPBonus",
    "PopupVIPOffer",
    "PopupVIPStatus",
    "PopupWebShopDiscover",
};

}  // namespace Tovra
