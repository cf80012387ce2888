/*
 * Times two things about the game's config: parsing its text against a rival reader, and looking
 * records up in a document ten times as long against the shipped one. For the lookups a separate
 * copy supplies the keys, while the document under test is made the current one through Replace,
 * since the static finders take no document. The number of finds has to be the same in both, which
 * guards against a fast answer that is wrong.
 */
#include <stdexcept>
#include <string>
#include <vector>

#include "bench/figures/Figure.h"
#include "bench/rivals/JsonRival.h"
#include "engine/Records/Json.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/ManagerLevelSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/Setting/ResourceDataManager.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"

namespace Bench {
namespace {

using namespace Tovra;
using Lookups = GameSettingsManager;

std::string ShippedText() { return ResourceDataManager::LoadText("Config/LocalGameConfig"); }

double MeasureReading() {
  // The text is loaded once, ahead of the timing, so neither side pays for fetching it.
  const std::string text = ShippedText();
  // Freeing is left out: the game keeps every document that it has read.
  Engine::Ptr<GameConfigData> document;
  return MedianRatio([&] { document = GameConfigData::Parse(text); }, [&] { ReadAndDropJson(text); }, 101,
                     [&] { document = nullptr; });
}

// The rows go in front, so that a search through the list would have to pass them all.
template <class T, class Key>
void PutInFront(std::vector<Engine::Ptr<T>>& list, const std::vector<Engine::Ptr<T>>& rows, Key T::*key,
                const Key& difference) {
  // The rows are changed in place and then shared by pointer, so the source list sees the new keys
  // too. Key is deduced from both the member and the difference, which must therefore have exactly
  // the same type: a string grows by a suffix, a level by a number.
  for (const auto& row : rows) (*row).*key += difference;
  list.insert(list.begin(), rows.begin(), rows.end());
}

// Every list that the mix searches holds nine more sets of rows, under other keys or levels.
Engine::Ptr<GameConfigData> TenfoldDocument() {
  // Nine passes on top of the shipped rows make ten sets. In pass 3 a key "A" becomes "A-3" and
  // level 2 becomes 302. Levels of different sets stay apart as long as one set spans no more than
  // 100 of them.
  const auto document = GameConfigData::ConfigDataFromBuild();
  GameSettings& all = document->Settings;
  for (int set = 1; set < 10; ++set) {
    // Each pass asks for its own document, because its rows are altered and then handed over. Rows
    // used twice would collect suffixes, such as "-1-2", and would change in the earlier set as
    // well.
    const GameSettings more = GameConfigData::ConfigDataFromBuild()->Settings;
    const std::string suffix = "-" + std::to_string(set);
    for (const auto& location : more.LocationSettings) {
      // Country, plot and room keys inside a location get the same suffix, so a copied location
      // still names its copied country, and its plots and rooms cannot be found under the shipped
      // keys.
      location->CountryId += suffix;
      for (const auto& plot : location->AllPlots) plot->Key += suffix;
      for (const auto& room : location->AllPlotGroups) room->PlotGroupId += suffix;
    }
    PutInFront(all.LocationSettings, more.LocationSettings, &LocationGameSettings::LocationId, suffix);
    PutInFront(all.Countries, more.Countries, &CountrySetting::Id, suffix);
    PutInFront(all.Strains, more.Strains, &StrainSetting::Key, suffix);
    PutInFront(all.StrainProperties, more.StrainProperties, &StrainPropertySetting::StrainKey, suffix);
    PutInFront(all.strainLevelSettings, more.strainLevelSettings, &StrainLevelSettings::Level, set * 100);
    PutInFront(all.Managers, more.Managers, &ManagerSetting::Key, suffix);
    PutInFront(all.ManagerUpgrades, more.ManagerUpgrades, &ManagerUpgradeSettings::ManagerId, suffix);
    PutInFront(all.ManagerLevels, more.ManagerLevels, &ManagerLevelSettings::Level, set * 100);
    PutInFront(all.Skills, more.Skills, &SkillTreeSetting::Key, suffix);
    PutInFront(all.SkillUpgradeLevels, more.SkillUpgradeLevels, &SkillUpgradeLevelSetting::Key, suffix);
    PutInFront(all.ItemSettings, more.ItemSettings, &ItemSetting::Key, suffix);
    // These two are keyed by id and filled through Set, so there is no front to put the rows in.
    // The prestige ids take the suffix that the location ids got above.
    for (const auto& [id, rows] : more.LocationPrestige) all.LocationPrestige.Set(id + suffix, rows);
    for (const auto& [id, segments] : more.Curves) all.Curves.Set(id + suffix, segments);
  }
  // Writing the enlarged document out and parsing it again yields one that Parse has built as a
  // whole, instead of one patched after it was read.
  return GameConfigData::Parse(Engine::Json::Write(*document));
}

// Asks the current document for everything that the other one lists, and counts the finds.
std::size_t LookUpAll(const GameSettings& asked) {
  std::size_t found = 0;
  // Each argument adds 1 if it converts to true: a pointer that was found, or a size other than 0.
  // A list of 4 thus counts as 1, the same as a list of 40.
  const auto count = [&](const auto&... records) { ((found += static_cast<bool>(records)), ...); };
  for (const auto& location : asked.LocationSettings) {
    count(Lookups::FindLocation(location->LocationId), Lookups::FindCountry(location->CountryId),
          Lookups::FindLocationPrestige(location->LocationId, 1));
    for (const auto& room : location->AllPlotGroups) count(Lookups::FindPlotGroup(room->PlotGroupId));
    for (const auto& plot : location->AllPlots) {
      count(Lookups::FindPlot(plot->Key), Lookups::FindPlotGroupForPlot(plot->Key),
            Lookups::FindPlotMilestoneSettings(plot->Key).size());
    }
  }
  for (const auto& row : asked.StrainProperties) {
    count(Lookups::FindStrain(row->StrainKey), Lookups::FindStrainPropertyLevel(row->Level, row->StrainKey),
          Lookups::FindStrainLevel(row->Level, row->StrainKey));
  }
  for (const auto& row : asked.ManagerUpgrades) {
    count(Lookups::FindManager(row->ManagerId), Lookups::FindManagerUpgradeLevel(row->Level, row->ManagerId),
          Lookups::FindManagerLevel(row->Level, row->ManagerId));
  }
  for (const auto& row : asked.SkillUpgradeLevels)
    count(Lookups::FindSkill(row->Key), Lookups::FindSkillLevel(row->Key, row->Level));
  // An item's key is looked up among the strains too. A miss adds nothing, and has to be a miss in
  // both documents.
  for (const auto& item : asked.ItemSettings)
    count(Lookups::FindItem(item->Key), Lookups::FindStrain(item->Key));
  for (const auto& [id, segments] : asked.Curves) count(Lookups::FindCurve(id));
  // The suffixes leave the rarity alone, so the tenfold document has more strains of each rarity.
  // Counting whether there are some, not how many, keeps the totals equal.
  for (const auto& strain : asked.Strains) count(Lookups::FindStrainsByRarity(strain->Rarity).size());
  return found;
}

double MeasureLookups() {
  constexpr int Rounds = 5;
  const auto asked = GameConfigData::ConfigDataFromBuild();
  const auto shipped = GameConfigData::ConfigDataFromBuild();
  const auto tenfold = TenfoldDocument();
  // Counted before the first Replace, against the document that is current at that moment.
  const std::size_t expected = LookUpAll(asked->Settings);
  const auto lookUpIn = [&](const Engine::Ptr<GameConfigData>& document) {
    GameConfigData::Replace(document);
    // Five rounds follow one Replace, so the switch weighs less in the measured time.
    for (int round = 0; round < Rounds; ++round) {
      if (LookUpAll(asked->Settings) != expected) throw std::logic_error("the documents answer differently");
    }
  };
  return MedianRatio([&] { lookUpIn(tenfold); }, [&] { lookUpIn(shipped); });
}

const FigureRegistration Reading({"records", "config-read", 2, MeasureReading});
const FigureRegistration Searching({"records", "lookups-tenfold", 1.3, MeasureLookups});

}  // namespace
}  // namespace Bench
