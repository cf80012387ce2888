/*
 * Offers the player a trade of cards or Tokins and carries it out. Open takes the trade from
 * CardTrade::Offered, OnBeforeShow describes both sides and sets up the video widget, and its
 * reward leads to TradeAccepted, which hides the popup and makes the trade. _trade holds the offer
 * only until it is accepted or the popup hides. Hiding also clears the offer at the
 * TradeOfferManager.
 */
#include "game/UI/Popup/Trades/PopupTradeOffer.h"

#include <utility>

#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Ads/AdRewardManager.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/Cards/TradeOfferManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/CurrencySkin.h"
#include "game/Skins/RarityColors.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Records/ManagerInfoComponent.h"
#include "game/UI/Components/Records/StrainInfoComponent.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Widgets/VideoReward.h"
#include "game/Util/ColorHelper.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<TradeSideWidget, PopupTradeOffer> RegisteredTradeOffer;

// The cast is unchecked, so the side's Goods must be Strain and its Card set.
const StrainSetting& StrainOf(const CardTrade::Side& side) {
  return *static_cast<const StrainState&>(*side.Card).strainSetting();
}

// Likewise only for a side whose Goods are Manager.
const ManagerSetting& ManagerOf(const CardTrade::Side& side) {
  return *static_cast<const ManagerState&>(*side.Card).managerSetting();
}

// "12 Blue Dream cards" in the colour of their rarity, or "60 Tokins".
std::string Words(const CardTrade::Side& side) {
  const std::string count = std::to_string(side.Count);
  // Returns before Card is read, so a side of Tokins may go without one.
  if (side.Goods == TradeGoods::Tokin) {
    return "<color=#cf8220>" + count + " " + CurrencySkin::TokinNameDeterminePlurality(side.Count) +
           "</color>";
  }
  const std::string& name = side.Goods == TradeGoods::Strain ? StrainOf(side).Name : ManagerOf(side).Name;
  const Engine::Color colour = RarityColors::Lookup(side.Card->Rarity().value_or(RarityLevels::Common));
  const std::string inColour = "<color=" + ColorHelper::ColorToHex(colour) + ">";
  // The count and the name are coloured apart, so that a translation may put them in its own
  // order.
  return Strings::Format(
      Language::LookupPlural("trade-card", "trade-cards", side.Count, "{0} {1} card", "{0} {1} cards"),
      {inColour + count + "</color>", inColour + name + "</color>"});
}

void SayShort(TradeGoods goods) {
  if (goods == TradeGoods::Strain)
    return Say("not-enough-strain", "You do not have enough strain cards for this trade!");
  if (goods == TradeGoods::Manager)
    return Say("not-enough-manager", "You do not have enough manager cards for this trade!");
  Say("not-enough-tokins", "You do not have enough {0} for this trade!", {CurrencySkin::TokinNamePlural()});
}

}  // namespace

void TradeSideWidget::Show(const CardTrade::Side& side) {
  // The toggle is told the enumerator's name, so renaming a TradeGoods value changes what is asked
  // of the layout.
  _toggle->Show(Engine::EnumName(side.Goods));
  _countLabel->SetText("x" + std::to_string(side.Count));
  // What the player owns, not what the trade moves.
  _tokinsLabel->SetText(std::to_string(BaseComponent::gameState()->Tokins()));
  if (side.Goods == TradeGoods::Strain) {
    _strain->strainSetting = static_cast<const StrainState&>(*side.Card).strainSetting();
    _strain->Refresh();
  }
  if (side.Goods == TradeGoods::Manager) {
    _manager->managerSetting = static_cast<const ManagerState&>(*side.Card).managerSetting();
    _manager->Refresh();
  }
}

void TradeSideWidget::Fields(Engine::FieldList& f) {
  f("Toggle", _toggle);
  f("Strain", _strain);
  f("Manager", _manager);
  f("CountLabel", _countLabel);
  f("TokinsLabel", _tokinsLabel);
}

void PopupTradeOffer::Open(const ScreenRequest&) {
  _trade = CardTrade::Offered();
  if (!_trade) return TradeOfferManager::Instance()->ClearTrades();
  Show();
  // Or whoever ends the game now would be dealt another.
  SaveRequests::SaveLocally();
}

void PopupTradeOffer::TradeAccepted() {
  // Taken out before hiding, since OnHide empties _trade. A second call finds nothing and returns,
  // so one offer is made at most once.
  const std::optional<CardTrade> trade = std::exchange(_trade, std::nullopt);
  if (!trade) return;
  // First, since the reveal of the cards opens over it.
  Hide();
  // Make may still fail when the popup is already gone; then the message names the goods that were
  // to be given.
  if (!trade->Make()) SayShort(trade->Given.Goods);
}

// Needs _trade, so Open checks it before it calls Show.
void PopupTradeOffer::OnBeforeShow() {
  _tradeDescription->SetText(Strings::Format(Language::Lookup("popup-trade", "Trade {0} for {1}?"),
                                             {Words(_trade->Given), Words(_trade->Received)}));
  _input->Show(_trade->Given);
  _output->Show(_trade->Received);
  _adViewToggle->Show(_trade->RequiresAd ? "AdView" : "Free");
  // Captures its own copy, as _trade may be emptied before the ad is asked for.
  const auto show = [trade = *_trade](const Engine::Mortal& owner, AdManager::Callback callback) {
    AdRewardManager::ShowTradeAd(trade, owner, std::move(callback));
  };
  _video->Begin(Showing(), {.Show = show, .Reward = [this](bool) { TradeAccepted(); }});
}

void PopupTradeOffer::OnHide() {
  // After an accepted trade _trade is empty already, and just the manager's offer remains to be
  // cleared.
  _trade.reset();
  TradeOfferManager::Instance()->ClearTrades();
}

void PopupTradeOffer::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("TradeDescription", _tradeDescription);
  f("Input", _input);
  f("Output", _output);
  f("AdViewToggle", _adViewToggle);
  f("Video", _video);
  f("TradeAccepted", &PopupTradeOffer::TradeAccepted);
}

}  // namespace Tovra
