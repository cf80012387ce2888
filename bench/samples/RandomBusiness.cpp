/*
 * Builds larger worlds and random businesses for benchmarks. MakeWorldOf lengthens the settings by
 * copies of the last location and returns them as a newly parsed document. StartRandomBusiness
 * puts a new state in place of the shared one and lets Builder deal cards and build locations in
 * it. All chance comes from the caller's generator, so the order of the draws is part of the
 * result.
 */
#include "bench/samples/RandomBusiness.h"

#include "engine/Records/Json.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Player/FriendState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"

namespace Bench {
namespace {

using namespace Tovra;
using Engine::MakePtr;

// Writing and parsing gives a copy with rows and tables of its own, so renaming them leaves the
// source untouched.
void AddCopyOfLastLocation(GameSettings& world, const std::string& id) {
  const auto copy = Engine::Json::Parse<Engine::Ptr<LocationGameSettings>>(
      Engine::Json::Write(world.LocationSettings.back()));
  // Curves are found by location id, so each is entered again under the new one. This must come
  // before the copy is renamed, while its LocationId still names the source.
  for (const char* curve :
       {"bottlingProduction_", "bottlingLevel_", "dispensaryProfit_", "dispensaryLevel_"}) {
    world.Curves.Set(curve + id, *world.Curves.Find(curve + copy->LocationId));
  }
  copy->LocationId = id;
  copy->Order++;
  for (const auto& row : copy->AllPlotGroups) {
    // The ids of rows and tables contain that of the location: row 3 of location 12 becomes l12r3.
    row->LocationId = id;
    row->PlotGroupId = 'l' + id + 'r' + std::to_string(row->Index);
  }
  for (const auto& plot : copy->AllPlots) {
    plot->LocationId = id;
    plot->Key = 'l' + id + 'p' + std::to_string(plot->Index);
  }
  world.LocationSettings.push_back(copy);
  world.Countries.back()->Locations.push_back(id);
}

// Binds to the settings and the shared state when it is made, so both must be in place by then and
// stay until it is done.
class Builder {
 public:
  Builder(double fullness, Engine::RandomGenerator& random) : _fullness(fullness), _random(random) {}

  void DealCards() {
    for (const auto& strain : _world.Strains) {
      // Range leaves out its upper end, so levels go from 0 to 7; for skills one is added to let
      // the highest level occur.
      if (Happens()) _game.FindOrCreateStrainState(strain->Key)->Level = _random.Range(0, 8);
    }
    for (const auto& manager : _world.Managers) {
      if (Happens()) _game.FindOrCreateManagerState(manager->Key)->Level = _random.Range(0, 8);
    }
    for (const auto& skill : _world.Skills) {
      if (Happens())
        _game.Business->AllSkills.Set(skill->Key, MakePtr<SkillState>(skill->Key))->Level =
            _random.Range(0, skill->MaxUpgradeLevel() + 1);
    }
    // The number is drawn once, before the loop, and lies between 0 and 59.
    for (int friends = _random.Range(0, 60); friends > 0; friends--)
      _game.Account->Friends.push_back(MakePtr<FriendState>());
    _game.Commerce->HasPurchasedPermanentProfitMult = Happens();
    for (const auto& boost : _world.ConsumableBoosts) {
      if (Happens()) ConsumableBoostManager::ActivateBoost(*boost);
    }
  }

  // Rooms, rows and tables are each left to chance, so a location may be open and yet have empty
  // tables or rooms without a manager.
  void Build(const LocationGameSettings& setting) {
    GrowLocationState& location = *_game.FindOrCreateLocationState(setting.LocationId);
    location.IsUnlocked = true;
    location.PrestigeCount = _random.Range(0, 6);
    const auto staff = [&](auto& room, ManagerRoles role) {
      room.SetIsAutomated(Happens());
      room.AddLevels(_random.Range(0, 400));
      room.SetManagerId(Hire(location, role));
    };
    staff(*location.ProcessingRoom, ManagerRoles::StockRoom);
    staff(*location.Dispensary, ManagerRoles::Dispensary);
    location.GrowRoom->SetIsAutomated(Happens());
    for (const auto& row : setting.PlotGroups()) {
      if (Happens())
        location.GrowRoom->FindOrCreatePlotGroup(row->PlotGroupId)
            ->SetManagerId(Hire(location, ManagerRoles::GrowRoom));
    }
    for (const auto& table : setting.Plots()) {
      if (!Happens()) continue;
      PlotState& plot = *location.FindOrCreatePlot(table->Index);
      plot.SetStrainKey(AnyOf(_world.Strains)->Key);
      plot.AddLevels(_random.Range(0, 200));
    }
    // One location in five gets this boost, however full the business is.
    if (_random.Value() < 0.2) GlobalAdBoostManager::ExtendLocationBoost(setting.LocationId, BoostSeconds());
  }

 private:
  // With a fullness of 0.3, about three in ten things are there.
  bool Happens() { return _random.Value() < _fullness; }
  double BoostSeconds() { return 40'000 * _random.Value(); }
  template <class Records>
  const typename Records::value_type& AnyOf(const Records& records) {
    return records[_random.Range(0, static_cast<int>(records.size()))];
  }

  // Draws until it meets a manager of the role who is new to the location; an unchanged count
  // shows that he was there before. The loop ends only with such a find, so the settings need at
  // least as many managers of a role as a location has places for it. A result of 0 leaves the
  // place empty.
  int Hire(GrowLocationState& location, ManagerRoles role) {
    if (!Happens()) return 0;
    while (true) {
      const ManagerSetting& setting = *AnyOf(_world.Managers);
      const std::size_t before = location.Managers.size();
      if (setting.Role != role) continue;
      const ManagerLocationState& manager = *location.FindOrCreateManager(setting);
      if (location.Managers.size() == before) continue;
      if (Happens()) TimerManager::Instance()->SetTimeLeft(manager.ActiveTimerId(), BoostSeconds());
      return manager.ManagerId;
    }
  }

  double _fullness;
  Engine::RandomGenerator& _random;
  const GameSettings& _world = GameSettingsManager::Settings();
  GameState& _game = *GameStateManager::State();
};

}  // namespace

Engine::Ptr<GameConfigData> MakeWorldOf(int locations) {
  const auto document = GameConfigData::ConfigDataFromBuild();
  GameSettings& world = document->Settings;
  // The list ends up one longer than the number asked for, and its length before each addition is
  // the new id: for 30 locations it grows to 31 entries, the last with id 30. A list that is
  // already long enough stays as it is.
  while (std::ssize(world.LocationSettings) <= locations)
    AddCopyOfLastLocation(world, std::to_string(world.LocationSettings.size()));
  // Only a document that is read gets its indexes.
  return GameConfigData::Parse(Engine::Json::Write(document));
}

// The current location is drawn from the first ones, the same that are built below, so the player
// stands at an open one. More locations than the settings have lead to an exception from at.
void StartRandomBusiness(const BusinessSize& size, Engine::RandomGenerator& random) {
  const auto& locations = GameSettingsManager::Settings().LocationSettings;
  GameStateManager::SetState(MakePtr<GameState>());
  GameStateManager::State()->Account->Options = MakePtr<OptionsState>();
  GameStateManager::State()->CurrentLocationId = locations.at(random.Range(0, size.Locations))->LocationId;
  Builder builder(size.Fullness, random);
  builder.DealCards();
  for (int i = 0; i < size.Locations; i++) builder.Build(*locations.at(i));
  // Many levels were written as plain fields, so all rates are marked as changed once the building
  // is done.
  RateMarks::EverythingChanged();
}

}  // namespace Bench
