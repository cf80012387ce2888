/*
 * Prepares the saved game for the screens of boosts, idle details and trades, then opens them.
 * Each function first sets up boosts, cards or a business and shows its screen last, so that the
 * screen finds them in place; the explained idle details instead work on a screen that exists
 * already. The flag picks the fuller or the plainer variant.
 */
#include "bench/samples/Furnishing.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/Cards/TradeOfferManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Setting/TradeSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/ConsumableBoostState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/UI/Popup/Details/PopupIdleDetails.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// ShowExpired counts on the second entry as the one that is also held, so the order matters.
constexpr const char* Boosts[] = {"boost_profit_2x_10m", "boost_profit_2x_1h", "boost_profit_3x_1h",
                                  "boost_profit_2x_12h"};

void RunBoosts() {
  for (const char* key : Boosts)
    ConsumableBoostManager::ActivateBoost(*GameSettingsManager::FindConsumableBoost(key));
  GlobalAdBoostManager::ExtendLocationBoost(State().CurrentLocationId, 7200);
}

void ShowAdBoost(bool isRunning) {
  if (isRunning) GlobalAdBoostManager::ExtendLocationBoost("1", 25'000);
  Screens::Show("PopupAdBoost");
}

void ShowProfitBoosts(bool isLong) {
  if (isLong) RunBoosts();
  Screens::Show("PopupProfitBoosts");
}

// The business is built before the boosts start. The two variants differ in their bottleneck as
// well, so each shows another room holding up the rest.
void ShowIdleDetails(bool isLong) {
  ::Bench::BuildBusiness({.LocationId = State().CurrentLocationId,
                          .Rooms = 1,
                          .Level = isLong ? 900 : 40,
                          .Bottleneck = isLong ? ManagerRoles::StockRoom : ManagerRoles::GrowRoom});
  if (isLong) RunBoosts();
  Screens::Show("PopupIdleDetails");
}

// The short variant goes through step 1 to step 2 and ends there; the long one stops at step 1.
// The instance has to exist before this is called.
void ExplainIdleDetails(bool isLong) {
  PopupIdleDetails& details = *PopupIdleDetails::Instance();
  for (int step = 1; step <= (isLong ? 1 : 2); step++) details.ShowFromRenovationTutorial(step);
}

// One that is held and has run out, or several.
void ShowExpired(bool hasSeveral) {
  // All four boosts are started, then the time of the chosen ones is set to 0: just the held one,
  // or each that is active.
  RunBoosts();
  InventoryManager::AddItem(Boosts[1], 12, "lab");
  for (const auto& boost : State().Business->ActiveConsumableBoosts) {
    if (hasSeveral || boost->BoostKey == Boosts[1])
      TimerManager::Instance()->SetTimeLeft(boost->TimerKey(), 0);
  }
  // Lets the manager deal with the boosts that have run out before the screen about them opens.
  ConsumableBoostManager::Instance()->Step();
  Screens::Show("PopupBoostExpired");
}

// At least so many cards.
template <class Card>
void Hold(Card& card, int count) {
  // Only ever raises: a card of level 3 stays so. With 30 cards held and 400 wanted it adds 370,
  // with 500 held it adds none.
  card.Level = std::max(card.Level, 1);
  card.AwardCards(std::max(count - card.CardCount(), 0), "lab");
}

// Tokins for strain cards, or strain cards for a manager's.
void ShowTrade(bool isLong) {
  // Common strains are held in plenty, to have something to give; other strains and the managers
  // get only 2 cards.
  for (const auto& strain : GameSettingsManager::Settings().Strains)
    Hold(*State().FindOrCreateStrainState(strain->Key), strain->Rarity == RarityLevels::Common ? 400 : 2);
  for (const auto& manager : GameSettingsManager::Settings().Managers)
    Hold(*State().FindOrCreateManagerState(manager->Key), 2);
  RateMarks::EverythingChanged();
  State().SetTokins(5000);
  // Trades are for those who have come further.
  State().FindOrCreateLocationState("6")->IsUnlocked = true;
  const std::string_view wanted = isLong ? "sm" : "ts";
  TradeOfferManager& trades = *TradeOfferManager::Instance();
  // Offers are cleared until one is of the wanted kind and has something to trade. The check comes
  // before the clearing, so a fitting offer is kept. After 1000 attempts the screen opens with
  // what there is, rather than looping forever.
  for (int attempt = 0; attempt < 1000; attempt++) {
    if (trades.CurrentTradeSetting()->TradeType == wanted && !trades.GetEligibleTradeItems().empty()) break;
    trades.ClearTrades();
  }
  Screens::Show("PopupTradeOffer");
}

const ScreenSampleRegistration BoostSamples[] = {
    {"PopupAdBoost", ShowAdBoost, "videos"}, {"PopupBoostExpired", ShowExpired},
    {"PopupIdleDetails", ShowIdleDetails},   {"PopupIdleDetails explained", ExplainIdleDetails},
    {"PopupProfitBoosts", ShowProfitBoosts}, {"PopupTradeOffer", ShowTrade}};

}  // namespace
}  // namespace Tools::Lab
