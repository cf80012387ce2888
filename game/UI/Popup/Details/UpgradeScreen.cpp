/*
 * Sells levels and shows what the next purchase offers, while subclasses supply the prices, the
 * milestones and the purchase itself. Refresh works out the offer and keeps it in _levels, _cost,
 * _priceOfMore and _prospect, from which the drawing methods then read. A change of rates runs the
 * whole Refresh, but a change of cash goes through FollowCash, which works the offer out again
 * only if the cash now buys a different one. Taps arrive at UpgradeButtonClicked and holds at
 * ButtonInteract, and both end in DoUpgrade. The choice between one level and Max lives in the
 * account's options, and the slider only mirrors it.
 */
#include "game/UI/Popup/Details/UpgradeScreen.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/Slider.h"
#include "engine/Scene/Registration.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Money.h"
#include "game/Economy/Prospect.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Setting/Booster.h"
#include "game/Setting/Language.h"
#include "game/Setting/MilestoneSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Components/Pictures/ButtonColor.h"
#include "game/UI/Components/Pictures/LocationSprites.h"
#include "game/UI/Components/Text/PriceColor.h"
#include "game/UI/Messages/OverlayMessageManager.h"
#include "game/UI/Messages/ToastManager.h"
#include "game/UI/Popup/Details/BusinessLine.h"
#include "game/UI/Widgets/ButtonPressAndHold.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using namespace Engine;
using Language::Lookup;

// The slider is compared with MaxPosition exactly, so whatever else it reports counts as one
// level.
constexpr float OneLevelPosition = 1;
constexpr float MaxPosition = 2;

// Roles other than the stock room and the grow room fall through to the last pair, so a new role
// gets the customer or the currency picture until it has a branch of its own.
const Sprite* ToastIcon(BoosterTypes boost, ManagerRoles room) {
  if (room == ManagerRoles::StockRoom)
    return AssetManager::FindSprite(boost == BoosterTypes::Duration ? "Boost-Processing-Duration"
                                                                    : "Green-Jar");
  if (room == ManagerRoles::GrowRoom)
    return AssetManager::FindSprite(boost == BoosterTypes::AddWorker ? "Boost-Add-Worker" : "Product32-Bud");
  const bool bringsCustomers = boost == BoosterTypes::CustomerRate || boost == BoosterTypes::CustomerSpeed;
  return bringsCustomers ? AssetManager::FindSprite("Boost-Customer") : CurrencySprite::OfCountry({});
}

}  // namespace

// The order matters: ShowOffer reads _levels and _cost, and ShowAffordable reads _prospect, so
// each is stored before its reader runs.
void UpgradeScreen::Refresh() {
  const int levels = NumberOfUpgradeLevels();
  const Standing now = standing();
  // An offer can grow only while it stops short of the next milestone. At level 20 with the next
  // one at 25, 3 levels may become 4, but 5 already reach it, and NotForSale takes the place of a
  // price.
  const bool mayGrow = BuysMax() && now.Next && now.Level + levels < now.Next->Level;
  _levels = levels;
  _cost = PriceOf(levels);
  _priceOfMore = mayGrow ? PriceOf(levels + 1) : Money::NotForSale;
  ShowOffer();
  ShowStats(levels);
  _prospect = ProspectOf(levels);
  _businessLine->Show(_prospect, now.Next != nullptr);
  ShowAffordable();
}

// A refused purchase ends here without sound or punch. The level is read after Buy, so the rising
// sound follows the level just reached.
void UpgradeScreen::DoUpgrade(int levels) {
  if (!Buy(levels)) return;
  const int level = standing().Level;
  if (levels > 1) {
    SoundManager::Play("Upgrade-Max");
  } else {
    SoundManager::PlayRising("UpgradeItem", ProgressAt(level), level);
  }
  // Purchases can follow each other faster than the punch ends. The old tween is killed so that
  // two never drive the same scale, and starting from 1 keeps interrupted punches from adding up.
  // Two passes of 0.05 seconds bring the button back to its size.
  _punch.Kill();
  _punch =
      TweenScale(*_upgradeButton, 1.1f, 0.05f).From(1).WithEase(Ease::OutSine).Loop(2, Looping::BackAndForth);
}

