/*
 * Lists each power station with its level and cubes, and below it a row for each generator with a
 * button that buys the next level. The settings decide which stations and generators appear, while
 * PowerStationManager supplies their current figures and carries out the purchase. Nothing is
 * cached here, so the figures are asked for again at each drawing.
 */
#include "tools/panels/PowerStationShortcuts.h"

#include <imgui.h>

#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Features/PowerStationSettingsService.h"
#include "game/Setting/Lookups/PlaceLookups.h"
#include "game/Util/NumberFormat.h"

namespace Tools::Panels {
namespace {

using namespace Tovra;

// Stations and generators are both named by country ids; an id with no known country is shown as
// it is.
std::string CountryName(std::string_view id) {
  const auto& country = PlaceLookups::FindCountry(id);
  return country ? country->Name.English : std::string(id);
}

}  // namespace

void PowerStationShortcuts::TryPayGenerator(const std::string& stationId, const std::string& generatorId) {
  PowerStationManager::TryLevelUpPowerStationGenerator(stationId, generatorId);
}

void PowerStationShortcuts::Draw() {
  for (const auto& [stationId, station] : PowerStationSettingsService::GetPowerStationSettings()) {
    ImGui::Separator();
    ImGui::Text("%s, level %d with %d cubes", CountryName(stationId).c_str(),
                PowerStationManager::GetLevel(stationId), PowerStationManager::GetGeneratorCubes(stationId));
    for (const auto& [generatorId, rows] : station.Generators) {
      const auto generator = PowerStationManager::FindGenerator(stationId, generatorId);
      // The buttons all bear the same label, so ImGui needs an id of its own for each row to tell
      // which was pressed. Station and generator are joined because the generator's id alone need
      // not be unique.
      ImGui::PushID((stationId + '/' + generatorId).c_str());
      if (ImGui::Button("Buy a cube")) TryPayGenerator(stationId, generatorId);
      ImGui::PopID();
      ImGui::SameLine();
      ImGui::Text("%s, level %d, for %s, in %.0f seconds", CountryName(generatorId).c_str(),
                  generator->Level(),
                  NumberFormat::LetterSuffix(generator->GetCurrentLevelUpCostAmount(), 1).c_str(),
                  generator->CooldownTimeRemaining());
    }
  }
}

}  // namespace Tools::Panels
