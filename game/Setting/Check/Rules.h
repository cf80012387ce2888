#pragma once

#include "game/Setting/Check/BalanceFiles.h"
#include "game/Setting/Check/Document.h"

// The rules of a configuration by topic, each in a file of its own.
namespace Tovra::Check {

struct RewardNames;

inline constexpr std::string_view UnknownKeyReason = "the game does not know this key";

void CheckTunables(const Document& document);
void CheckCountries(const Document& document);
void CheckLocations(const Document& document);
void CheckCurves(const Document& document);
void CheckCards(const Document& document);
void CheckSkills(const Document& document);
void CheckLoot(const Document& document);
void CheckFeatures(const Document& document);
void CheckGoals(const Document& document);
void CheckStore(const Document& document);
void CheckCompetitions(const Document& document);
void CheckEvents(const Document& document, const BalanceFiles& balanceFiles);

using CurveTable = Engine::OrderedMap<std::string, std::vector<CurveSetting>>;
using MilestoneList = std::vector<Engine::Ptr<MilestoneSetting>>;

// What a balance file has in common with the document.
void CheckSegments(const Place& place, const CurveTable& curves);
// Those whose names end with the id of the location or the balance file.
void CheckRooms(const Place& place, const CurveTable& curves, const std::string& ownerId,
                const MilestoneList& processing, const MilestoneList& dispensary);
void CheckTables(const Rows<PlotGroupSetting>& groups, const Rows<PlotSetting>& plots);
void CheckAmountTables(const Rows<LootTableEntrySetting>& entries);
Ids ItemsOf(const Rows<ItemSetting>& items, const Ids& cards);
void CheckLootEntries(const Rows<LootTableEntrySetting>& entries, const Ids& strainItems,
                      const Ids& managerItems, const Ids& boosts);
void CheckLootLines(const Rows<LootBoxEntrySetting>& lines, const Ids& lootTables);
void CheckTokinOffers(const Rows<StoreBudOfferSetting>& offers);
void CheckDailyDeals(const RewardNames& names, const Rows<StoreDailyDealSetting>& deals,
                     const Rows<StoreDailyDealSlotSetting>& slots);
void CheckAdOffers(const RewardNames& names, const Rows<AdOfferSetting>& offers,
                   const std::vector<Engine::Ptr<ConsumableBoostSetting>>& boosts);

}  // namespace Tovra::Check