void UpgradeScreen::OnUpgradeOptionValueChanged() { SetOption(_slider->Value() == MaxPosition); }

void UpgradeScreen::TapToggleSlider() { SetOption(!BuysMax()); }

void UpgradeScreen::UpgradeButtonClicked() {
  // Lifting the finger after a hold also arrives as a click. Once the hold has bought something,
  // that click counts only if the screen allows it and the press may still go on.
  if (_press.HasBought() && (_ignoresClickAfterHold || !GoesOn())) return;
  if (!standing().Next)
    return OverlayMessageManager::Instance()->Show(
        Lookup("max-level-reached-exclamation", "Max Level Reached!"));
  if (!CanPay(TotalUpgradeCost()))
    return OverlayMessageManager::Instance()->Show(Lookup("need-more-cash", "Need more cash!"));
  // The offer is copied before the question, so a yes buys the number of levels that was asked
  // about, even if the screen has since worked out another.
  const LevelPress::Offer offer = OfferNow();
  if (!_press.MustAsk(offer)) return DoUpgrade(offer.Levels);
  // The answer may come after the screen has closed or gone, hence the Ref and the test of
  // visibility before anything is bought.
  LevelPress::Ask(offer, [self = Ref<UpgradeScreen>(this), offer] {
    if (!self || !self->IsVisible()) return;
    self->_press.Believe(offer);
    self->DoUpgrade(offer.Levels);
  });
}

void UpgradeScreen::ButtonInteract() {
  // Holding buys single levels only. Unlike a click, it stays silent at the top or without the
  // cash, since it would otherwise repeat the message for as long as the button is held.
  if (BuysMax() || !standing().Next || !CanPay(TotalUpgradeCost())) return;
  if (GoesOn()) DoUpgrade(1);
}

void UpgradeScreen::OnShow() {
  // Each showing starts with a new press, so nothing agreed to in an earlier one carries over.
  _press = {};
  ShowOption();
  // Levels, managers and skills change the price as they change the rates.
  KeepFresh([this] { Refresh(); }, {Follow::Rates});
  KeepFresh([this] { FollowCash(); }, {GameEvents::OnCashChanged});
}

void UpgradeScreen::StepWhileVisible() {
  // The press is left alone during a hold, so that what it has bought and been told lasts until
  // the button is released.
  if (!_upgradeButton->IsHolding()) _press.Begin();
}

void UpgradeScreen::Fields(FieldList& f) {
  Popup::Fields(f);
  f("UISlider", _slider);
  f("NextMilestoneDescription", _nextMilestoneDescription);
  f("LevelCountLabel", _levelCountLabel);
  f("Currency", _currency);
  f("CostLabel", _costLabel);
  f("ProgressLabel", _progressLabel);
  f("MilestoneProgressFill", _milestoneProgressFill);
  f("MilestoneProgressNextFill", _milestoneProgressNextFill);
  f("UpgradeButton", _upgradeButton);
  f("UpgradeColor", _upgradeColor);
  f("BusinessLine", _businessLine);
  f("IgnoresClickAfterHold", _ignoresClickAfterHold);
  f("OnUpgradeOptionValueChanged", &UpgradeScreen::OnUpgradeOptionValueChanged);
  f("TapToggleSlider", &UpgradeScreen::TapToggleSlider);
  f("UpgradeButtonClicked", &UpgradeScreen::UpgradeButtonClicked);
  f("ButtonInteract", &UpgradeScreen::ButtonInteract);
}

// The option belongs to the account and not to one screen, so a change here holds for every
// upgrade screen.
bool UpgradeScreen::BuysMax() {
  return gameState()->Account->Options->LevelUpgradeOption == LevelUpgradeOptions::Max;
}

bool UpgradeScreen::CanPay(double price) { return gameState()->CurrentCountryState()->HasCash(price); }

void UpgradeScreen::ShowMilestoneToasts(const MilestoneSetting& milestone) const {
  for (const auto& boost : milestone.AllBoosts())
    ToastManager::Instance()->CreateToast(ToastIcon(boost->BoosterType, Role()), boost->ToReadable(Role()));
}

