/*
 * Lists the places where the game offers a reward for a video. Each entry has a function that
 * brings the game to the offer and returns its button, and two that measure what the player has
 * and what the video promises. Offer has to run first, as it sets up what the other two read. It
 * may be called many times on one game, so these functions clear away what an earlier video has
 * left. The two measures read the current state and keep nothing, so they also work after a
 * restart.
 */
#include "tools/lab/Videos/VideoPlacement.h"

#include <algorithm>
#include <stdexcept>

#include "bench/samples/PlayedGame.h"
#include "engine/Core/Clock.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/Controls/GrowRoomExpandUI.h"
#include "game/Managers/Cards/CardTrade.h"
#include "game/Managers/Cards/TradeOfferManager.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Managers/Store/DailyDealManager.h"
#include "game/Managers/Strains/BestTables.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/StrainSetting.h"
#include "game/Setting/TradeSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Shortfall.h"
#include "game/UI/Widgets/VideoReward.h"
#include "tools/lab/Bash.h"
#include "tools/lab/SavedGame.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using ::Bench::PlayedGame;
using Button = Engine::Ref<VideoReward>;

// So much that what the business earns meanwhile does not count.
constexpr double WaitingCash = 1e15;
constexpr double Shortage = 20;

CountryState& Country() { return *State().CurrentCountryState(); }
GrowLocationState& Here() { return *State().CurrentLocationState(); }

// The half second lets the screen build itself before its button is looked for.
Button On(PlayedGame& played, std::string_view screen, std::string_view key = {}) {
  Screens::Show(screen, {.Key = std::string(key)});
  played.game.RunFor(0.5);
  // Those who have paid for something get some of it without a video.
  return Engine::FindBelow<VideoReward>(*Engine::FindNamed(Engine::World::Current().Root(), screen),
                                        Engine::Among::All);
}

// The cash starts at 0 and is measured in units of WaitingCash, so the doubled income reads as 2.
// Another 1e9 earned meanwhile adds a millionth, far within the tolerance of 2 %.
Button OfferIdleIncome(PlayedGame& played) {
  GrowLocationState& other = *State().FindOrCreateLocationState("2");
  other.IsUnlocked = true;
  other.UncollectedCash = WaitingCash;
  Country().SetCash(0);
  return On(played, "PopupIdleIncome", Country().CountryId);
}

Button OfferRoom(PlayedGame& played) {
  // An earlier trial may have left a room under construction, and then that one is used.
  if (!RoomExpansion::HasStarted(Here())) {
    Country().SetCash(1e12);
    if (!RoomExpansion::Buy(Here())) throw std::runtime_error("no room can be built");
  }
  // So much time is left that the room cannot finish by itself during a trial.
  TimerManager::Instance()->SetTimeLeft(Here().ExpansionTimerKey(), 1e6);
  GrowRoomExpandUI& station = *GrowRoomExpandUI::Instance();
  played.LookAt(station.transform().WorldPosition().X);
  played.game.RunFor(0.5);
  return Engine::FindBelow<VideoReward>(station.Object());
}

Button OfferBoost(PlayedGame& played) {
  // Ends the boost that an earlier video may have brought.
  TimerManager::Instance()->SetTimeLeft(GlobalAdBoostManager::LocationBoostTimerId("1"), 0);
  return On(played, "PopupAdBoost", "1");
}

Button OfferVisitorsGift(PlayedGame& played) {
  State().Commerce->CurrentAdOffer = "ad_gems";
  // Keeps the offer open while the trial runs.
  TimerManager::Instance()->SetTimeLeft("host_offer_timer", 1000);
  return On(played, "PopupAdOffer");
}

std::vector<Engine::Ptr<PlotState>> Tables() {
  return Here().GrowRoom->PlotStatesSortedByBasePPSIgnoreRequireStrain();
}

std::vector<Engine::Ptr<StrainState>> Strains() {
  return Here().GrowRoom->StrainsSortedByBasePPSIgnoreRequireStrain();
}

Button OfferReplanting(PlayedGame& played) {
  const auto tables = Tables();
  const std::string best = Strains().front()->Key, worst = Strains().back()->Key;
  // With three tables the first two get the worst strain and the last gets the best. The first
  // table has the best one only after replanting, which takes the measure from 0 to 1. The list is
  // taken once beforehand, because planting may change the order in which the tables are sorted.
  for (const auto& table : tables) table->SetStrainKey(table == tables.back() ? best : worst);
  TimerManager::Instance()->SetTimeLeft(BestTables::CooldownTimer, 1000);
  return On(played, "PopupAutoSort");
}

Button OfferTrade(PlayedGame& played) {
  State().FindOrCreateLocationState("4")->IsUnlocked = true;
  State().SetTokins(1000);
  const auto& strains = GameSettingsManager::Settings().Strains;
  const auto rare =
      *std::ranges::find(strains, RarityLevels::Rare, [](const auto& strain) { return strain->Rarity; });
  State().FindOrCreateStrainState(rare->Key)->Level = 1;
  State().Business->InventoryState.Set("sc" + rare->Key, 2);
  TradeOfferManager& trades = *TradeOfferManager::Instance();
  // Trades are drawn until the wanted one comes up and can be offered. The bound keeps a run of
  // other draws from going on without end.
  for (int draws = 0; draws < 1000; draws++) {
    trades.ClearTrades();
    if (trades.CurrentTradeSetting()->Key == "trade11" && CardTrade::Offered()) break;
  }
  // Makes the trade depend on a video, whatever its setting said before.
  trades.CurrentTradeSetting()->RequiresAd = true;
  return On(played, "PopupTradeOffer");
}

