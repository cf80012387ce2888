/*
 * Draws one generator of a power station, and the list that sets the generators side by side. Show
 * stores the ids and fills in what stays the same for a generator; Refresh and RefreshTimer redraw
 * what changes, and Started registers both with the values they depend on. GetViewIdentifier
 * decides the view, the glow and the tint. A generator's id is also the id of a country, which
 * supplies the name, flag and cash. Buying is left to PowerStationPopup.
 */
#include "game/UI/Popup/PowerStation/PowerStationGeneratorWidget.h"

#include <cmath>

#include "engine/Clips/ClipPlayer.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Records/EnumNames.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Features/PowerStationSettingsService.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Text/PriceColor.h"
#include "game/UI/Popup/PowerStation/PowerStationPopup.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {
namespace {

using namespace Engine;
using enum EPowerStationGeneratorWidgetViews;

const ComponentRegistration<PowerStationGeneratorWidget> RegisteredPowerStationGeneratorWidget;
const ComponentRegistration<PowerStationGeneratorWidgetListController> RegisteredGeneratorList;

constexpr float LargestWidth = 400;
// Costs below this are shown as free, so a rounding remainder does not appear as a price.
constexpr double Free = 1e-6;

std::string AmountText(double amount) { return NumberFormat::LetterSuffix(amount, 1); }

}  // namespace

EPowerStationGeneratorWidgetViews PowerStationGeneratorWidget::GetViewIdentifier() const {
  switch (PowerStationManager::CanLevelUpPowerStationGenerator(_stationId, _generatorId)) {
    case EPowerStationGeneratorLevelUpResult::MAX_LEVEL:
      return MAX_LEVEL;
    case EPowerStationGeneratorLevelUpResult::COOLDOWN:
      return COOLDOWN;
    case EPowerStationGeneratorLevelUpResult::SUCCESS:
      return UPGRADE;
    // Takes in whatever other result the manager gives, so this view need not mean a lack of cash.
    default:
      return CANT_AFFORD;
  }
}

void PowerStationGeneratorWidget::Show(const std::string& stationId, const std::string& generatorId) {
  _stationId = stationId;
  _generatorId = generatorId;
  const auto& country = GameSettingsManager::FindCountry(_generatorId);
  _machine->SetSprite(AssetManager::FindSprite("Generator-" + _generatorId));
  // For an unknown country the flag and icons are emptied and the name is blank, so nothing
  // remains from a generator shown here before.
  _flagIcon->SetSprite(country ? AssetManager::FindSprite(country->FlagIconName) : nullptr);
  _nameLabel->SetText(country ? country->ShortName() : "");
  for (const Ref<Image>& icon : _costIcons) icon->SetSprite(country ? country->CashIconSprite() : nullptr);
  ResetAnimation();
  Refresh();
}

Vector2 PowerStationGeneratorWidget::GetCubeSpawnPosition() const {
  return _cubeSpawn->transform().WorldPosition();
}

float PowerStationGeneratorWidget::GetCubeSpawnDelay() const { return _cubeSpawnAnimation->Length(); }

void PowerStationGeneratorWidget::PlaySpawnCubeAnimation() { _cubeSpawnAnimation->Play(); }

void PowerStationGeneratorWidget::ResetAnimation() { _cubeSpawnAnimation->Sample(0); }

void PowerStationGeneratorWidget::OnUpgradeButtonClicked() {
  // While it works, an eager finger's second tap says nothing new.
  if (_cubeSpawnAnimation->IsPlaying()) return;
  if (const auto screen = PowerStationPopup::Instance()) screen->BuyLevel(_generatorId);
}

void PowerStationGeneratorWidget::Started() {
  // Cash changes the balance and the price colour, the view changes the panel and tint, and the
  // cubes change the level. The countdown is registered apart, so that a passing second redraws
  // just the timer.
  KeepFresh([this] { Refresh(); }, {[this] { return Cash(); }, [this] { return GetViewIdentifier(); },
                                    [this] { return PowerStationManager::GetGeneratorCubes(_stationId); }});
  KeepFresh([this] { RefreshTimer(); }, {[this] { return CooldownSeconds(); }});
}

