/*
 * Binds a country's record and answers what is derived from it: names to show, a cash icon, and
 * counts of its managers and strains. What the record does not carry comes from a fixed table,
 * searched by the country's id. The counts are worked out anew on each call from what
 * GameSettingsManager finds, so they follow the settings that it holds at that moment.
 */
#include "game/Setting/CountrySetting.h"

#include "engine/Records/FieldList.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/PlayerStanding.h"

namespace Tovra {
namespace {

using Language::Text;

struct KnownCountry {
  std::string_view Id;
  std::string_view CashJarIcon;
  Text NameWithArticle;
};

// The first row also lends its icon to countries that are not listed, so whatever stands in front
// must suit them too.
constexpr KnownCountry KnownCountries[] = {
    {"Tutorial", "ui_item_cash_2", Text{"country-the-1", "the United States"}},
    {"1", "ui_item_cash_2", Text{"country-the-1", "the United States"}},
    {"2", "ui_item_cash_canadian_2", Text{"country-the-2", "Canada"}},
    {"3", "ui_item_cash_europe_2", Text{"country-the-3", "Europe"}},
    {"4", "ui_item_cash_moon_2", Text{"country-the-4", "the Moon"}},
    {"5", "ui_item_cash_uk_2", Text{"country-the-5", "Great Britain & Ireland"}},
    {"6", "ui_item_cash_australia_2", Text{"country-the-6", "Australia & New Zealand"}},
    {"7", "ui_item_cash_mars_2", Text{"country-the-7", "Mars"}},
};

// Null for an id that is not in the table; each caller brings its own fallback.
const KnownCountry* FindKnown(std::string_view id) {
  for (const KnownCountry& known : KnownCountries) {
    if (known.Id == id) return &known;
  }
  return nullptr;
}

}  // namespace

void CountrySetting::Fields(Engine::FieldList& f) {
  f("id", Id);
  f("name", Name.English);
  f("locations", Locations);
  f("plotMilestones", PlotMilestones);
  f("dispensaryMilestones", DispensaryMilestones);
  f("processingMilestones", ProcessingMilestones);
  f("unlockCost", _unlockCost);
  f("unlockCurrency", UnlockCostCountryCurrency);
  f("cashIcon", CashIconName);
  f("flagIcon", FlagIconName);
  f("namea", NameAbbreviation);
  f("travelAnimation", travelAnimation);
}

std::string CountrySetting::ShortName() const {
  return Language::Lookup("country-short-" + NameAbbreviation, NameAbbreviation);
}

std::string_view CountrySetting::CashJarIconName() const {
  if (const KnownCountry* known = FindKnown(Id)) return known->CashJarIcon;
  Quelmar::Dev::LogError("unknown cash stack icon for country: " + Id);
  return KnownCountries[0].CashJarIcon;
}

// An unknown id quietly becomes "this Country", whereas the icon lookup above logs an error.
std::string CountrySetting::NameWithArticle() const {
  const KnownCountry* known = FindKnown(Id);
  return Language::Lookup(known ? known->NameWithArticle : Text{"country-the-other", "this Country"});
}

int CountrySetting::TokinsPerMilestone() const {
  // The test for an empty list must come first, because front() on an empty vector is undefined.
  if (Locations.empty() || !PlayerStanding::Current().FindLocation(Locations.front())) return 1;
  const auto& location = GameSettingsManager::FindLocation(Locations.front());
  return location ? location->TokinsPerMilestone : 1;
}

int CountrySetting::ManagerCount() const {
  return static_cast<int>(GameSettingsManager::FindManagersForCountry(Id).size());
}

// Adds up location by location, so a strain found at two of them counts twice.
int CountrySetting::StrainCount() const {
  std::size_t count = 0;
  for (const std::string& id : Locations) count += GameSettingsManager::FindStrainsByLocation(id).size();
  return static_cast<int>(count);
}

}  // namespace Tovra
