/*
 * Builds the table of the main game's goal kinds, together with the small functions that its
 * entries point to. An entry ties a type name to a measure and, where needed, to a test of whether
 * the goal may be offered, a choice of its target, a unit, an icon and a way to a screen. Measures
 * either read figures that the saved game and its managers hold anyway, or are the shared Counter,
 * whose entry also names the news it hears. Nothing here changes the game: the functions look up
 * their records at each call and keep no state between calls.
 */
#include <algorithm>
#include <tuple>

#include "game/Ads/AdManager.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/ManagerStateQuery.h"
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/Friends/DiscordManager.h"
#include "game/Managers/Friends/FriendStateManager.h"
#include "game/Managers/Goals/GoalKind.h"
#include "game/Managers/Goals/GoalMeasures.h"
#include "game/Managers/Goals/GoalWays.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Managers/Tournament/TournamentSkin.h"
#include "game/Online/ServerSettings.h"
#include "game/Quelmar/QuelmarListExtensions.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Index/RecordIndex.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Setting/Rewards/LootTableIds.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CurrencySkin.h"
#include "game/State/Cards/ManagerBoostQuery.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventStrainState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Player/DiscordState.h"
#include "game/State/Rewards/LootQueries.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra {
namespace {

using namespace GoalMeasures;
using Setting = GoalSetting;

// The class of the member pointer picks the part of the save to read. For
// &SavedCommerce::TotalAdsViewed, Part is SavedCommerce, so the tuple yields *player.Commerce and
// the total is read from that. The three types must stay distinct, and a total from a fourth class
// does not compile until its part is added to the tie.
template <class Part, class Value>
double TotalIn(Value Part::*total) {
  const GameState& player = Player();
  return std::get<Part&>(std::tie(*player.Account, *player.Commerce, *player.Totals)).*total;
}
// Adds up the listed totals, starting from 0.0 so that the sum is a double even if they are
// integers. The goal is not looked at; it is there so that the function can stand as a Measure.
// WatchAd lists two totals: 3 ads viewed and 2 skipped make 5.
template <auto... Totals>
double Total(const GoalState&) {
  return (0.0 + ... + TotalIn(Totals));
}

// Where the goal is set, or everywhere.
template <class Value>
double AtPlace(const GoalState& goal, Value value) {
  const auto& locations = Player().Business->AllGrowLocationsState;
  // Empty data means the same as Anywhere: the value is summed over all the locations, locked ones
  // and those of events included. A caller that wants fewer has to return 0 for the others, as
  // CountTaps does.
  if (goal.Data.empty() || goal.Data == GoalPlaces::Anywhere) return SumOf(locations, value);
  const auto& location = Player().FindLocationState(goal.Data);
  // A named place of which the save has no state yet counts as 0.
  return location ? value(*location) : 0;
}

// Taps in events and in the tutorial are left out.
template <class Taps>
double CountTaps(const GoalState& goal, Taps taps) {
  return AtPlace(goal, [&](const GrowLocationState& location) {
    // These limits hold for the sum over all places. A goal that names a location gets its taps in
    // any case, through the second half of the return. With 10 and 20 taps in two open towns and
    // 50 in an event, a goal for everywhere measures 30 and one set in the event measures 50.
    const bool counts =
        location.IsUnlocked && !location.IsEventLocation() && location.LocationId != TutorialLocationId;
    return counts || location.LocationId == goal.Data ? taps(location) : 0;
  });
}

// The goal's target holds both a location and a room, and the room is told by the role of its
// manager. StockRoom is the role that stands for the processing room.
double CashSpentOnBottleneck(const GoalState& goal) {
  const auto& location = Player().FindLocationState(goal.TargetLocationId());
  if (!location) return 0;
  switch (goal.TargetRoom()) {
    case ManagerRoles::Dispensary:
      return location->CashSpentUpgradingDispensary;
    case ManagerRoles::StockRoom:
      return location->CashSpentUpgradingProcessingRoom;
    case ManagerRoles::GrowRoom:
      return location->CashSpentUpgradingGrowRoom;
    // Listed instead of a default, so that a compiler that checks switches over enums can point
    // out a role that is added later.
    case ManagerRoles::None:
      break;
  }
  return 0;
}

// The base rate, not the LocationProfitPerSecond that IncreaseEarnings measures. That goal takes
// its Start from here, so its start and its measure come from two different rates.
double ProfitOfPlace(const GoalState& goal) {
  return GameStateQuery::Instance()->LocationBaseProfitPerSecond(goal.TargetLocationId());
}

// Here the target is the key of a country, not of a location as in ProfitOfPlace.
double ProfitOfCountry(const GoalState& goal) {
  const auto& country = Player().FindCountryState(goal.Target());
  return country ? country->BaseProfitPerSecond() : 0;
}

// Asked of the setting, before there is a goal state. It looks at the same rate that
// ProfitOfCountry gives as the unit, so an offered EarnCash goal has a unit above zero at that
// moment.
bool IsCountryEarning(const Setting& goal) {
  const auto& country = Player().FindCountryState(goal.GoalTarget);
  return country && country->IsUnlocked && country->BaseProfitPerSecond() > 0;
}

// A goal for one country counts that country alone, and only while it is unlocked. A goal for any
// adds up the unlocked countries and the place of the active event. With 4 and 6 boosts in two
// countries and 3 in the event, it measures 13, while a goal for the first country measures 4.
double CountBoosts(const GoalState& goal) {
  if (!IsForAny(goal)) {
    const auto& country = Player().FindCountryState(goal.Target());
    return country && country->IsUnlocked ? country->TotalCountryBoostCount : 0;
  }
  const auto& event = EventManager::ActivePlayerEvent();
  // The key of an event is also the id of its location. Without an active event the place is the
  // empty record, which adds 0 below.
  const auto& place = event ? Player().FindLocationState(event->Key) : NoRecord<GrowLocationState>;
  return (place ? place->TotalLocationBoostCount : 0) +
         SumOf(Player().Business->AllCountriesState, [](const CountryState& country) {
           return country.IsUnlocked ? country.TotalCountryBoostCount : 0;
         });
}

// Three cases: the target Event counts the strains of the event alone, a goal for any counts both,
// and any other target counts the main game alone. With 100 seeds in the main game and 40 in the
// event these give 40, 140 and 100.
double CountSeeds(const GoalState& goal) {
  const auto seeds = [](const StrainState& strain) {
    return strain.IsUnlocked() ? strain.MaxSeedsAvailable() : 0;
  };
  const bool isForEvent = goal.Target() == "Event";
  double sum = isForEvent ? 0 : SumOf(Player().Business->AllStrains, seeds);
  // Goals for the main game alone end here, so the event is not looked up for them.
  if (!isForEvent && !IsForAny(goal)) return sum;
  const auto& live = EventManager::LiveOrActiveEventSetting();
  const auto& event = live ? Player().Challenges->FindEventState(live->Key) : NoRecord<EventState>;
  return event ? sum + SumOf(event->EventStrains, seeds) : sum;
}

// Splits its goals as CountSeeds does, but from running totals, one kept by the game and one by
// the event. With 30 in the game and 5 in the event, a goal for Event measures 5, one for any 35,
// and another target 30.
template <auto InGame, auto InEvent>
double CountTokins(const GoalState& goal) {
  const double inEvent = goal.Target() == "Event" || IsForAny(goal) ? TotalOfEvent<InEvent>(goal) : 0;
  return goal.Target() == "Event" ? inEvent : inEvent + Total<InGame>(goal);
}

// The first total is for tournament goals and the second for the others. Swapping them at a use
// still compiles, so mind the order.
template <auto Everywhere, auto InGame>
double CountTables(const GoalState& goal) {
  return goal.IsTournamentGoal ? Total<Everywhere>(goal) : Total<InGame>(goal);
}

double CountManagers(const GoalState& goal) {
  return SumOf(Player().Business->AllManagers, [&](const ManagerState& card) {
    // A card whose setting is not found is passed over, and this must be tested first, as the
    // event check reads the setting. The lambda returns a bool, so each card that passes adds 1 to
    // the sum.
    const auto& manager = card.managerSetting();
    return manager && !manager->IsEventManager() && card.IsUnlocked() && card.IsCountryUnlocked() &&
           IsOfRarity(card, goal);
  });
}

double CountStrains(const GoalState& goal) {
  return SumOf(Player().Business->AllStrains, [&](const StrainState& card) {
    return card.IsUnlocked() && card.strainSetting() && IsOfRarity(card, goal);
  });
}

// Reads running totals of cards collected, where CountManagers looks at which managers are
// unlocked now. The four values carry no names in the list, so their order from common to
// legendary must be kept.
double CountManagerCards(const GoalState& goal) {
  const GameState& game = Player();
  return OfRarity(
      goal, {game.Totals->TotalCommonManagerCardsCollected, game.Totals->TotalRareManagerCardsCollected,
             game.Totals->TotalEpicManagerCardsCollected, game.Totals->TotalLegendaryManagerCardsCollected});
}

// In the same order as for managers. The totals without Manager in their names are those of strain
// cards.
double CountStrainCards(const GoalState& goal) {
  const GameState& game = Player();
  return OfRarity(goal, {game.Totals->TotalCommonCardsCollected, game.Totals->TotalRareCardsCollected,
                         game.Totals->TotalEpicCardsCollected, game.Totals->TotalLegendaryCardsCollected});
}

// One that is planted somewhere, or there is nothing to tap. An event's tables go with it, perhaps today.
std::string ChooseStrain(const Setting&) {
  const auto places = EconomyQueries::AllUnlockedNonEventLocations();
  StrainStateQuery::Strains strains = StrainStateQuery::StrainStatesByLocation(FirstLocationId);
  // Drops the strains that are locked or that stand in none of the open towns. Only strains of the
  // first location are candidates, but a plant of one in any open town is enough to keep it.
  std::erase_if(strains, [&](const auto& strain) {
    return !strain->IsUnlocked() || std::ranges::none_of(places, [&](const auto& place) {
      return strain->CurrentPlacementCountByLocation(place->LocationId) > 0;
    });
  });
  const auto strain = Quelmar::QuelmarListExtensions::Random(strains);
  // The key is empty if no strain was drawn.
  return strain ? strain->Key : std::string();
}

// Tournaments count the tables of events, too.
template <bool (*IsLeft)(const GrowLocationState&)>
bool IsLeftInTowns(const Setting& goal) {
  // A tournament goal passes without a look at the towns. Otherwise one open town in which IsLeft
  // holds is enough.
  return goal.IsTournamentGoal || std::ranges::any_of(EconomyQueries::AllUnlockedNonEventLocations(),
                                                      [](const auto& town) { return IsLeft(*town); });
}

bool HasTableToPlant(const GrowLocationState& town) {
  // The count comes first, so that GrowRoom is not read in a town that has no room yet. After
  // that, either a plot is still to be unlocked or an expansion is for sale.
  return town.GrowRoomCount() == 0 || town.GrowRoom->FindNextPlotToUnlock() || RoomExpansion::IsForSale(town);
}

bool HasTableToRaise(const GrowLocationState& town) {
  // A single plot below its highest level is enough. A town without assigned plots has nothing to
  // raise, since all_of is true for an empty range.
  return !std::ranges::all_of(town.AssignedPlots(), &PlotState::MaxLevelReached);
}

bool HasManagerFor(const Setting& goal) {
  return std::ranges::any_of(ManagerStateQuery::AllManagerSettings(), [&](const auto& manager) {
    const auto& card = Player().FindNonEventManagerState(manager->Key);
    // The target may be the word for anywhere, the name of a role or the name of a rarity; one
    // match is enough.
    const bool isAsked = goal.GoalTarget == GoalPlaces::Anywhere ||
                         goal.GoalTarget == Engine::EnumName(manager->Role) ||
                         goal.GoalTarget == Engine::EnumName(manager->Rarity);
    // A manager sold for cash counts even before it is unlocked. The others need a card that is
    // there and unlocked.
    return isAsked && (manager->RequiresCashPurchase() || (card && card->IsUnlocked()));
  });
}

// No crate holds a strain of that rarity before a town is open in which one grows.
bool CanWinStrain(const Setting& goal) {
  using namespace LootTableIds;
  const auto rarity = RarityOf(goal.GoalTarget);
  const std::string_view tables[] = {CommonStrains, RareStrains, EpicStrains, LegendaryStrains};
  // A target that names no rarity is always offered. Otherwise the rarity's number is the index
  // into the tables, so 2 reads EpicStrains. The list must keep the order of the enum and have an
  // entry for each of its values.
  return !rarity || LootQueries::CanWinFrom(tables[static_cast<std::size_t>(*rarity)], FirstLocationId);
}

bool HasGiftToday(const Setting&) { return EconomyQueries::IsDailyRewardReadyToCollect(); }

bool HasCommunity(const Setting&) { return DiscordManager::HasServer(); }

// Serves both as the offer and, through To, as the condition of the way. Once the list of friends
// is full, neither friend goal is offered and their ways come back empty.
bool CanMakeFriends(const Setting&) {
  return FriendStateManager::Instance() && !FriendStateManager::IsAtMaxNumberOfFriends() &&
         ServerSettings::MeetsOthers();
}

// Tries the currency of an event first, then the cash of the location's country, then the common
// icon. An event without a skin, or with a skin that has no currency sprite, falls through to the
// location.
const Engine::Sprite* CashIcon(const GoalState& goal) {
  const std::string_view place = goal.TargetLocationId();
  if (const auto& event = EventManager::FindEventSetting(place)) {
    if (const auto skin = event->currencySkin(); skin && skin->Currency) return skin->Currency;
  }
  const auto& location = GameSettingsManager::FindLocation(place);
  const auto country = location ? location->countrySetting() : nullptr;
  return country ? country->CashIconSprite() : AssetManager::FindSprite("ui_icon_cash");
}

const Engine::Sprite* PlaceIcon(const GoalState& goal) {
  const auto& location = GameSettingsManager::FindLocation(goal.TargetLocationId());
  return location ? AssetManager::FindSprite(location->IconName) : nullptr;
}

const Engine::Sprite* StrainIcon(const GoalState& goal) {
  // The goal's data is read as the key of a strain, which is what ChooseStrain returns for
  // TapPlants.
  const auto& strain = GameSettingsManager::FindStrain(goal.Data);
  return strain ? strain->BudSprite() : nullptr;
}

// Only a goal set for Event shows the event's icon, and only while there is such an event. A goal
// for any keeps the main game's icon, although CountTokins adds the event's tokins to it.
const Engine::Sprite* TokinIcon(const GoalState& goal) {
  const auto& event = EventManager::LiveOrActiveEventSetting();
  return goal.Target() == "Event" && event ? event->EventIcon()
                                           : CurrencySkin::TokinSpriteForLocation(FirstLocationId);
}

const Engine::Sprite* TrophyIcon(const GoalState&) {
  const auto skin = TournamentSkinManager::CurrentSkin();
  return skin ? skin->PointIconSprite : AssetManager::FindSprite("HUD-Trophy");
}

std::string Duration(double seconds) {
  // Zero, negative values and up to a thousandth of a second all read as 0; 0.0005 does, for
  // example.
  if (seconds <= 0.001) return "0";
  return Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(seconds), 1);
}

