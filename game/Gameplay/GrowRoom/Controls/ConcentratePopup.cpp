/*
 * Shows one row's concentrate machine at its current level beside the next, and sells that next
 * level for gears. ShowPopup stores the row's id, by which all else is looked up, and OnBeforeShow
 * ties Refresh to the rates, the gears and the row's existence. Refresh then draws the price, the
 * concentrate and the level, in that order. An upgrade changes only the saved state and the rate
 * marks, and draws through the same Refresh.
 */
#include "game/Gameplay/GrowRoom/Controls/ConcentratePopup.h"

#include <algorithm>

#include "engine/Core/NumberText.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Gameplay/Rooms/ConcentrateIcons.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/ConcentrateSettings.h"
#include "game/Setting/ConcentratesLevel.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Components/Records/RarityWidgets.h"
#include "game/UI/Components/Text/PriceColor.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Widgets/ChangeRow.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<ConcentratePopup> RegisteredConcentratePopup;

std::string Text(double number) { return Engine::FloatText(static_cast<float>(number)); }

// A cycle is processing plus rest: 8 seconds of work and 2 of rest count as 10.
std::string CycleText(const ConcentratesLevel& level) {
  return Text(level.ConcentrateProcessingDuration + level.ConcentrateRestTime);
}

std::string IncomeText(double income) {
  return NumberFormat::LetterSuffix(income, 1, false) + Lookup("per-sec", "/sec");
}

// Null after the last level; the callers read that as fully upgraded.
const Engine::Ptr<ConcentratesLevel>& LevelAfter(const ConcentratesLevel& level) {
  return GameSettingsManager::GetConcentrateProperty(level.ConcentrateKey, level.ConcentrateLevel + 1);
}

// An empty table, or one whose strain is not found in the settings, counts as not growing the
// type.
bool Grows(const PlotState& table, PlantTypes type) {
  const auto strain = table.IsAssigned() ? GameSettingsManager::FindStrain(table.StrainKey) : nullptr;
  return strain && strain->PlantType == type;
}

}  // namespace

void ConcentratePopup::ShowPopup(std::string_view roomIndex) {
  // Must be set before Show, since the drawing finds the row, its settings and its level by this
  // id.
  RoomIndex = roomIndex;
  Show();
}

void ConcentratePopup::Open(const ScreenRequest& request) { ShowPopup(request.Key); }

void ConcentratePopup::Refresh() {
  // A renovation has torn the row down, and nothing more is sold for its machine.
  if (!HasRow()) return Hide();
  // Comes before the early return below, so that the buttons are right even for a row without a
  // concentrate setting.
  ShowPrice();
  const auto concentrate = GameSettingsManager::GetConcentrateSettingByRoomId(RoomIndex);
  if (!concentrate) return;
  ShowConcentrate(*concentrate);
  if (const auto level = GameSettingsManager::GetCurrentConcentrateLevel(RoomIndex))
    ShowLevel(*concentrate, *level);
}

void ConcentratePopup::OnClickUpgradeButton() {
  const auto level = GameSettingsManager::GetCurrentConcentrateLevel(RoomIndex);
  const auto event = EventManager::CurrentLocationEventState();
  // All conditions are tested before any gears are taken, so nobody pays for a level that does not
  // exist or for a row that is gone.
  if (!level || !event || !LevelAfter(*level) || !HasRow()) return;
  // The price stands at the level being left: going from 3 to 4 costs what level 3 names. If the
  // deduction is refused, the level stays as it is.
  if (!event->DeductGears(level->GearsRequired, "upgradeConcentrate")) return;
  gameState()->FindOrCreateConcentrateState(RoomIndex)->ConcentrateLevel++;
  // Marked only after the level has risen, so that rates worked out anew already include it.
  RateMarks::EverythingChanged();
  SoundManager::Play("UpgradeItem");
  Refresh();
}

