/*
 * Makes thousands of random purchases while event listeners buy more in the middle of them or
 * throw, and checks that every country pays exactly for what it gets. Act performs one random
 * action, and the game events it raises lead to Interfere, which may call Act again up to three
 * levels deep. Auditor works out the price of new deliveries from the settings and compares it
 * with the spending recorded in the state. It runs at each event as well as after each action, so
 * payment and delivery have to agree whenever a listener is called.
 */
#include <cmath>
#include <map>
#include <set>

#include "engine/Core/RandomGenerator.h"
#include "game/Core/GameEvents.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

// Has a type of its own so that the main loop swallows this failure alone and any other exception
// still breaks the test.
struct ListenerFailure : std::runtime_error {
  ListenerFailure() : runtime_error("a listener fails on purpose") {}
};

// Prices whatever has been delivered since it last looked, from the configuration alone, and holds that
// against what has been paid since.
class Auditor {
 public:
  explicit Auditor(GameState& state) : _state(state) {}

  // Tables are still watched after a renovation has cleared them away.
  void Watch(const Engine::Ptr<PlotState>& plot) { Tables.emplace_back(plot, plot->Level); }
  // Notes the new amount as well, so that money handed out by the test is not taken for a payment
  // that went wrong.
  void SetCash(const std::string& countryId, double cash) {
    _state.FindOrCreateCountryState(countryId)->SetCash(cash);
    _cash[countryId] = cash;
  }

  // Consumes what it compares: the spending and earning totals go back to 0 and the cash is noted,
  // so the next call sees only what happened in between. Code that changes cash without these
  // totals has to go through SetCash.
  void Check() {
    // All deliveries are priced before any country is checked, since unlocking one country can be
    // charged to another.
    std::map<std::string, double> owed = PriceDeliveries();
    for (const auto& setting : GameSettingsManager::Settings().Countries) {
      CountryState& country = *_state.FindOrCreateCountryState(setting->Id);
      const double paid = std::exchange(country.LifeTimeSpend, 0);
      const double before = _cash[setting->Id] + std::exchange(country.LifeTimeEarning, 0);
      // The tolerance is a share of what was paid, so when nothing was paid it is 0 and any
      // delivery that has a price fails.
      EXPECT_NEAR(paid, owed[setting->Id], paid * 1e-6) << "in country " << setting->Id;
      // Payments are whole amounts.
      EXPECT_NEAR(country.Cash(), before - paid, 2 + before * 1e-12) << "in country " << setting->Id;
      EXPECT_TRUE(std::isfinite(country.Cash()) && country.Cash() >= 0) << country.Cash();
      _cash[setting->Id] = country.Cash();
    }
    EXPECT_GE(_state.Tokins(), 0);
  }

  std::vector<std::pair<Engine::Ptr<PlotState>, int>> Tables;
  // By kind of purchase.
  std::map<std::string, int> Deliveries;

 private:
  std::map<std::string, double> PriceDeliveries() {
    std::map<std::string, double> owed;
    const auto charge = [&](const char* kind, const std::string& countryId, double price) {
      owed[countryId] += price;
      Deliveries[kind]++;
    };
    // The level is held by reference and moves up as it is priced, so no level is charged twice.
    // From level 1 to 3, with an initial price of 10 and a multiplier of 2, the charge is 10 + 20
    // = 30.
    for (auto& [plot, level] : Tables) {
      if (level == plot->Level) continue;
      const auto location = _state.FindLocationState(plot->LocationId);
      const PlotSetting& setting = *GameSettingsManager::FindPlot(plot->PlotKey);
      double price = 0;
      for (; level < plot->Level; level++)
        price += setting.InitialPrice * std::pow(double{setting.PriceMultipler}, level - 1);
      // Levels on a table that is gone are worth nothing.
      if (std::ranges::count(location->Plots, plot))
        charge("levels", location->LocationSetting()->CountryId, price);
    }
    for (const auto& setting : GameSettingsManager::Settings().LocationSettings) {
      const std::string& id = setting->LocationId;
      const auto location = _state.FindLocationState(id);
      if (!location) continue;
      // Countries and locations share one set and may have the same id, such as "1"; the prefix
      // keeps them apart. A successful insert means that the unlocking has not been charged yet.
      if (location->IsUnlocked && _unlocked.insert("location " + id).second) {
        charge("location", setting->CountryId, setting->UnlockCost());
      }
      // Renovations are priced one by one, as several may have been made since the last look and
      // each number has its own cost.
      for (int& done = _renovations[id]; done < location->PrestigeCount;) {
        const double price = GameSettingsManager::FindLocationPrestige(id, ++done)->Cost();
        charge("renovation", setting->CountryId, id == TutorialLocationId ? 0 : price);
      }
    }
    for (const auto& setting : GameSettingsManager::Settings().Countries) {
      if (_state.FindOrCreateCountryState(setting->Id)->IsUnlocked && _unlocked.insert(setting->Id).second) {
        charge("country", setting->UnlockCostCountryCurrency, setting->UnlockCost());
      }
    }
    return owed;
  }

  GameState& _state;
  std::map<std::string, double> _cash;
  std::map<std::string, int> _renovations;
  std::set<std::string> _unlocked;
};

struct RandomPurchasesTest : EconomyTest {
  template <class List>
  const auto& Pick(const List& list) {
    // The upper end of Range is exclusive, so this stays within the list, which must not be empty.
    return list[random.Range(0, static_cast<int>(list.size()))];
  }

