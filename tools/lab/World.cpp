/*
 * Prints what a configuration offers as four tables: locations, strains, managers and skills.
 * World first puts the given configuration in place, because all tables read it through the
 * settings, then sets up a platform without a screen and the sandbox, and prints. Most cells are
 * copied from the settings. The incomes are not: for each of them Open builds a new game, sets it
 * as the current one and lets the game's own query work out the profit.
 */
#include <algorithm>
#include <cstdio>
#include <ranges>

#include "bench/samples/Sandbox.h"
#include "engine/Core/Arguments.h"
#include "engine/Core/NumberText.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Records/EnumNames.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/Setting/MilestoneSetting.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/SkillDependencySetting.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "tools/lab/ConfigText.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using Settings = GameSettingsManager;

// Zero and less count as no price.
std::string Price(double value) { return value > 0 ? Amount(value) : "free"; }
std::string Seconds(float value) { return Engine::FloatText(value) + " s"; }
std::string NameOf(auto value) { return std::string(Engine::EnumName(value)); }

// In a new game of its own, with that many of its tables planted with the first strain.
GrowLocationState& Open(const std::string& id, std::size_t tables) {
  // The new game takes the place of the current one, so a location returned by an earlier call
  // must not be used after this.
  const auto game = Engine::MakePtr<GameState>();
  GameStateManager::SetState(game);
  game->LoadDefaults();
  GrowLocationState& location = *game->FindOrCreateLocationState(id);
  // Set directly instead of bought, so the income does not depend on how a player would have come
  // by the location.
  location.IsUnlocked = true;
  location.GrowRoom->SetIsAutomated(true);
  location.ProcessingRoom->SetIsAutomated(true);
  location.Dispensary->SetIsAutomated(true);
  const LocationGameSettings& setting = *location.LocationSetting();
  for (const auto& row : setting.PlotGroups()) location.GrowRoom->FindOrCreatePlotGroup(row->PlotGroupId);
  const auto& strains = Settings::Settings().Strains;
  // Without strains no table is planted, which keeps front() below from reading an empty list.
  // Asking for more tables than there are is harmless, as take stops at the last.
  for (const auto& plot : setting.Plots() | std::views::take(strains.empty() ? 0 : tables)) {
    location.FindOrCreatePlot(plot->Index)->SetStrainKey(strains.front()->Key);
  }
  return location;
}

double IncomeAtStart(const std::string& id) {
  // A single table, at the levels a new game gives.
  return GameStateQuery::Instance()->LocationProfitPerSecond(Open(id, 1));
}

double IncomeAtTop(const std::string& id) {
  GrowLocationState& location = Open(id, Settings::FindLocation(id)->Plots().size());
  // Climbs from milestone to milestone until none is left. At level 1 with the next milestone at
  // 25 it adds 24 levels, which lands exactly on it, and the loop then asks for the one after.
  const auto raise = [](auto& part) {
    while (const auto& next = part.NextLevelMilestone()) part.AddLevels(next->Level - part.Level);
  };
  for (const auto& table : location.AssignedPlots()) raise(*table);
  raise(*location.ProcessingRoom);
  raise(*location.Dispensary);
  while (location.NextPrestige()) location.PrestigeCount++;
  // Comes after the last level and renovation and before the profit is read, so that the reading
  // follows the location as it now stands.
  RateMarks::LocationChanged(id);
  return GameStateQuery::Instance()->LocationProfitPerSecond(location);
}

void PrintLocations() {
  // The cells of AddRow below must keep to this order and number.
  TextTable table({">Id", "Location", ">Price", ">Tables", ">Last table", ">Renovations", ">Last one",
                   ">Start/s", ">Top/s"});
  for (const auto& country : Settings::Settings().Countries) {
    // The country whose currency is asked for is looked up only when there is a price, so a
    // country without one need not name any.
    const bool hasPrice = country->UnlockCost() > 0;
    table.AddHeading(country->Name.English + " (" + country->Id + ")" +
                     (hasPrice ? ", for " + Amount(country->UnlockCost()) + " earned in " +
                                     Settings::FindCountry(country->UnlockCostCountryCurrency)->Name.English
                               : ""));
    for (const std::string& id : country->Locations) {
      const LocationGameSettings& location = *Settings::FindLocation(id);
      const auto& plots = location.Plots();
      // Their number is taken from the last entry's Number, not from the length of the list. A
      // location without renovations shows 0 and no price.
      const auto renovations = Settings::GetLocationPrestigeSettings(id);
      // The last two cells each start a new game. The other values come from the settings and not
      // from a game, so they are not affected.
      table.AddRow({id, location.Name.English, Price(location.UnlockCost()), std::to_string(plots.size()),
                    plots.empty() ? "" : Price(plots.back()->UnlockCost()),
                    std::to_string(renovations.empty() ? 0 : renovations.back()->Number),
                    renovations.empty() ? "" : Price(renovations.back()->Cost()), Amount(IncomeAtStart(id)),
                    Amount(IncomeAtTop(id))});
    }
  }
  // The title waits until the rows are complete, so that a failure while filling them leaves no
  // title without its table.
  std::puts(
      "LOCATIONS  Income is that of the slowest room, with the first strain and without managers or skills.");
  table.Print();
}