void ConcentratePopup::OnBeforeShow() {
  gameState()->FindOrCreateConcentrateState(RoomIndex);
  // Gears decide whether the button can be pressed, rates feed the income row, and the watch on
  // HasRow lets Refresh close the screen once the row is torn down.
  KeepFresh([this] { Refresh(); }, {Follow::Rates, [this] { return HasRow(); }, GameEvents::OnGearsChanged,
                                    GameEvents::OnGearsAdded});
}

void ConcentratePopup::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Title", _title);
  f("TableTitle", _tableTitle);
  f("Room", _room);
  f("TableWithPhenotypeCount", _tableWithPhenotypeCount);
  f("Level", _level);
  f("Duration", _duration);
  f("Explanation", _explanation);
  f("ExplanationText", _explanationText);
  f("ExplanationIcon", _explanationIcon);
  f("FrameIcon", _frameIcon);
  f("RarityFrame", _rarityFrame);
  f("ConcentrateIcon", _concentrateIcon);
  f("ConcentrateBonus", _concentrateBonus);
  f("StrainBonus", _strainBonus);
  f("ProcessingDuration", _processingDuration);
  f("Income", _income);
  f("Button", _button);
  f("ButtonLabel", _buttonLabel);
  f("ButtonFreeUpgrade", _buttonFreeUpgrade);
  f("OnClickUpgradeButton", &ConcentratePopup::OnClickUpgradeButton);
}

bool ConcentratePopup::HasRow() const {
  return locationState()->GrowRoom && locationState()->GrowRoom->FindPlotGroup(RoomIndex);
}

void ConcentratePopup::ShowConcentrate(const ConcentrateSettings& concentrate) {
  const PlantTypes bonusType = concentrate.ConcentrateBonusStrain;
  const std::string type = PlantTypeText(bonusType);
  const std::string room = std::to_string(GameSettingsManager::FindPlotGroupRoomNumber(RoomIndex));
  const Engine::Sprite* picture =
      AssetManager::FindSprite("PlantType-" + std::string(Engine::EnumName(bonusType)));
  _frameIcon->SetSprite(picture);
  _explanationIcon->SetSprite(picture);
  _title->SetText(
      Strings::Format(Lookup("concentrate-title", "Room {0} : {1}"), {room, concentrate.ConcentrateName}));
  _room->SetText(Strings::Format(Lookup("concentrate-room", "{0} in Room {1}"), {type, room}));
  // The rarity's own key doubles as the fallback text when no translation is found.
  const std::string rarity = Lookup(concentrate.ConcentrateRarity, concentrate.ConcentrateRarity);
  _tableTitle->SetText(Strings::Format(Lookup("concentrate-kind", "{0} {1} Concentrate"), {rarity, type}));
  _explanationText->SetText(Strings::Format(
      Lookup("concentrate-explanation", "Planting {0} in this Room adds an extra bonus"), {type}));
  _rarityFrame->SetSprite(
      AssetManager::FindSprite("Frame-Card-" + concentrate.ConcentrateRarity, _rarityFrame->sprite()));

  // The callback may run after this call has ended, so it holds a copy of the key and not the
  // reference to the setting. If there is no icon for the key, the picture shown before stays.
  LocationSkinManager::GetCurrentLocationSkinAsync(
      *this, [this, key = concentrate.ConcentrateKey](LocationSkin&) {
        if (const Engine::Sprite* icon = ConcentrateIcons::Raw(key)) _concentrateIcon->SetSprite(icon);
      });
}