  void Fund(const std::string& countryId, double price) {
    // Nothing, just too little, the exact price, some to spare and plenty. The cap on the price
    // keeps a thousandfold of it finite, at most 1e293, as Check demands of all cash.
    const double shares[] = {0, 0.99, 1, 2.5, 1000};
    auditor.SetCash(countryId, std::min(price, 1e290) * shares[random.Range(0, 5)]);
  }

  // A listener mostly goes for the very thing that is being bought.
  void Act() {
    if (depth == 0 || random.Value() < 0.3) place = Pick(Lookups::Settings().LocationSettings);
    // Of the twelve numbers five name an action of their own, and the other seven all upgrade a
    // table, the purchase with the most ways to go wrong.
    if (depth == 0 || random.Value() < 0.5) action = random.Range(0, 12);
    const std::string id = place->LocationId;
    const auto location = locations.FindOrCreateLocationState(id);
    // Only the outermost action sets the cash. A listener has to make do with what is left, since
    // a new balance in the middle of a purchase would hide what that purchase took.
    const bool isFunded = depth == 0;

    if (action == 0) {
      if (isFunded) Fund(place->CountryId, place->UnlockCost());
      locations.UnlockGrowLocation(id);
    } else if (action == 1) {
      const auto [price, payer] = CountryManager::Instance()->GetUnlockCountryCost(place->CountryId);
      if (payer.empty()) return;
      if (isFunded) Fund(payer, price);
      CountryManager::Instance()->UnlockCountry(place->CountryId);
    } else if (action == 2) {
      if (isFunded && location->NextPrestige()) Fund(place->CountryId, location->NextPrestige()->Cost());
      const int form = id == TutorialLocationId ? 0 : random.Range(0, 3);
      form == 0 ? locations.PrestigeLocation(id) : locations.DoInstantLocationPrestige(id, form == 1);
    } else if (action == 3) {
      location->UncollectedCash = 500;
      TravelManager::Instance()->TravelTo(id, false);
    } else if (action == 4 || auditor.Tables.empty()) {
      const Engine::Ptr<PlotState> plot = location->FindOrCreatePlot(random.Range(1, 4));
      // Only a table that had no strain is added; watching one twice would charge its levels
      // twice.
      if (std::exchange(plot->StrainKey, "Strain1").empty()) auditor.Watch(plot);
    } else {
      if (depth == 0 || !table) table = Pick(auditor.Tables).first;
      place = Lookups::FindLocation(table->LocationId);
      // Counts of -1 and 0 must not deliver anything unpaid, and the largest int must not
      // overflow. The price is asked for 1 to 5000 levels, so that funding stays sensible for
      // these as well.
      const int levels = Pick(std::array{-1, 0, 1, 1, 7, 60, INT32_MAX});
      if (isFunded) Fund(place->CountryId, table->GetUpgradePriceForNextLevels(std::clamp(levels, 1, 5000)));
      locations.UpgradePlot(table, levels, ETableLevelupSource::MaxUpgrade);
    }
  }

  void Interfere() {
    auditor.Check();
    if (depth >= 3 || random.Value() < 0.5) return;
    // Thrown before the depth is raised, but it can still pass through outer calls of Interfere
    // and skip their decrement.
    if (random.Value() < 0.05) throw ListenerFailure();
    depth++;
    Act();
    depth--;
    auditor.Check();
  }

  GrowLocationManager& locations = *GrowLocationManager::Instance();
  Engine::RandomGenerator random{7};
  Auditor auditor{*state};
  Engine::Ptr<LocationGameSettings> place;
  Engine::Ptr<PlotState> table;
  int action = 0;
  int depth = 0;
};

TEST_F(RandomPurchasesTest, WhatIsPaidIsWhatIsDeliveredWhateverTheOrderAndWhateverListenersDo) {
  Engine::Lifetime listener;
  const auto interfere = [this](const auto&...) { Interfere(); };
  GameEvents::OnCashChanged.Subscribe(listener, interfere);
  GameEvents::OnCashRemoved.Subscribe(listener, interfere);
  GameEvents::OnCashAdded.Subscribe(listener, interfere);
  GameEvents::OnPlotMilestoneReached.Subscribe(listener, interfere);
  GameEvents::OnPlotUpgraded.Subscribe(listener, interfere);
  GameEvents::OnBeforeLocationChange.Subscribe(listener, interfere);
  GameEvents::OnLocationChanged.Subscribe(listener, interfere);
  GameEvents::OnPrestige.Subscribe(listener, interfere);
  StandAt("Tutorial");

  for (int call = 0; call < 8000 && !HasFailure(); call++) {
    SCOPED_TRACE(call);
    // Repairs the depth after a failure that skipped its decrement, and after the 1 set below.
    depth = 0;
    try {
      Act();
    } catch (const ListenerFailure&) {
    }
    auditor.Check();
    // Whatever is raised during the frames then counts as a listener's doing: it aims at the last
    // purchase and gets no fresh cash.
    depth = 1;
    RunFrames();
  }

  // Guards against a run that passes because hardly anything was bought. The seed is fixed, so
  // these counts change only when the game or the draws do.
  EXPECT_GT(auditor.Deliveries["levels"], 500);
  EXPECT_GT(auditor.Deliveries["renovation"], 50);
  EXPECT_GT(auditor.Deliveries["location"], 15);
  EXPECT_GT(auditor.Deliveries["country"], 5);
  EXPECT_THAT(TakeLog(), testing::Each(testing::ContainsRegex("on purpose|go back to Tutorial")));
}

}  // namespace
}  // namespace Tovra