void UpgradeScreen::ShowOffer() {
  const Standing now = standing();
  // At the top there is no next milestone, so the goal is the level of the one in force.
  const std::string goal = std::to_string(now.Next ? now.Next->Level : now.MilestoneLevel);
  _progressLabel->SetText(std::to_string(now.Level) + " / " + goal);
  _milestoneProgressFill->SetFillAmount(now.Next ? ProgressAt(now.Level) : 1);
  // The second fill runs ahead of the first by the levels on offer, which shows how far the
  // purchase would lead.
  _milestoneProgressNextFill->SetFillAmount(now.Next ? ProgressAt(now.Level + _levels) : 1);
  _levelCountLabel->SetText(Strings::Format(Lookup("upgrade-levels", "Upgrade <color=#fff3b0>x{0}</color>"),
                                            {std::to_string(_levels)}));
  _costLabel->SetText(now.Next ? NumberFormat::LetterSuffix(_cost, 1) : Lookup("maxed", "Maxed!"));
  _levelCountLabel->Object().SetActive(now.Next);
  _currency->Object().SetActive(now.Next);
  // Everything below reads the next milestone, so the top level has to leave here.
  if (!now.Next) return _nextMilestoneDescription->SetText(Lookup("max-level-reached", "MAX LEVEL REACHED"));

  const auto& boosts = now.Next->AllBoosts();
  // Only the first boost is named. A milestone at level 25 without boosts reads "Milestone at
  // level 25".
  const std::string gift =
      boosts.empty() ? Lookup("milestone", "Milestone") : boosts.front()->ToReadable(Role());
  _nextMilestoneDescription->SetText(
      Strings::Format(Lookup("next-milestone", "{0} at level {1}"), {gift, goal}));
}

void UpgradeScreen::FollowCash() {
  // Say 5 levels cost 500 and 6 cost 620. Cash of 700 allows a bigger offer and 450 forces a
  // smaller one, but 550 changes only the colours. A single level stays on offer even when it
  // can't be paid, hence the test for more than one.
  const bool isAnother = CanPay(_priceOfMore) || (_levels > 1 && !CanPay(_cost));
  isAnother ? Refresh() : ShowAffordable();
}

void UpgradeScreen::ShowAffordable() {
  const bool isMaxed = !standing().Next;
  const bool canPay = CanPay(_cost);
  using enum ButtonColor::Look;
  // Grey comes first, so the prospect shows only in an offer that can be bought. At the top the
  // cost label holds a word and not a price, so it keeps the colour of a payable one.
  _upgradeColor->SetLook(!canPay || isMaxed ? Grey : _prospect.Helps() ? Inviting : Dull);
  _costLabel->SetColor(PriceColor(canPay || isMaxed));
  RefreshCanAfford();
}

LevelPress::Offer UpgradeScreen::OfferNow() const {
  // The prospect is the one from the last Refresh, while the price and the number of levels are
  // worked out now. A milestone level of 0 means there is none ahead.
  const auto* next = standing().Next;
  return {_prospect, TotalUpgradeCost(), next ? next->Level : 0, NumberOfUpgradeLevels()};
}

bool UpgradeScreen::GoesOn() {
  return _press.GoesOn(OfferNow(), [this] { _businessLine->Stress(); });
}

void UpgradeScreen::ShowOption() { _slider->SetValue(BuysMax() ? MaxPosition : OneLevelPosition); }

void UpgradeScreen::SetOption(bool buysMax) {
  // Moving the slider by code reports back here.
  if (buysMax == BuysMax()) return;
  // Stored before the slider moves, so that the slider's report finds the same choice and stops at
  // the check above.
  gameState()->Account->Options->LevelUpgradeOption =
      buysMax ? LevelUpgradeOptions::Max : LevelUpgradeOptions::x1;
  ShowOption();
  SoundManager::Play("Toggle-Max-Upgrade");
  GameEvents::Trigger_GrowRoomUpgradeOptionChanged();
  Invalidate();
}

}  // namespace Tovra
