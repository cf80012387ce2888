/*
 * Ties the names that the store and reward lists bear in the configuration document to the members
 * of GameSettings that hold them; what is then done with a field is up to the FieldList passed in.
 */
#include "engine/Records/FieldList.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/Rewards/CrateScheduleSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/MegaRewardTriggerSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/Setting/Store/GoldenChickenSetting.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/Setting/Store/SaleSetting.h"
#include "game/Setting/Store/StoreBudOfferSetting.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/Setting/Store/StoreDailyDealSlotSetting.h"
#include "game/Setting/Store/StoreGemOfferSetting.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/Setting/Store/VIPSetting.h"
#include "game/Setting/Store/WebShopItemSetting.h"

namespace Tovra {

void GameSettings::StoreFields(Engine::FieldList& f) {
  using enum Engine::FieldOption;
  f("lootTables", LootTables);
  // Of the lists here, only this one and the gem offers are marked Required; the others are passed
  // without an option.
  f("lootBoxes", LootBoxes, Required);
  f("freeChestSchedule", FreeChestSchedule);
  f("storeChests", StoreChests);
  f("storeGemOffers", StoreGemOffers, Required);
  f("storeBudOffers", StoreBudOffers);
  // The two package lists hold different types of record, StorePackageSetting here and
  // StoreLocationPackageSetting in the next, so their rows cannot be swapped.
  f("storePackages1", StorePackages1);
  f("storePackages2", StorePackages2);
  f("dailyDeals", DailyDeals);
  f("dailyDealSlots", DailyDealSlots);
  f("sales", Sales);
  f("vip", VIP);
  f("adOffers", AdOffers);
  f("permanentOffers", PermanentOffers);
  // From here on the text and the member differ in name. The text is what the document uses, so a
  // member can be renamed freely, but a changed text no longer matches existing documents.
  f("goldenChickens", GoldenChickenSettings);
  f("megaRewards", MegaRewardTriggerSettings);
  f("webShopItems", WebShopItemSettings);
}

}  // namespace Tovra
