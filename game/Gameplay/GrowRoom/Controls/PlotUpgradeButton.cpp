/*
 * Prices and buys a table's next levels, draws the progress towards the milestone and plays the
 * effects of a purchase. Two ways lead to DoUpgrade: ButtonInteract buys single levels while a
 * finger stays down, and BotInteract buys on a tap, after a question where one is due. Both rely
 * on OnPointerDown having begun the press, and both take their terms from OfferNow. A purchase
 * invalidates the button, and Refresh then derives its colours, fills and texts from the table
 * again.
 */
#include "game/Gameplay/GrowRoom/Controls/PlotUpgradeButton.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Core/Clock.h"
#include "engine/Input/Pointer.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Economy/Purchases/LevelPurchase.h"
#include "game/Gameplay/GrowRoom/Controls/MilestoneRewards.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/GrowRoom/MilestoneDooberTokin.h"
#include "game/Gameplay/GrowRoom/PlantComponent.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Gameplay/Rooms/RoomGuide.h"
#include "game/Input/TouchController.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Setting/Booster.h"
#include "game/Setting/Language.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Components/Pictures/ButtonColor.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Messages/ToastManager.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PlotUpgradeButton> RegisteredPlotUpgradeButton;

constexpr float BounceSeconds = 0.1f;
constexpr float BounceHeight = 0.08f;

bool BuysMax() {
  return BaseComponent::gameState()->Account->Options->GrowRoomUpgradeOption() == LevelUpgradeOptions::Max;
}

}  // namespace

int PlotUpgradeButton::NumberOfUpgradeLevels() const {
  const PlotState& table = *Plot().plotState();
  // At the top level both modes yield 0. Refresh takes that as nothing to sell, and its tests for
  // levels > 0 keep the button grey and the highlight off.
  if (table.MaxLevelReached()) return 0;
  return BuysMax() ? LevelPurchase::LevelsOfMax(table) : 1;
}

// Derives the prospect anew only when the number of levels or the rates differ from the key. The
// reference is to the member, so a later call may change what it shows; OfferNow copies it into
// the offer.
const Prospect& PlotUpgradeButton::ProspectOfUpgrade() {
  const std::pair key(NumberOfUpgradeLevels(), Follow::Rates());
  if (std::exchange(_prospectKey, key) != key)
    _prospect = Prospect::OfTableLevels(*Plot().plotState(), key.first);
  return _prospect;
}

void PlotUpgradeButton::Refresh() {
  const PlotState& table = *Plot().plotState();
  const int levels = NumberOfUpgradeLevels();
  const double cost = table.GetUpgradePriceForNextLevels(levels);
  // This has to come before the highlight is set below, which asks for the sprite that ShowTexts
  // gives the marker. The count is 0 when levels are bought singly, and that hides its root.
  ShowTexts({table.Level, BuysMax() ? levels : 0, cost});
  _progressFill->SetFillAmount(table.GetNextLevelUpgradeProgress());
  _progressNextFill->SetFillAmount(table.GetNextLevelUpgradeProgress(table.Level + levels));

  const auto country = countryState();
  const bool reachesMilestone = levels > 0 && country->HasCash(table.GetNextMilestoneUpgradePrice());
  using enum ButtonColor::Look;
  const bool canPay = levels > 0 && country->HasCash(cost);
  // The prospect is worked out only for a price that can be paid. Cash for a purchase that does
  // not help leaves the button dull, but it still buys.
  _buttonColor->SetLook(!canPay ? Grey : ProspectOfUpgrade().Helps() ? Inviting : Dull);
  // Some events' milestones pay nothing.
  _milestoneUpgradeHighlight->SetActive(reachesMilestone && _milestoneMarker->ShownSprite());
  _milestoneMarker->SetGreyscale(!reachesMilestone);
  _milestoneMarker->SetAlpha(reachesMilestone ? 1 : 0.7f);
}