void ConcentratePopup::ShowLevel(const ConcentrateSettings& concentrate, const ConcentratesLevel& level) {
  const PlantTypes type = concentrate.ConcentrateBonusStrain;
  // Refresh has already made sure through HasRow that the room and the row exist, so this finds
  // the row and creates none.
  const auto tables = locationState()->GrowRoom->FindOrCreatePlotGroup(RoomIndex)->Plots();
  const auto count = std::ranges::count_if(tables, [&](const auto& table) { return Grows(*table, type); });
  const auto first = std::ranges::find_if(tables, [](const auto& table) { return table->IsAssigned(); });
  // Only the first assigned table decides on the hint, not the count. With tables empty, other
  // type, bonus type, the count is 1/3 and the hint shows; with the last two swapped it is still
  // 1/3 but the hint is hidden. With no table assigned it shows.
  _explanation->SetActive(first == tables.end() || !Grows(**first, type));
  _tableWithPhenotypeCount->SetText(Strings::Format(Lookup("concentrate-tables", "{0}/{1} Tables"),
                                                    {std::to_string(count), std::to_string(tables.size())}));
  _level->SetText(std::to_string(level.ConcentrateLevel));
  _duration->SetText(CycleText(level) + 's');

  // Null at the last level, where each row shows the "Max" text in place of a next value.
  const auto& next = LevelAfter(level);
  const std::string top = Lookup("max", "Max");
  const double percent = level.StrainBonus * 100;
  // Applies the same formatter to both levels, so that the current and the next value of a row
  // cannot differ in form.
  const auto show = [&](ChangeRow& row, const auto& textOf, const std::string& meaning) {
    row.Show({textOf(level), next ? textOf(*next) : top, meaning});
  };
  show(
      *_concentrateBonus, [](const ConcentratesLevel& at) { return Text(at.ConcentrateBonus) + 'x'; },
      Lookup("concentrate-bonus-info", "Multiplies value of Strains put into this concentrate machine."));
  // The bonus counts once per matching table: a StrainBonus of 0.05 with 3 such tables reads 5% X
  // 3 = +15%. The count comes from the tables as planted now, while the row itself compares the
  // bare bonus of the two levels.
  show(
      *_strainBonus, [](const ConcentratesLevel& at) { return Text(at.StrainBonus * 100) + '%'; },
      Strings::Format(Lookup("concentrate-strain-info",
                             "This bonus adds value based on the number of {0} in this room.\nBonus: {1} X "
                             "{2} = +{3}% value"),
                      {PlantTypeText(type), Text(percent) + '%', std::to_string(count),
                       Text(percent * static_cast<double>(count))}));
  show(
      *_processingDuration,
      [](const ConcentratesLevel& at) { return CycleText(at) + Lookup("concentrate-seconds", " sec"); },
      Strings::Format(Lookup("concentrate-time-info", "Time to transform buds into {0}."),
                      {concentrate.ConcentrateName}));
  _income->Show({IncomeText(GameStateQuery::Instance()->GetConcentrateRoomIncome(RoomIndex)),
                 next ? IncomeText(GameStateQuery::Instance()->GetNextConcentrateRoomIncome(RoomIndex)) : top,
                 Lookup("concentrate-income-info",
                        "Average income based on current strains planted and the bonus on this machine.")});
}

void ConcentratePopup::ShowPrice() {
  const auto& level = GameSettingsManager::GetCurrentConcentrateLevel(RoomIndex);
  const auto& event = EventManager::CurrentLocationEventState();
  // False at the last level, without a level, and outside a location event; then both buttons are
  // hidden.
  const bool isForSale = level && event && LevelAfter(*level);
  // At most one of the two buttons is visible: a price of 1 or more shows the one for gears, a
  // price of 0 the free one.
  _button->Object().SetActive(isForSale && level->GearsRequired > 0);
  _buttonFreeUpgrade->SetActive(isForSale && level->GearsRequired < 1);
  // Nothing below may run without a sale, since both the event and the level are dereferenced
  // there.
  if (!isForSale) return;
  // Having exactly the price is enough: 50 gears pay for a level that costs 50.
  const bool isAffordable = event->Gears() >= level->GearsRequired;
  _button->SetInteractable(isAffordable);
  _buttonLabel->SetText(std::to_string(level->GearsRequired));
  _buttonLabel->SetColor(PriceColor(isAffordable));
}

}  // namespace Tovra
