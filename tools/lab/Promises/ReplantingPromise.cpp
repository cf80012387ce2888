// What screens say that another strain brings, or replanting all, against what the business then earns.
#include <algorithm>
#include <set>

#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Prospect.h"
#include "game/Economy/RateEngine.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Strains/StrainChoices.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Promises/Promise.h"

namespace Tools::Lab {
namespace {

const Promise Replanting([](Session& session, Ledger& ledger) {
  using namespace Tovra;
  // No way leads to the screen there.
  if (EventManager::CurrentKind().MakesConcentrates) return;
  GameStateQuery& query = *GameStateQuery::Instance();
  if (!Screens::Show("PopupAutoSort")) return;
  session.played.game.RunFor(0.5);
  // Taken before the tap, because afterwards the present profit would already be that of the new
  // strains.
  const Prospect prospect = Prospect::OfReplanting(*BaseNonComponent::gameState()->CurrentLocationState());
  constexpr const char* Button = "PopupAutoSort/Ready/Sort";
  // Without a button to tap, or when the business does not run by itself, nothing is compared and
  // the screen is just closed again.
  if (prospect.RunsByItself() && Session::TryFind(Button)) {
    Engine::Arguments path({Button});
    session.Fingers.front().Tap(session.TakePoint(path));
    session.played.game.RunFor(0.5);
    // With 40 a second now and a gain of 10, the business has to make 50 after the tap.
    ledger.Expect("auto replant", "cash a second", prospect.Now + prospect.Gain, query.ProfitPerSecond());
  }
  Promise::CloseScreens(session);
});

// The strains' own sheets say what each makes here: together all that the tables do.
const Promise Growing([](Session&, Ledger& ledger) {
  using namespace Tovra;
  GameState& game = *BaseNonComponent::gameState();
  std::set<std::string> strains;
  double sum = 0;
  for (const auto& table : game.CurrentLocationState()->AssignedPlots()) {
    // A strain may grow on several tables while its sheet speaks for the whole place. The
    // insertion succeeds only for the first of them, so two tables of one strain add their figure
    // once.
    if (strains.insert(table->StrainKey).second)
      sum += game.FindStrainState(table->StrainKey)->CurrentProductionByLocation(game.CurrentLocationId);
  }
  ledger.Expect("strains together", game.CurrentLocationId, sum,
                GameStateQuery::Instance()->Rates().RatesOf(game.CurrentLocationId).GrowRoom);
});

// The figures in the picker.
const Promise Choosing([](Session&, Ledger& ledger) {
  using namespace Tovra;
  constexpr std::size_t MostTables = 8;
  const GrowLocationState& place = *BaseNonComponent::gameState()->CurrentLocationState();
  // Asks for the rates anew at each call, since the loop below keeps changing the strains between
  // calls.
  const auto output = [&] { return GameStateQuery::Instance()->Rates().RatesOf(place.LocationId).GrowRoom; };
  auto tables = place.AssignedPlots();
  // This is a copy of the list, so cutting it short takes no table from the place. The limit keeps
  // the work down, as every table tries all its unlocked strains.
  tables.resize(std::min(tables.size(), MostTables));
  for (const auto& table : tables) {
    // A copy of the key, since the table's own is overwritten while the choices are tried.
    const std::string before = table->StrainKey;
    const auto choices = StrainChoices::For(*table->plotSetting()).Unlocked;
    // What the rest of the room grows. If the room makes 100 and this table 30, the others make
    // 70; when another strain brings the room to 115, 45 has arrived from this table.
    const double others =
        output() - StrainStateQuery::StrainProfitPerSecondAtPlot(before, *table->plotSetting());
    for (const StrainChoice& choice : choices) {
      table->SetStrainKey(choice.Strain->Key);
      const double arrived = output() - others;
      // The last figure shrinks as the output grows: it is 0.011 for an output of 200, but 2.001
      // for 1 or less.
      ledger.Expect("strain on a table", choice.Strain->Key + " on table " + std::to_string(table->Index),
                    choice.ProfitPerSecond, arrived, 0.001 + 2 / std::max(1.0, arrived));
    }
    // The old strain has to be back before the next table is measured, or that table's figures
    // would rest on a changed room.
    table->SetStrainKey(before);
  }
});

}  // namespace
}  // namespace Tools::Lab