// The table is tested again here because an answered question can lead here well after the offer
// was made. A purchase that fails ends without sound, bounce or shaking.
void PlotUpgradeButton::DoUpgrade(int levels) {
  const Engine::Ptr<PlotState> table = Plot().plotState();
  if (!table->IsAssigned() || table->MaxLevelReached()) return;
  const PlotUpgradeResult result = GrowLocationManager::Instance()->UpgradePlot(
      table, levels, BuysMax() ? ETableLevelupSource::MaxUpgrade : ETableLevelupSource::SingleUpgrade);
  if (!result.IsSuccess()) return;
  for (const PlotMilestoneDrop& drop : result.Milestones) CelebrateMilestone(drop);
  SoundManager::PlayRising("UpgradeItem", table->GetNextLevelUpgradeProgress(), table->Level);
  Invalidate();
  Bounce();
  ShakePlants();
}

// Serves the held press, one level a call. It stands back in Max mode, where only BotInteract
// buys, and when the finger is no longer over the button.
void PlotUpgradeButton::ButtonInteract() {
  if (BuysMax() || !IsPressMeant() || !_finger || !_finger->IsOverPressed) return;
  const auto tellWhy = [this] { Say(RoomGuide::WhyNoProfit(ProspectOfUpgrade().Slowest)); };
  if (_press.GoesOn(OfferNow(), tellWhy)) DoUpgrade(1);
}

void PlotUpgradeButton::BotInteract() {
  // This must be read before Begin starts the press afresh. If the hold has already bought,
  // letting go is no tap and must not buy one level more.
  const bool isTap = !_press.HasBought();
  _press.Begin();
  if (!isTap || !IsPressMeant()) return;
  const LevelPress::Offer offer = OfferNow();
  if (!_press.MustAsk(offer)) return DoUpgrade(offer.Levels);
  // The answer may come when the button is gone, hence the reference that is tested first. The
  // offer is copied, so an agreement to 10 levels buys 10 even if Max would by then reach 12.
  LevelPress::Ask(offer, [self = Engine::Ref<PlotUpgradeButton>(this), offer] {
    if (!self) return;
    self->_press.Believe(offer);
    self->DoUpgrade(offer.Levels);
  });
}

void PlotUpgradeButton::Started() {
  // Levels, managers and skills change the price as they change the rates.
  RefreshOn({GameEvents::OnGrowRoomUpgradeOptionChanged, Follow::Rates});
  // The refresh above redraws the button when the option changes; this second subscription adds
  // the bounce, and only for a button in view.
  GameEvents::OnGrowRoomUpgradeOptionChanged.Subscribe(*this, [this] {
    if (IsInView()) Bounce();
  });
  PlotButton::Started();
}

void PlotUpgradeButton::Step() {
  PlotButton::Step();
  if (_bounceLeft > 0) StepBounce();
}

void PlotUpgradeButton::OnPointerDown(Engine::Pointer& pointer) {
  _finger = pointer;
  _press.Begin();
}

void PlotUpgradeButton::Fields(Engine::FieldList& f) {
  f("ButtonColor", _buttonColor);
  f("LevelLabel", _levelLabel);
  f("CostLabel", _costLabel);
  f("UpgradeCountRoot", _upgradeCountRoot);
  f("UpgradeCountLabel", _upgradeCountLabel);
  f("ProgressFill", _progressFill);
  f("ProgressNextFill", _progressNextFill);
  f("MilestoneMarker", _milestoneMarker);
  f("MilestoneUpgradeHighlight", _milestoneUpgradeHighlight);
  f("TokinSpawn", TokinSpawn);
  f("DooberTokin", _dooberTokin);
  f("MinTimeBetweenUpgradeParticles", _minTimeBetweenUpgradeParticles);
  f("ButtonInteract", &PlotUpgradeButton::ButtonInteract);
  f("BotInteract", &PlotUpgradeButton::BotInteract);
}

