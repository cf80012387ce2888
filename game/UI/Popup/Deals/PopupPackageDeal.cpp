/*
 * Sells a package, by key or the featured one. Both entrances meet in ShowForDeal, which refuses a
 * deal that is missing or over, lists the rewards and hands the sheet the functions to ask about
 * the deal later. OnBeforeShow then keeps the countdown fresh from the sheet, so the sheet has to
 * be filled before Show.
 */
#include "game/UI/Popup/Deals/PopupPackageDeal.h"

#include "engine/Scene/Registration.h"
#include "game/Managers/Rewards/PurchaseRewards.h"
#include "game/Managers/Store/FeaturedDealManager.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/UI/Messages/Say.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupPackageDeal> RegisteredPopupPackageDeal;

}  // namespace

void PopupPackageDeal::ShowForDeal(const Engine::Ptr<StorePackageSetting>& deal, std::string_view source) {
  if (!deal || !FeaturedDealManager::IsOnOffer(*deal))
    return Say("deal-over", "This deal is over. The next one is on its way!");
  std::vector<DealRewardInfo> rewards = DealRewardList::InfosOf(PurchaseRewards::BesidesCrate(*deal));
  // A package that specifies its rewards gets no chest line. For the others the chest, if there is
  // one, goes in front of the rest.
  const auto chest = deal->UsesSpecifiedRewards ? nullptr : deal->StoreChest();
  if (chest) rewards.insert(rewards.begin(), {chest->IconSprite(), chest->ChestName(), "1"});
  // Once it is over, that is the time of the next one.
  const auto secondsLeft = [deal] {
    // The manager's time belongs to the featured package, so a package opened by key that is not
    // featured gets 0. The comparison is made anew at each call, since the featured package can
    // change while the popup is open.
    return deal == FeaturedDealManager::FeaturedStorePackage() ? FeaturedDealManager::SecondsLeft() : 0;
  };
  _sheet->Show(*this, {.Product = deal,
                       .Title = deal->Title,
                       .Text = deal->OfferText,
                       .Picture = AssetManager::FindSprite(deal->StoreCardIcon),
                       .Rewards = std::move(rewards),
                       .IsOnOffer = [deal] { return FeaturedDealManager::IsOnOffer(*deal); },
                       .SecondsLeft = secondsLeft,
                       .Source = std::string(source),
                       .UiId = "package_deal_popup"});
  Show();
}

void PopupPackageDeal::Open(const ScreenRequest& request) {
  ShowForDeal(request.Key.empty() ? FeaturedDealManager::FeaturedStorePackage()
                                  : ProductLookups::FindStorePackage1(request.Key),
              request.Source);
}

void PopupPackageDeal::OnBeforeShow() {
  // Watches the seconds that the sheet reports, so the label follows the deal that ShowForDeal put
  // there.
  KeepFresh([this] { _sheet->ShowTimeLeft(); }, {[this] { return _sheet->SecondsLeft(); }});
}

void PopupPackageDeal::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Sheet", _sheet);
}

}  // namespace Tovra
