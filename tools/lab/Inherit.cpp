/*
 * Plays a scripted game under the configuration that its arguments name, then carries its state
 * over to the built-in configuration and checks that the player is no worse off. The state is
 * counted, written as JSON, read back after the settings are replaced, repaired and counted again.
 * Both counts go by the settings in force at the time, so the order of these steps in Inherit is
 * essential. CountLosses prints each loss, and any loss ends the verb with an exception.
 */
#include <algorithm>
#include <cstdio>
#include <map>
#include <stdexcept>

#include "engine/Records/Json.h"
#include "game/Core/Money.h"
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/StateRepairs.h"
#include "game/Saving/SavedGame.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/PowerStation/PowerStationQueries.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedGuidance.h"
#include "tools/lab/ConfigText.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Timeline/ScriptedGame.h"
#include "tools/lab/Timeline/Shopping.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// By name: what he has reached, and how often his cash covers what he could buy next.
struct Belongings {
  // A town or country that he owns stands here under its own name with 1, so its disappearance
  // shows like a lost level.
  std::map<std::string, double> Levels;
  // Cash divided by price: 300 in hand for something that costs 200 make 1.5. From 1 up he can
  // pay.
  std::map<std::string, double> Means;
};

// The keys are made of the town's English name, so both configurations must call it the same, or
// its levels count as lost.
void CountTown(const GrowLocationState& town, Belongings& all) {
  const std::string name = town.LocationSetting()->Name.English;
  all.Levels[name] = 1;
  all.Levels[name + ": renovations"] = town.PrestigeCount;
  all.Levels[name + ": rows"] = town.ExpansionsAdded;
  all.Levels[name + ": bottler"] = town.ProcessingRoom->Level;
  all.Levels[name + ": shop"] = town.Dispensary->Level;
  for (const auto& table : town.AssignedPlots())
    all.Levels[name + ": table " + std::to_string(table->Index)] = table->Level;

  const double cash = town.countryState()->Cash();
  if (const auto& renovation = town.NextPrestige())
    all.Means[name + ": renovation"] = cash / renovation->Cost();
  if (RoomExpansion::IsForSale(town)) all.Means[name + ": row"] = cash / RoomExpansion::Price(town);
}

Belongings Count() {
  Belongings all;
  // Towns without a setting are left out. If that is so only in the second count, all that was
  // reached there reads as lost.
  for (const auto& [id, town] : State().Business->AllGrowLocationsState) {
    if (town->IsUnlocked && town->LocationSetting()) CountTown(*town, all);
  }
  for (const auto& country : GameSettingsManager::Settings().Countries) {
    const auto& state = State().FindCountryState(country->Id);
    if (state && state->IsUnlocked) {
      all.Levels["Country " + country->Name.English] = 1;
      all.Levels["Power of " + country->Name.English] = PowerStationQueries::GetLevel(country->Id);
      for (const std::string& id : country->Locations) {
        const auto& town = State().FindLocationState(id);
        const auto& setting = GameSettingsManager::FindLocation(id);
        if (!town || !town->IsUnlocked)
          all.Means["Town " + setting->Name.English] = state->Cash() / setting->UnlockCost();
      }
    } else if (const auto& payer = State().FindCountryState(country->UnlockCostCountryCurrency)) {
      all.Means["Ticket to " + country->Name.English] = payer->Cash() / country->UnlockCost();
    }
  }
  for (const auto& [key, card] : State().Business->AllStrains) all.Levels[key] = card->Level;
  for (const auto& [key, card] : State().Business->AllManagers) all.Levels[key] = card->Level;
  for (const auto& [key, card] : State().Business->AllSkills) all.Levels[key] = card->Level;
  return all;
}

int CountLosses(const Belongings& before, const Belongings& after) {
  int losses = 0;
  const auto tell = [&](const std::string& name, double had, double has) {
    std::printf("lost: %s, %g before and %g now\n", name.c_str(), had, has);
    losses++;
  };
  // A name that is gone now counts as level 0, so a level of 0 can't be lost.
  for (const auto& [name, level] : before.Levels) {
    const auto now = after.Levels.find(name);
    const double has = now == after.Levels.end() ? 0 : now->second;
    if (has < level) tell(name, level, has);
  }
  // Only what he could pay before and can't pay now is a loss: 1.2 that becomes 0.8, but not 0.9
  // that becomes 0.5. A price that is no longer asked is none either.
  for (const auto& [name, share] : before.Means) {
    const auto now = after.Means.find(name);
    if (share >= 1 && now != after.Means.end() && now->second < 1) tell(name, share, now->second);
  }
  return losses;
}

// So that the price of the next ticket is one that he can just pay.
void SaveUpForTicket() {
  // His cash is never lowered. Where one currency pays for several tickets, the dearest one
  // decides.
  for (const auto& country : GameSettingsManager::Settings().Countries) {
    const auto& state = State().FindCountryState(country->Id);
    const auto& payer = State().FindCountryState(country->UnlockCostCountryCurrency);
    if (payer && payer->IsUnlocked && !(state && state->IsUnlocked))
      payer->SetCash(std::max(payer->Cash(), country->UnlockCost()));
  }
}

}  // namespace

void Inherit(Engine::Arguments& arguments) {
  ScriptedGame game(arguments);
  Shopping shopping;
  for (const Visit& visit : game.Visits()) {
    game.player().Play(visit);
    shopping.WalkThrough();
  }
  // This must come before the count and the save. A share of exactly 1 falls below 1 as soon as
  // the built-in ticket costs more.
  SaveUpForTicket();
  const Belongings before = Count();
  const std::string save = Engine::Json::Write(State());

  GameConfigData::Replace(GameConfigData::Parse(BuiltInConfigText()));
  GameStateManager::SetState(SavedGame::Parse(save));
  // Repairs run before the second count, so a level that they give back is not reported.
  StateRepairs::RunAll();
  const int losses = CountLosses(before, Count());
  std::printf("%zu levels and %zu prices of day %d compared\n", before.Levels.size(), before.Means.size(),
              game.Days());
  std::fflush(stdout);
  game.ExpectNoErrors();
  if (losses > 0) throw std::runtime_error("a player of that world loses something in this one");
}

}  // namespace Tools::Lab