bool PlotUpgradeButton::IsPressMeant() const {
  if (!IsClickMeant()) return false;
  // Without a finger or a touch controller there is no movement to measure, so the press counts as
  // meant.
  if (!_finger || !TouchController::Instance()) return true;
  // A flick may be over before the touch controller has seen it.
  const Engine::Vector2 way = _finger->WorldPosition() - Engine::View::PixelToWorld(_finger->PressPosition);
  // The way is measured in world units and compared with the same limit that the touch controller
  // holds for scrolling, so one gesture does not both scroll and buy.
  return way.Length() <= TouchController::Instance()->ScrollMoveDelta;
}

LevelPress::Offer PlotUpgradeButton::OfferNow() {
  const PlotState& table = *Plot().plotState();
  const auto& next = table.NextLevelMilestone();
  const int levels = NumberOfUpgradeLevels();
  // A milestone level of 0 tells that no further milestone lies ahead.
  return {ProspectOfUpgrade(), table.GetUpgradePriceForNextLevels(levels), next ? next->Level : 0, levels};
}

void PlotUpgradeButton::ShowTexts(const Shown& now) {
  const PlotState& table = *Plot().plotState();
  const bool isNewLevel = !_shown || _shown->Level != now.Level;
  if (isNewLevel) {
    _levelLabel->SetText(
        Strings::Format(Language::Lookup("level-number", "Level {0}"), {std::to_string(now.Level)}));
    _milestoneMarker->SetSprite(MilestoneRewards::MarkerFor(table));
  }
  // With nothing shown yet isNewLevel is true, so _shown is not read while empty. A new level
  // rewrites the cost even at an equal price, since the text also depends on whether the top level
  // is reached.
  if (isNewLevel || _shown->Cost != now.Cost) {
    _costLabel->SetText(table.MaxLevelReached() ? Language::Lookup("maxed-capital", "MAXED")
                                                : NumberFormat::LetterSuffix(now.Cost, 1));
  }
  if (!_shown || _shown->Count != now.Count) {
    _upgradeCountRoot->SetActive(now.Count > 0);
    _upgradeCountLabel->SetText('+' + std::to_string(now.Count));
  }
  _shown = now;
}

void PlotUpgradeButton::CelebrateMilestone(const PlotMilestoneDrop& drop) {
  if (const auto& boost = drop.Milestone->Boost; boost && ToastManager::Instance()) {
    // A worker has a picture of its own; other boosts borrow the table's bud.
    const bool addsWorker = boost->BoosterType == BoosterTypes::AddWorker;
    ToastManager::Instance()->CreateToast(
        addsWorker ? AssetManager::FindSprite("Boost-Add-Worker") : Plot().BudSprite(), boost->ToReadable());
  }
  Plot().ApplyMilestoneVisuals();
  MilestoneRewards::Celebrate(drop, *_dooberTokin, TokinSpawn->transform().WorldPosition());
}

void PlotUpgradeButton::Bounce() { _bounceLeft = BounceSeconds; }

void PlotUpgradeButton::StepBounce() {
  // Stopping at 0 makes the last step set a scale of exactly 1, so the button does not stay
  // swollen.
  _bounceLeft = std::max(0.0f, _bounceLeft - Engine::Clock::Current().FrameSeconds());
  // Half a sine wave: with 0.1 s left the scale is about 1, with 0.05 s left it is 1.08, and at 0
  // it is 1 again.
  const float scale = 1 + BounceHeight * std::sin(std::numbers::pi_v<float> * _bounceLeft / BounceSeconds);
  transform().SetScale({scale, scale});
}

void PlotUpgradeButton::ShakePlants() {
  const double now = Engine::Clock::Current().GameTime();
  // Plants shake at each purchase, but particles keep a distance in time. At 0.25 s, purchases at
  // 0, 0.1, 0.2 and 0.3 s sparkle at the first and the last. The choice is made once, so the whole
  // table sparkles together.
  const bool sparkles = now >= _nextParticleTime;
  if (sparkles) _nextParticleTime = now + _minTimeBetweenUpgradeParticles;
  for (const auto& plant : Plot().Plants()) {
    plant->Shake(true);
    if (sparkles) Plot().plotGroupComponent()->GrowRoom().PlayUpgradeParticle(*plant);
  }
}

}  // namespace Tovra