// For a goal whose condition holds for as long as it can be worked on.
template <bool (*IsOpen)(const Setting&)>
Destination To(const GoalState& goal, std::string_view screen, std::string_view key = {}) {
  // The condition is asked again at each call, not just when the goal was offered.
  // ClaimDailyLogin, for instance, leads nowhere once HasGiftToday is false. The goal must still
  // have its setting, as it is dereferenced here.
  if (!IsOpen(*goal.goalSetting())) return {};
  return {.Screen = std::string(screen), .Key = std::string(key)};
}

// Fields that an entry leaves out keep the defaults of GoalKind. Designated initializers have to
// follow the order in which GoalKind declares its members, so a field added to an entry must go in
// its place in that order.
const GoalKind MainKinds[] = {
    // Cash.
    {.Type = "EarnCash",
     .Measure = Counter,
     .Hears = GoalNews::CashAdded,
     .IsOffered = IsCountryEarning,
     .Unit = ProfitOfCountry,
     .NeverRests = true,
     .ShareToTell = 0.05F},
    {.Type = "SpendCash",
     .Measure = Counter,
     .Hears = GoalNews::CashRemoved,
     .Choose = GoalPlaces::ChooseEarning,
     .Unit = ProfitOfPlace,
     .NeverRests = true,
     .Icon = CashIcon},
    {.Type = "DiscountManagers",
     .Measure = Counter,
     .Hears = GoalNews::CashSaved,
     .Choose = GoalPlaces::ChooseEarning,
     .Unit = ProfitOfPlace,
     .NeverRests = true,
     .Icon = CashIcon},
    {.Type = "IncreaseEarnings",
     .Measure =
         [](const GoalState& goal) { return GameStateQuery::Instance()->LocationProfitPerSecond(goal.Data); },
     .Choose = GoalPlaces::ChooseEarning,
     .Start = ProfitOfPlace,
     .Unit = ProfitOfPlace,
     .Icon = CashIcon},
    {.Type = "BottleneckSpending",
     .Measure = CashSpentOnBottleneck,
     .Choose = GoalPlaces::ChooseBottleneck,
     .Unit = ProfitOfPlace,
     .Icon = PlaceIcon},

    // The floor.
    {.Type = "TapPlants",
     .Measure = Counter,
     .Hears = GoalNews::BudTapped,
     .Choose = ChooseStrain,
     .Icon = StrainIcon,
     .FindWay = GoalWays::ToPlant},
    {.Type = "TappingGrowroom",
     .Measure =
         [](const GoalState& goal) {
           // CountTaps calls this only for a location that counts, so the room of a locked town is
           // not read unless the goal names that town.
           return CountTaps(goal, [](const auto& place) { return place.GrowRoom->TapBudsCreatedCount; });
         },
     .Choose = GoalPlaces::Choose},
    {.Type = "TappingBottler",
     .Measure =
         [](const GoalState& goal) {
           return CountTaps(goal, [](const auto& place) { return place.ProcessingRoom->TapBottlesCount; });
         },
     .Choose = GoalPlaces::Choose},
    {.Type = "TappingDispensary",
     .Measure =
         [](const GoalState& goal) {
           return CountTaps(goal, [](const auto& place) { return place.Dispensary->TapCustomerSaleCount; });
         },
     .Choose = GoalPlaces::Choose},
    {.Type = "UnlockRow",
     .Measure = CountTables<&SavedTotals::GlobalTablesPurchased, &SavedTotals::TotalTablesPurchased>,
     .IsOffered = IsLeftInTowns<HasTableToPlant>,
     .FindWay = GoalWays::ToNewTable},
    {.Type = "UpgradeRow",
     .Measure = Total<&SavedTotals::TotalTablesUpgraded>,
     .IsOffered = IsLeftInTowns<HasTableToRaise>},
    {.Type = "UpgradeRowMilestone",
     .Measure = CountTables<&SavedTotals::GlobalTableMilestonesPurchased,
                            &SavedTotals::TotalTableMilestonesPurchased>,
     .IsOffered = IsLeftInTowns<HasTableToRaise>,
     .FindWay = GoalWays::ToTableLevels},
    {.Type = "MilestoneTokins",
     .Measure =
         [](const GoalState& goal) {
           // Goes straight to AtPlace, without the limits of CountTaps, so a goal for everywhere
           // includes events and the tutorial here.
           return AtPlace(goal, [](const auto& place) { return place.TotalMilestoneTokinsCollected; });
         },
     .Choose = GoalPlaces::Choose},
    {.Type = "UnlockRoom", .Measure = Total<&SavedTotals::RoomExpansionCount>},
    {.Type = "SkipRoomExpansionTime",
     .Measure = Total<&SavedTotals::TotalGroomRoomExpandTimeSkipped>,
     .Format = Duration},
    {.Type = "RenovateLocation", .Measure = Total<&SavedTotals::TotalRenovationCount>},
    {.Type = "Replant", .Measure = Total<&SavedTotals::TotalReplantCount>, .FindWay = GoalWays::ToReplanting},
    {.Type = "BoostCountry",
     .Measure = CountBoosts,
     // A VIP has it all the time.
     .IsPossible = [] { return !VIPManager::IsVipUser(); },
     .FindWay = GoalWays::ToBoost},

    // Managers.
    {.Type = "ActivateManager",
     .Measure = Counter,
     .Hears = GoalNews::ManagerActivated,
     .IsOffered = HasManagerFor,
     .FindWay = GoalWays::ToManagers},
    {.Type = "ConcurrentManagers",
     .Measure = [](const GoalState&) { return 1.0 * ManagerBoostQuery::TotalManagersActiveCount(); },
     .CountsFromZero = true},
    {.Type = "UpgradeManager",
     .Measure = Counter,
     .Hears = GoalNews::ManagerUpgraded,
     .NeverRests = true,
     .HasRarityColor = true,
     .FindWay = GoalWays::ToManagerCards},
    {.Type = "UnlockManager", .Measure = CountManagers, .HasRarityColor = true},
    {.Type = "CollectManagerCard", .Measure = CountManagerCards, .HasRarityColor = true},

    // Strains.
    {.Type = "UpgradeStrain",
     .Measure = Counter,
     .Hears = GoalNews::StrainUpgraded,
     .IsOffered = HasStrainOfRarity,
     .NeverRests = true,
     .HasRarityColor = true,
     .FindWay = GoalWays::ToStrainCards},
    {.Type = "UnlockStrain", .Measure = CountStrains, .HasRarityColor = true},
    {.Type = "CollectStrainCard",
     .Measure = CountStrainCards,
     .IsOffered = CanWinStrain,
     .HasRarityColor = true},
    {.Type = "EarnSeeds", .Measure = CountSeeds, .FindWay = GoalWays::ToStrainCards},

    // Rewards and what is paid with.
    {.Type = "OpenCrate", .Measure = Total<&SavedTotals::TotalCratesOpened>, .FindWay = GoalWays::ToCrates},
    {.Type = "ClaimFreeCrate",
     .Measure = Total<&SavedTotals::TotalFreeChestsCollected>,
     .FindWay = GoalWays::ToFreeCrate},
    {.Type = "ClaimDailyLogin",
     .Measure = Total<&SavedTotals::TotalDailyLoginRewardsClaimed>,
     .IsOffered = HasGiftToday,
     .FindWay =
         [](const GoalState& goal) { return To<HasGiftToday>(goal, "PopupGoalsTabbed", "DailyRewards"); }},
    {.Type = "ClaimDailyDeal",
     .Measure = Total<&SavedTotals::TotalDailyDealsClaimed>,
     .FindWay = GoalWays::ToDeals},
    {.Type = "ClaimAdOffer",
     .Measure = Total<&SavedTotals::TotalAdOffersClaimed>,
     .FindWay = GoalWays::ToAdOffer},
    {.Type = "WatchAd",
     .Measure = Total<&SavedCommerce::TotalAdsViewed, &SavedCommerce::VipAdsSkipped>,
     .IsPossible = AdManager::MayWatch},
    {.Type = "SpendGems", .Measure = Total<&SavedTotals::TotalGemsSpent>},
    {.Type = "SpendTokins",
     .Measure = CountTokins<&SavedTotals::mTotalTokinsSpent, &EventState::TotalEventTokinsSpent>,
     .Icon = TokinIcon},
    {.Type = "EarnTokins",
     .Measure = CountTokins<&SavedTotals::TotalTokinsEarned, &EventState::TokinsEarned>,
     .Icon = TokinIcon},

    // Friends and contests.
    {.Type = "AddFriend",
     .Measure = [](const GoalState&) { return 1.0 * FriendStateManager::FriendCount(); },
     .IsOffered = CanMakeFriends,
     .FindWay = [](const GoalState& goal) { return To<CanMakeFriends>(goal, "PopupSocial"); }},
    {.Type = "InviteFriend",
     .Measure = Total<&SavedAccount::TotalInviteShareCount>,
     .IsOffered = CanMakeFriends,
     .FindWay = [](const GoalState& goal) { return To<CanMakeFriends>(goal, "PopupRewardedCrates"); }},
    {.Type = "Discord",
     .Measure =
         [](const GoalState&) {
           const auto& invitations = Player().Guidance->DiscordStateHolder;
           // Without a Discord state the count is 0. The factor makes the result a double, as in
           // the other measures.
           return invitations ? 1.0 * invitations->ShowCount : 0;
         },
     .IsOffered = HasCommunity,
     .FindWay = [](const GoalState& goal) { return To<HasCommunity>(goal, "DiscordPopup"); }},
    {.Type = "EarnTournamentPoints",
     .Measure = Total<&SavedTotals::TotalTournamentPointsEarned>,
     .IsOffered = [](const Setting&) { return TournamentEventManager::IsPlayerInActiveTournament(); },
     .Icon = TrophyIcon,
     .FindWay = GoalWays::ToTournament},
};

}  // namespace

// A view of the static array, not a copy. It stays valid while the program runs, and its length
// follows the table, so a new entry needs no change here.
std::span<const GoalKind> MainGoalKinds() { return MainKinds; }

}  // namespace Tovra
