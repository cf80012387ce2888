/*
 * Sells the package of a location, with its cards listed one by one. Open finds the package by key
 * or takes the current one, and ShowForDeal checks that it is on offer, gathers the rewards, fills
 * the sheet and shows the popup. Unlike the other deal popups it gives the sheet no SecondsLeft,
 * so nothing here has to keep a countdown fresh.
 */
#include "game/UI/Popup/Deals/PopupLocationPackageDeal.h"

#include "engine/Scene/Registration.h"
#include "game/Managers/Rewards/PurchaseRewards.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Store/FeaturedDealManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/UI/Messages/Say.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupLocationPackageDeal> RegisteredPopupLocationPackageDeal;

// Adds one reward for each entry of the loot box, in the order of the box. The colon in front of
// the table id makes it the form in which the card kind is asked for an icon and a name. An entry
// with a QuantityMax of 5 is listed with the amount "5".
void AddCards(std::vector<DealRewardInfo>& rewards, const std::string& boxId) {
  const RewardKind& kind = RewardKind::Of(ERewardType::StrainCard);
  const auto box = GameSettingsManager::FindMainGameLootBox(boxId);
  for (const auto& line : box->BoxEntries) {
    const std::string table = ":" + line->TableId;
    rewards.push_back({kind.Icon(table, FirstLocationId),
                       kind.Name(table, line->QuantityMax, FirstLocationId),
                       std::to_string(line->QuantityMax)});
  }
}

}  // namespace

void PopupLocationPackageDeal::Open(const ScreenRequest& request) {
  ShowForDeal(request.Key.empty() ? FeaturedDealManager::LocationPackage()
                                  : ProductLookups::FindStorePackage2(request.Key),
              request.Source);
}

void PopupLocationPackageDeal::ShowForDeal(const Engine::Ptr<StoreLocationPackageSetting>& deal,
                                           std::string_view source) {
  if (!deal || !FeaturedDealManager::IsOnOffer(*deal))
    return Say("deal-over", "This deal is over. The next one is on its way!");
  // The order here is the order in the list: first the cards, then the chest if there is one, then
  // whatever else the purchase brings.
  std::vector<DealRewardInfo> rewards;
  AddCards(rewards, deal->StoreChestKey2);
  if (const auto chest = deal->StoreChest())
    rewards.push_back({chest->IconSprite(), chest->ChestName(), "1"});
  for (auto& reward : DealRewardList::InfosOf(PurchaseRewards::BesidesCrate(*deal)))
    rewards.push_back(std::move(reward));
  // The package is asked again through IsOnOffer, as it can end while the popup is open. The
  // source is copied into a string because a string_view does not keep its text alive.
  _sheet->Show(*this, {.Product = deal,
                       .Title = deal->ChestName(),
                       .Text = deal->OfferText,
                       .Picture = deal->ChestIcon(),
                       .Rewards = std::move(rewards),
                       .IsOnOffer = [deal] { return FeaturedDealManager::IsOnOffer(*deal); },
                       .Source = std::string(source),
                       .UiId = "location_deal_popup"});
  // Once is enough without a countdown, but it has to follow the sheet's Show, which tells it what
  // it is about.
  _sheet->ShowTimeLeft();
  Show();
}

void PopupLocationPackageDeal::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Sheet", _sheet);
}

}  // namespace Tovra