Button OfferWhatIsShort(PlayedGame& played) {
  // From 0, so that the 20 tokins of the shortfall are all that the measure sees.
  State().SetTokins(0);
  Shortfall::Offer(*GameScene::Instance(), Shortfall::Currency::Tokins, Shortage);
  played.game.RunFor(0.5);
  return Engine::FindBelow<VideoReward>(
      *Engine::FindNamed(Engine::World::Current().Root(), "PopupLazyPurchase"));
}

Button OfferDailyGift(PlayedGame& played) {
  // Puts the last collection far into the past, so the gift can be collected again in each trial.
  State().Challenges->LastDailyRewardCollectTime = 0;
  return On(played, "PopupDailyRewards");
}

Button OfferDailyDeal(PlayedGame& played) {
  DailyDealSlotState& slot = *DailyDealManager::GetSlotStateList().at(1);
  // A new state drops what an earlier trial has claimed in this slot.
  slot = DailyDealSlotState(slot.Index);
  slot.AssignedOffer = "video_crate";
  slot.AssignedOfferDropCount = 1;
  // The button that On returns is ignored, because it also finds hidden ones and the store may
  // hold several. The loop takes the first that is active.
  On(played, "PopupStore", "DailyDeals");
  for (const auto& button :
       Engine::FindAllBelow<VideoReward>(*Engine::FindNamed(Engine::World::Current().Root(), "PopupStore"))) {
    if (button->Object().IsActiveInTree()) return button;
  }
  throw std::runtime_error("the store has no deal for a video");
}

// The last one hits first, and the next takes some hours.
Button OfferGoldenBat(PlayedGame& played) {
  std::string id = JoinBash(played);
  const auto bash = [&id] { return PinataSideGigTypeHandler::Instance()->FindController(id); };
  // Uses up the golden bats at hand, so the measure starts at 0. The controller and the handler
  // are looked up anew in each round, as the game runs in between.
  while (bash()->GetCurrentGoldenBat() > 0) {
    PinataSideGigTypeHandler& pinatas = *PinataSideGigTypeHandler::Instance();
    played.RunUntil([&] { return pinatas.StartWhackMinigame(id); });
    pinatas.SubmitPlayerWhack(id, 1, Engine::Clock::Current().RealTime());
    played.game.RunFor(1);
  }
  if (const float left = bash()->GetGoldenBatAdCooldownRemaining(); left > 0) {
    // Stays away until a minute after the cooldown. The bash is then joined again, and the lambda
    // above sees the new id because it holds it by reference.
    played.Restart(left + 60);
    id = JoinBash(played);
  }
  return On(played, "PopupPinataSideGig", id);
}

int GoldenBats() {
  const auto bash = PinataSideGigTypeHandler::Instance()->FindFirstLivePinataSideGig();
  return bash ? bash->GetCurrentGoldenBat() : 0;
}

// Both measures of an entry have to be in the same unit, since their difference is what gets
// compared: a boost of 7200 seconds reads as 2 on either side. The trade is measured by the tokins
// it costs, so a price of 50 taken from 1000 reads as 50.
constexpr VideoPlacement Placements[] = {
    {"income from time away", OfferIdleIncome, [] { return Country().Cash() / WaitingCash; },
     [] { return 2.0; }},
    {"a row that is built", OfferRoom, [] { return State().Totals->TotalGroomRoomExpandTimeSkipped / 60; },
     [] { return RoomExpansion::AdCutSeconds(Here()) / 60; }},
    {"profit boost", OfferBoost, [] { return GlobalAdBoostManager::LocationBoostTimeRemaining("1") / 3600; },
     [] { return GlobalAdBoostManager::GetTimeToExtendPerAdView("1") / 3600; }},
    {"visitor's gift", OfferVisitorsGift, [] { return 1.0 * State().Totals->TotalAdOffersClaimed; },
     [] { return 1.0; }},
    {"replanting", OfferReplanting,
     [] { return Tables().front()->StrainKey == Strains().front()->Key ? 1.0 : 0.0; }, [] { return 1.0; }},
    {"trade", OfferTrade, [] { return 1000.0 - State().Tokins(); },
     [] {
       const auto trade = CardTrade::Offered();
       return trade ? trade->Given.Count : 0.0;
     }},
    {"what a purchase lacks", OfferWhatIsShort, [] { return 1.0 * State().Tokins(); },
     [] { return Shortage; }},
    {"daily gift", OfferDailyGift, [] { return 1.0 * State().Totals->TotalDailyLoginRewardsClaimed; },
     [] { return 1.0; }},
    {"golden bat", OfferGoldenBat, [] { return 1.0 * GoldenBats(); }, [] { return 1.0; }},
    {"daily deal", OfferDailyDeal, [] { return 1.0 * State().Totals->TotalDailyDealsClaimed; },
     [] { return 1.0; }},
};

}  // namespace

// The array is constant and lasts as long as the program, so callers may keep references to its
// entries.
std::span<const VideoPlacement> VideoPlacement::All() { return Placements; }

}  // namespace Tools::Lab