void PrintStrains() {
  TextTable table({"Strain", "Type", "From", ">Grows", ">Levels", ">Worth/s", ">At top"});
  // Only the rarities listed here are printed; a further one has to be added by hand.
  for (const RarityLevels rarity :
       {RarityLevels::Common, RarityLevels::Rare, RarityLevels::Epic, RarityLevels::Legendary}) {
    table.AddHeading(NameOf(rarity));
    for (const auto& strain : Settings::FindStrainsByRarity(rarity)) {
      // Counts up until a level is missing, so levels must follow one another without a gap: with
      // 1, 2 and 3 the search fails at 4 and top is 3. Level 1 is not checked, though worth(1)
      // reads it, so each strain needs it.
      int top = 1;
      while (Settings::FindStrainPropertyLevel(top + 1, strain->Key)) top++;
      const auto worth = [&](int level) {
        return Engine::FixedText(
            Settings::FindStrainPropertyLevel(level, strain->Key)->BaseBudValuePerSecond(), 1);
      };
      table.AddRow({strain->Name.English, NameOf(strain->PlantType),
                    Settings::FindLocation(strain->LocationId)->Name, Seconds(strain->Duration),
                    std::to_string(top), worth(1), worth(top)});
    }
  }
  std::puts("\nSTRAINS");
  table.Print();
}

std::string BoostsOf(const ManagerUpgradeSettings& upgrade, ManagerRoles role) {
  std::string text;
  // Either boost may be missing and is then passed over, without leaving a stray comma.
  for (const auto& boost : {upgrade.Boost, upgrade.Boost2}) {
    if (!boost) continue;
    const std::string readable = boost->ToReadable(role);
    // A boost that has no readable text for this role is shown by the name of its type.
    text += (text.empty() ? "" : ", ") + (readable.empty() ? NameOf(boost->BoosterType) : readable);
  }
  return text;
}

void PrintManagers() {
  TextTable table({"Manager", "Rarity", "Country", ">Price", ">Works", ">Rests", "At level 1"});
  for (const ManagerRoles role :
       {ManagerRoles::GrowRoom, ManagerRoles::StockRoom, ManagerRoles::Dispensary}) {
    table.AddHeading(NameOf(role));
    // The whole list is walked once for each role, which groups the managers while keeping their
    // order in the configuration.
    for (const auto& manager : Settings::Settings().Managers) {
      if (manager->Role != role) continue;
      // Read without a check, so every manager must have a level 1.
      const ManagerUpgradeSettings& upgrade = *Settings::FindManagerUpgradeLevel(1, manager->Key);
      // Shown only for managers that are not bought with cash. Those with a start level above 0
      // are "free", the others need "cards".
      const std::string withoutCash = manager->StartLevel > 0 ? "free" : "cards";
      table.AddRow({manager->Name, NameOf(manager->Rarity),
                    Settings::FindCountry(manager->CountryId)->NameAbbreviation,
                    manager->RequiresCashPurchase() ? Amount(manager->Cost) : withoutCash,
                    Seconds(upgrade.Duration), Seconds(upgrade.Cooldown), BoostsOf(upgrade, role)});
    }
  }
  std::puts("\nMANAGERS");
  table.Print();
}

std::string RequirementsOf(const SkillTreeSetting& skill) {
  const auto requirements = skill.GetDependencies();
  std::string text;
  for (const auto& requirement : requirements) {
    // The operator of the first requirement joins them all, so a mixture cannot be expressed.
    // Whatever is not exactly "AND" reads as "or". A skill without requirements gives an empty
    // cell.
    if (!text.empty()) text += requirements.front()->RequirementOp == "AND" ? " and " : " or ";
    text += requirement->RequirementDescription();
  }
  return text;
}

void PrintSkills() {
  TextTable table({"Skill", "Place", ">Levels", ">Points", "At top", "Needs"});
  for (const auto& skill : Settings::Settings().Skills) {
    const int top = skill->MaxUpgradeLevel();
    double points = 0;
    // The sum of all levels, not the price of the last: costs of 1, 2 and 3 points give 6. Each
    // level from 1 to top must exist.
    for (int level = 1; level <= top; level++)
      points += Settings::FindSkillLevel(skill->Key, level)->SkillPointCost;
    table.AddRow({skill->Name, std::to_string(skill->Row) + "," + std::to_string(skill->Col),
                  std::to_string(top), Amount(points),
                  Settings::FindSkillLevel(skill->Key, top)->GetEffectDescription(), RequirementsOf(*skill)});
  }
  std::puts("\nSKILLS");
  table.Print();
}

}  // namespace

void World(Engine::Arguments& arguments) {
  const std::string text = TakeConfigText(arguments);
  // Before any work, so that a mistyped argument is reported at once.
  arguments.ExpectEnd();

  // Must come before the sandbox and the tables, which would otherwise work with the former
  // configuration.
  GameConfigData::Replace(GameConfigData::Parse(text));
  // Declared before the sandbox that is given it, and therefore destroyed after it. Both live
  // until the last table is printed.
  Engine::HeadlessPlatform platform;
  const ::Bench::Sandbox rules(platform);
  PrintLocations();
  PrintStrains();
  PrintManagers();
  PrintSkills();
}

}  // namespace Tools::Lab
