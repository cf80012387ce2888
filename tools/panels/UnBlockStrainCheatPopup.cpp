/*
 * Lets a tester unlock strains, move them up and down a level and give or take cards. Draw offers
 * the choice of a strain first, then a table of the unlocked ones whose buttons call ChangeLevel
 * and UpdateCards. Those change the strain's state and raise the upgrade event for its listeners.
 * The panel keeps the chosen key, the key marked green and one message, which the actions share
 * and overwrite.
 */
#include "tools/panels/UnBlockStrainCheatPopup.h"

#include <imgui.h>

#include "engine/Records/EnumNames.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/PlayedGame.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/Strains/UnBlockSeed.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "tools/panels/MarkedText.h"

namespace Tools::Panels {
namespace {

using namespace Tovra;

// The placement limit at that level, or 0 for level 0 and for levels without settings.
int SeedsAtLevel(const StrainState& strain, int level) {
  const auto& settings = GameSettingsManager::FindStrainLevel(level, strain.Key);
  return level > 0 && settings ? settings->PlacementLimit : 0;
}

std::string NameOf(const StrainState& strain) {
  const auto& setting = strain.strainSetting();
  return setting ? setting->Name.English : strain.Key;
}

}  // namespace

bool UnBlockStrainCheatPopup::ChangeLevel(const Engine::Ptr<StrainState>& strain, bool isUp) {
  // A strain at the top level is refused in both directions, which DrawRow reports with a message
  // of its own.
  if (!strain->IsUnlocked() || strain->isMaxLevel()) return false;
  // Going down must not leave more plants than the lower level allows: with 6 placed and a limit
  // of 5 there, it is refused. Below level 1 the limit is 0, so a single plant is enough to
  // refuse.
  if (!isUp && strain->CurrentPlacementCount() > SeedsAtLevel(*strain, strain->Level - 1)) return false;
  strain->Level += isUp ? 1 : -1;
  // The level is changed first and the rates marked next, so that listeners to the event meet both
  // already done.
  RateMarks::EverythingChanged();
  GameEvents::Trigger_StrainUpgraded(strain);
  return true;
}

// Gives no card at the top level and takes none from an empty count, yet raises the event in
// either case as long as the strain is unlocked.
void UnBlockStrainCheatPopup::UpdateCards(const Engine::Ptr<StrainState>& strain, bool isMore) {
  if (!strain->IsUnlocked()) return;
  if (isMore && !strain->isMaxLevel()) strain->AwardCards(1, "unblockSeed_popup");
  if (!isMore && strain->CardCount() > 0) InventoryManager::DeductItem(strain->ItemKey(), 1);
  GameEvents::Trigger_StrainUpgraded(strain);
}

bool UnBlockStrainCheatPopup::UnlockSelectedStrain(std::string_view key) {
  if (!GameSettingsManager::FindStrain(key)) return false;
  GameState& game = *PlayedGame::State();
  // In the main game a missing state is created. At an event it is only looked up, so a strain
  // that the event lacks gives false.
  const auto strain =
      EventQueries::IsCurrentLocationEvent() ? game.FindStrainState(key) : game.FindOrCreateStrainState(key);
  if (!strain) return false;
  // A strain already unlocked keeps its level, and the answer is still true.
  if (!strain->IsUnlocked()) strain->RaiseLevel();
  return true;
}

// Buys nothing: it asks UnBlockSeed for the next strain and marks its row. When none is found, the
// earlier mark is removed and the message says so.
void UnBlockStrainCheatPopup::FindNextStrainThatWillSelect() {
  const auto strain = UnBlockSeed::FindNextStrainState();
  _markedStrainKey = strain ? strain->Key : "";
  _message = strain ? "" : "<color=red>Unable to find Strain!!";
  if (strain) GameEvents::Trigger_StrainUpgraded(strain);
}

void UnBlockStrainCheatPopup::Draw() {
  DrawSelection();
  if (ImGui::Button("Which one would a purchase raise?")) FindNextStrainThatWillSelect();
  DrawMarkedText(_message);

  const auto strains = StrainStateQuery::UnlockedStrains();
  if (strains.empty()) return DrawMarkedText("<color=red> no unlocked Strains !!!!");
  constexpr ImGuiTableFlags Flags = ImGuiTableFlags_RowBg | ImGuiTableFlags_SizingFixedFit;
  // EndTable may be called only if BeginTable returned true, hence the early return.
  if (!ImGui::BeginTable("Strains", 6, Flags)) return;
  ImGui::TableSetupColumn("Strain", ImGuiTableColumnFlags_WidthStretch);
  for (const char* title : {"Rarity", "Level", "Cards", "Seeds", "Next"}) ImGui::TableSetupColumn(title);
  ImGui::TableHeadersRow();
  for (const auto& strain : strains) DrawRow(strain);
  ImGui::EndTable();
}

void UnBlockStrainCheatPopup::DrawSelection() {
  const auto& selected = GameSettingsManager::FindStrain(_selectedStrainKey);
  ImGui::SetNextItemWidth(ImGui::GetContentRegionAvail().x * 0.6f);
  if (ImGui::BeginCombo("##Strain", selected ? selected->Name.English.c_str() : "Choose a strain")) {
    for (const auto& strain : StrainStateQuery::AllMainGameStrainSettings()) {
      if (strain->Key.find("Event") != std::string::npos) continue;
      // The label also serves as ImGui's id, so the key in it keeps strains of the same name
      // apart.
      if (ImGui::Selectable((strain->Name.English + "^" + strain->Key).c_str()))
        _selectedStrainKey = strain->Key;
    }
    ImGui::EndCombo();
  }
  ImGui::SameLine();
  // Without a chosen strain the press does nothing, and the message stays as it was.
  if (ImGui::Button("Unlock") && selected)
    _message = UnlockSelectedStrain(_selectedStrainKey) ? "" : "<color=red>This event has no such strain.";
}

void UnBlockStrainCheatPopup::DrawRow(const Engine::Ptr<StrainState>& strain) {
  const std::string color = strain->Key == _markedStrainKey ? "<color=green>" : "";
  const auto rarity = strain->Rarity();
  const auto cell = [&color](const std::string& text) {
    ImGui::TableNextColumn();
    DrawMarkedText(color + text);
  };
  // What both buttons do stands in the row's own columns.
  const auto change = [](const char* less, const char* more) {
    ImGui::SameLine();
    if (ImGui::SmallButton(less)) return -1;
    ImGui::SameLine();
    return ImGui::SmallButton(more) ? 1 : 0;
  };
  // The strain's key sets the rows' buttons apart. Within a row the hidden part after ## does so,
  // as both pairs show the same signs.
  ImGui::PushID(strain->Key.c_str());
  cell(NameOf(*strain));
  cell(std::string(rarity ? Engine::EnumName(*rarity).substr(0, 1) : ""));
  cell((strain->isMaxLevel() ? "<color=red>" : "") + std::to_string(strain->Level));
  // Zero means that neither button was pressed, and ChangeLevel is then not called. After a
  // refusal the level is unchanged, so isMaxLevel still tells which of the two reasons applied.
  if (const int step = change("-##level", "+##level"); step != 0 && !ChangeLevel(strain, step > 0)) {
    _message = "<color=red>" + NameOf(*strain) +
               (strain->isMaxLevel() ? " has the top level."
                                     : " grows on more tables than that level has seeds for.");
  }
  cell(std::to_string(strain->CardCount()));
  if (const int step = change("-##cards", "+##cards"); step != 0) UpdateCards(strain, step > 0);
  cell(std::to_string(strain->CurrentSeedsAvailable()));
  cell(std::to_string(strain->SeedsAvailableAtNextLevel()));
  ImGui::PopID();
}

}  // namespace Tools::Panels
