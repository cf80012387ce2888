/*
 * Registers the HUD alerts about things to collect, learn, trade or boost. Several rewards come as
 * a pair, one entry for the main game and one for card-based events, sharing a picture function
 * while each has its own condition. The trade conditions are more than questions: asking them can
 * throw away a trade that the player cannot make. The picture functions look up the current crate
 * or trade when called, so the icon follows the state at that moment.
 */
#include <algorithm>

#include "game/Ads/AdManager.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/Managers/Cards/TradeOfferManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Goals/DailyRewardManager.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/TradeSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CrateSkinsPrefab.h"
#include "game/Skins/CurrencySkin.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/CrateSettingsQuery.h"
#include "game/UI/Hud/Alerts/HUDAlertKind.h"
#include "game/UI/Popup/Screens.h"

// Crates, cards, skills and boosts.
namespace Tovra {
namespace {

using Language::Text;

// Serves both crate alerts, so the main game and the events get their picture from the same query.
const Engine::Sprite* PictureOfCrate() {
  return CrateSkinsPrefab::IconOf(CrateSettingsQuery::NextFreeCrateType());
}

// Has a side effect. When a trade is set but the player has no eligible items for it, the trades
// are cleared and the answer is false, so this call reports nothing and a later one may find
// another trade. The tutorial tests stand before this so that no trade is touched while lessons
// are still going on.
bool IsTradeOnOffer() {
  if (!TutorialGates::HasCompletedTutorial() || TutorialGates::IsAnyTutorialActive()) return false;
  TradeOfferManager& trades = *TradeOfferManager::Instance();
  if (!trades.CurrentTradeSetting()) return false;
  // A trade that still has eligible items is left as it is, so repeated questions do not change
  // what is on offer.
  if (!trades.GetEligibleTradeItems().empty()) return true;
  // So that another rule is drawn.
  trades.ClearTrades();
  return false;
}

// Maps the two-letter trade type to an icon: "sm" gives the manager card, "ts" the plain card and
// "st" the Tokin sprite. A type outside the listed ones, such as "tt", gives null, as does having
// no trade. A new trade type therefore needs a line here to get a picture.
const Engine::Sprite* PictureOfTrade() {
  const auto& trade = TradeOfferManager::Instance()->CurrentTradeSetting();
  if (!trade) return nullptr;
  // The second letter tells what the player gets.
  const std::string_view type = trade->TradeType;
  if (type == "tm" || type == "sm" || type == "mm")
    return AssetManager::FindSprite("Icon-Manager-Card-Single");
  if (type == "ts" || type == "ss" || type == "ms") return AssetManager::FindSprite("Icon-Card-Single");
  return type == "st" || type == "mt" ? CurrencySkin::TokinSprite() : nullptr;
}

// The boost belongs to a location, so only the time left at the current one counts: with 30 left
// there the alert stays away, with 0 it may show. Whether a video is ready is asked last, when the
// boost would be of use.
bool MayBoostByVideo() {
  // A VIP has the boost all the time.
  return !VIPManager::IsVipUser() &&
         GlobalAdBoostManager::LocationBoostTimeRemaining(BaseComponent::gameState()->CurrentLocationId) <=
             0 &&
         AdManager::HasRewardedVideoAd();
}

// Searches the tree that applies where the player stands. An event with its own tree uses that
// event's skills, and the main game uses the common ones. An event without its own tree gives no
// alert at all, rather than one about skills of the main game.
bool HasSkillToLearn() {
  const bool isOfEvent = EventManager::CurrentKind().HasOwnSkillTree;
  if (EventManager::IsCurrentLocationEvent() && !isOfEvent) return false;
  // The event's setting is dereferenced only when the kind has its own tree, so outside such
  // events it need not exist.
  const auto& skills = isOfEvent ? EventManager::CurrentLocationEventSetting()->BalanceSettings()->EventSkills
                                 : GameSettingsManager::Settings().Skills;
  // A skill without a saved state is passed over. One skill that wants attention is enough, and
  // the search ends there.
  return std::ranges::any_of(skills, [](const auto& skill) {
    const auto& state = SkillTreeManager::FindEventOrMainSkillState(skill->Key);
    return state && state->ShouldAlert();
  });
}

// Picks the screen by the same flag that HasSkillToLearn uses to pick its list, so the player
// lands on the tree that raised the alert. The two must be changed together.
void OpenSkills() {
  Screens::Show(EventManager::CurrentKind().HasOwnSkillTree ? "PopupEventSkillTree" : "PopupSkillTree",
                {.Source = "hud_alert"});
}

// The trade cooldowns are given as functions, so the default settings are read when someone asks
// and not while this constant is being built.
const HUDAlertRegistration RewardAlerts{
    {.Type = "SkillUpgradeReady",
     .Id = "skillReady",
     .Name = Text{"alert-skill", "Research"},
     .Needs = Feature::Map,
     .Screen = "PopupSkillTree",
     .Condition = HasSkillToLearn,
     .OnTapped = OpenSkills,
     .OwnIcon = CurrencySkin::ResearchPointSprite},
    {.Type = "FreeCrate",
     .Id = "freeCrate",
     .Name = Text{"alert-free-crate", "Free crate"},
     .IsGlobal = true,
     .Screen = "PopupStore",
     .Condition =
         [] {
           // Crates at an event are left to the next entry, which counts only those ready where
           // the player is.
           return !EventManager::IsCurrentLocationEvent() && ChestUtils::GetCrateCountReadyToCollect() > 0;
         },
     .OnTapped = [] { Screens::Show("PopupStore", {.Key = "Crates", .Source = "hud"}); },
     .OwnIcon = PictureOfCrate},
    {.Type = "EventFreeCrateReady",
     .Id = "eventFreeCrate",
     .Name = Text{"alert-free-crate"},
     .Screen = "PopupEventStore",
     .Condition = [] { return EventManager::CurrentKind().IsCardBased && ChestUtils::CountReadyHere() > 0; },
     .OnTapped = [] { Screens::Show("PopupEventStore", {.Key = "Crates", .Source = "hud"}); },
     .OwnIcon = PictureOfCrate},
    {.Type = "DailyReward",
     .Id = "dailyReward",
     .Name = Text{"hud-gifts"},
     .IsGlobal = true,
     .Screen = "PopupGoalsTabbed",
     .Condition =
         [] { return !EventManager::IsCurrentLocationEvent() && DailyRewardManager::IsRewardActive(); },
     .OnTapped = [] { Screens::Show("PopupGoalsTabbed", {.Key = "DailyRewards", .Source = "hud_alert"}); }},
    {.Type = "GoalReady",
     .Id = "goalReady",
     .Name = Text{"alert-goals"},
     .IsGlobal = true,
     .Needs = Feature::Goals,
     .Screen = "PopupGoalsTabbed",
     .Condition =
         [] {
           // Asks for pending points and not for finished goals, so the alert goes once nothing is
           // left to collect.
           return !EventManager::IsCurrentLocationEvent() && MainGameGoalManager::GetGoalPendingPoints() > 0;
         }},
    {.Type = "TradeOffer",
     .Id = "tradeOfferReady",
     .Name = Text{"alert-trade", "Trade"},
     .IsGlobal = true,
     .IsExpensive = true,
     .Screen = "PopupTradeOffer",
     .Condition =
         [] {
           // IsTradeOnOffer must stay last. It may clear the trades, which should not happen while
           // they are switched off or while the player is at an event.
           return BaseComponent::defaultSettings().TradesEnabled && !EventManager::IsCurrentLocationEvent() &&
                  IsTradeOnOffer();
         },
     .OwnIcon = PictureOfTrade,
     .OwnCooldown = [] { return BaseComponent::defaultSettings().TradesCooldown; }},
    {.Type = "EventTradeOffer",
     .Id = "eventTradeOfferReady",
     .Name = Text{"alert-trade"},
     .Screen = "PopupTradeOffer",
     .Condition =
         [] {
           // Here too IsTradeOnOffer comes last, so an event that is not card-based never has its
           // trades cleared by this question.
           return BaseComponent::defaultSettings().EventTradesEnabled &&
                  EventManager::CurrentKind().IsCardBased && IsTradeOnOffer();
         },
     .OwnIcon = PictureOfTrade,
     .OwnCooldown = [] { return BaseComponent::defaultSettings().EventTradesCooldown; }},
    {.Type = "AdViewTimedMultiplier",
     .Id = "adViewMult",
     .Name = Text{"alert-double-profit", "More profit"},
     .IsOffer = true,
     .Screen = "PopupAdBoost",
     .Condition = MayBoostByVideo}};

}  // namespace
}  // namespace Tovra
