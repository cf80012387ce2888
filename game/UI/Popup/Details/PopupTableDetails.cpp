/*
 * Fills the upgrade screen for one planted table: its output, strain, next reward and the purchase
 * of levels. Open looks the plot up by index, and ShowTableDetails stores both the scene component
 * and its state before Show, since the overrides read _targetPlot without a check. ShowStats
 * redraws the figures and stores the price of the next milestone, which RefreshCanAfford compares
 * with what the player can pay. Buy spends through GrowLocationManager and celebrates the
 * milestones that come back.
 */
#include "game/UI/Popup/Details/PopupTableDetails.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Prospect.h"
#include "game/Economy/Purchases/LevelPurchase.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/Controls/MilestoneRewards.h"
#include "game/Gameplay/GrowRoom/MilestoneDooberTokin.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Components/Text/GainText.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistration<PopupTableDetails> RegisteredPopupTableDetails;

constexpr float RewardOutOfReachAlpha = 0.7f;

}  // namespace

void PopupTableDetails::Open(const ScreenRequest& request) {
  if (const Ref<PlotComponent> plot = GameScene::Instance()->FindPlot(request.PlotIndex))
    ShowTableDetails(*plot);
}

void PopupTableDetails::ShowTableDetails(PlotComponent& plot) {
  if (!plot.IsAssigned()) return;
  _targetPlotComponent = plot;
  _targetPlot = plot.plotState();
  Show();
}

void PopupTableDetails::ShowReplant() { Screens::Show("PopupReplant", {.PlotIndex = _targetPlot->Index}); }

void PopupTableDetails::Fields(FieldList& f) {
  UpgradeScreen::Fields(f);
  f("BannerTitle", _bannerTitle);
  f("BasePPS", _basePPS);
  f("StrainValue", _strainValue);
  f("TotalPPS", _totalPPS);
  f("MilestoneUpgradeImage", _milestoneUpgradeImage);
  f("StrainBud", _strainBud);
  f("StrainPots", _strainPots);
  f("StrainPlants", _strainPlants);
  f("DooberSpawn", DooberSpawn);
  f("DooberTokin", _dooberTokin);
  f("DooberRoot", _dooberRoot);
  f("ReplantButtonRoot", _replantButtonRoot);
  f("ShowReplant", &PopupTableDetails::ShowReplant);
}

// Gives the current level, the level where the present milestone began and the next milestone.
// Before the first milestone the table's own level stands in for the start.
UpgradeScreen::Standing PopupTableDetails::standing() const {
  const auto& active = _targetPlot->CurrentLevelMilestone();
  return {_targetPlot->Level, active ? active->Level : _targetPlot->Level,
          _targetPlot->NextLevelMilestone().Get()};
}

int PopupTableDetails::LevelsOfMax() const { return LevelPurchase::LevelsOfMax(*_targetPlot); }

double PopupTableDetails::PriceOf(int levels) const {
  return _targetPlot->GetUpgradePriceForNextLevels(levels);
}

float PopupTableDetails::ProgressAt(int level) const {
  return _targetPlot->GetNextLevelUpgradeProgress(level);
}

Prospect PopupTableDetails::ProspectOf(int levels) const {
  return Prospect::OfTableLevels(*_targetPlot, levels);
}

// One purchase can pass several milestones, so toasts, visuals and rewards run once for each drop.
// The scene component is checked because only the visuals need it; the purchase itself works on
// the state.
bool PopupTableDetails::Buy(int levels) {
  const PlotUpgradeResult result = GrowLocationManager::Instance()->UpgradePlot(
      _targetPlot, levels, BuysMax() ? ETableLevelupSource::MaxUpgrade : ETableLevelupSource::SingleUpgrade);
  for (const PlotMilestoneDrop& drop : result.Milestones) {
    ShowMilestoneToasts(*drop.Milestone);
    if (_targetPlotComponent) _targetPlotComponent->ApplyMilestoneVisuals();
    MilestoneRewards::Celebrate(drop, *_dooberTokin, DooberSpawn->transform().WorldPosition());
  }
  return result.IsSuccess();
}

void PopupTableDetails::ShowStats(int levels) {
  const PlotState& table = *_targetPlot;
  GrowLocationState& location = *table.locationState();
  GameStateQuery& query = *GameStateQuery::Instance();
  // Evaluates a figure at the present level and again after the purchase: at level 10 with 5
  // levels on offer, valueAt runs for 10 and 15. At the maximum level the last argument is false,
  // so no gain is offered.
  const auto withGain = [&](const auto& valueAt) {
    return GainText::AmountWithGain(valueAt(table.Level), valueAt(table.Level + levels),
                                    !table.MaxLevelReached());
  };
  _basePPS->SetText(
      withGain([&](int level) { return query.GetPlotOutputWithoutStrain(location, table.Index, level); }));
  // What more would come of it is the whole business's to say.
  _totalPPS->SetText(GainText::AmountWithGain(
      query.GetPlotBaseProductionStats(location, table.Index).ProfitPerSecond(), 0, false));

  const auto& setting = table.plotSetting();
  // A table bound to one strain has nothing to choose, so replanting is offered only where the
  // required key is empty. A table without a setting hides the button too.
  _replantButtonRoot->SetActive(setting && setting->RequiredStrainKey.empty());
  _milestonePrice = table.GetNextMilestoneUpgradePrice();
  ShowStrain();
  ShowReward();
}

// Works from the price that ShowStats stored last, so the milestone is not priced again here. A
// reward out of reach turns grey at alpha 0.7, and both changes are undone once it can be paid.
void PopupTableDetails::RefreshCanAfford() {
  const bool reachesMilestone = CanPay(_milestonePrice);
  _milestoneUpgradeImage->SetAlpha(reachesMilestone ? 1 : RewardOutOfReachAlpha);
  _milestoneUpgradeImage->SetGreyscale(!reachesMilestone);
}

// The strain may not be found. The title then reads like "Table 3: ?", the value is empty and the
// sprites are cleared, so nothing of a table shown earlier stays behind.
void PopupTableDetails::ShowStrain() {
  const auto strain = GameSettingsManager::FindStrain(_targetPlot->StrainKey);
  _bannerTitle->SetText(
      Strings::Format(Language::Lookup("popup-table-details-title", "Table {0}: {1}"),
                      {std::to_string(_targetPlot->Index), strain ? std::string(strain->Name) : "?"}));
  _strainValue->SetText(
      strain ? NumberFormat::LetterSuffix(_targetPlot->strainState()->BaseProductionPPS(), 1) : "");
  _strainBud->SetSprite(strain ? strain->BudSprite() : nullptr);
  for (const Ref<Image>& pot : _strainPots) pot->SetSprite(strain ? strain->PotSprite() : nullptr);
  for (const Ref<Image>& plant : _strainPlants)
    plant->SetSprite(strain ? strain->PlantImageSprite() : nullptr);
}

// A null marker means there is no reward to show, and the root is hidden along with it.
void PopupTableDetails::ShowReward() {
  const Sprite* reward = MilestoneRewards::MarkerFor(*_targetPlot);
  _milestoneUpgradeImage->SetSprite(reward);
  _dooberRoot->SetActive(reward != nullptr);
}

}  // namespace Tovra