void PowerStationGeneratorWidget::Fields(FieldList& f) {
  f("machine", _machine);
  f("flagIcon", _flagIcon);
  f("nameLabel", _nameLabel);
  f("levelLabel", _levelLabel);
  f("cashLabel", _cashLabel);
  f("costLabels", _costLabels);
  f("costIcons", _costIcons);
  f("cooldownTimerLabel", _cooldownTimerLabel);
  f("cooldownTimerFill", _cooldownTimerFill);
  f("views", _views);
  f("cubeSpawnAnimation", _cubeSpawnAnimation);
  f("cubeSpawn", _cubeSpawn);
  f("readyGlow", _readyGlow);
  f("OnUpgradeButtonClicked", &PowerStationGeneratorWidget::OnUpgradeButtonClicked);
}

double PowerStationGeneratorWidget::Cash() const {
  const auto& country = gameState()->FindCountryState(_generatorId);
  // A country that has no state yet counts as having no cash.
  return country ? country->Cash() : 0;
}

double PowerStationGeneratorWidget::CooldownSeconds() const {
  const auto generator = PowerStationManager::FindGenerator(_stationId, _generatorId);
  // Rounds up to whole seconds: 12.3 left gives 13, and 0.2 still gives 1. The value thus changes
  // once a second, not continuously, and reaches 0 when the time is really over.
  return generator ? std::ceil(generator->CooldownTimeRemaining()) : 0;
}

void PowerStationGeneratorWidget::Refresh() {
  const auto generator = PowerStationManager::FindGenerator(_stationId, _generatorId);
  // Without a generator the labels keep what they last showed.
  if (!generator) return;
  const EPowerStationGeneratorWidgetViews view = GetViewIdentifier();
  const double cost = generator->GetCurrentLevelUpCostAmount();
  _levelLabel->SetText(std::to_string(generator->Cubes()));
  _cashLabel->SetText(AmountText(Cash()));
  for (const Ref<Label>& label : _costLabels) {
    // A cost of 0 reads as free, while 0.01 is above the limit and is written as an amount.
    label->SetText(cost < Free ? Language::Lookup("free", "FREE") : AmountText(cost));
    // Coloured by cash alone, not by the view, so during a cooldown the price still tells whether
    // the cash would do.
    label->SetColor(PriceColor(Cash() >= cost));
  }
  // The view is chosen by the enum value's name, so a change to the text in EnumNames changes what
  // is asked for here.
  _views->Show(EnumName(view));
  _readyGlow->SetActive(view == UPGRADE);
  // Keeps the default colour while the generator is ready or cooling down; a maxed one is dimmed
  // just like one that cannot be levelled up.
  _machine->SetColor(view == UPGRADE || view == COOLDOWN ? Color() : Color{0.72f, 0.7f, 0.66f, 1});
}

void PowerStationGeneratorWidget::RefreshTimer() {
  const auto generator = PowerStationManager::FindGenerator(_stationId, _generatorId);
  // Once the cooldown is over the label and fill stay as they were; Refresh then moves to another
  // view.
  if (!generator || !generator->IsCooldownActive()) return;
  _cooldownTimerLabel->SetText(
      Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(CooldownSeconds())));
  _cooldownTimerFill->SetFillAmount(generator->CooldownPercentRemaining());
}

Ref<PowerStationGeneratorWidget> PowerStationGeneratorWidgetListController::Find(
    std::string_view generatorId) {
  const auto& ids = DataItems();
  const auto id = std::ranges::find(ids, generatorId);
  // Relies on items standing in the order of their data, so the position of the id is also that of
  // its widget.
  return id == ids.end() ? nullptr : DisplayItem(id - ids.begin());
}

std::vector<std::string> PowerStationGeneratorWidgetListController::GetDataItems() {
  std::vector<std::string> ids;
  if (const auto* station = PowerStationSettingsService::GetPowerStationSetting(StationId())) {
    // Takes the keys alone; a station without settings gives an empty list.
    for (const auto& [id, rows] : station->Generators) ids.push_back(id);
  }
  return ids;
}

void PowerStationGeneratorWidgetListController::RefreshDisplayItem(PowerStationGeneratorWidget& widget,
                                                                   const std::string& generatorId) {
  // They share the whole width, as far as that becomes them.
  const auto count = static_cast<float>(DataItems().size());
  // In a row 1000 wide, three generators get 333 each, rounded down so that together they do not
  // exceed it. Two would get 500 and are held to 400. The count cannot be 0 here, since there is
  // an item to draw.
  widget.transform().SetWidth(
      std::min(LargestWidth, std::floor(ListRootObject().transform().Size().X / count)));
  PowerStationList::RefreshDisplayItem(widget, generatorId);
}

}  // namespace Tovra
