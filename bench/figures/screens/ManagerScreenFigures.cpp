/*
 * Registers the cost of the managers' list and of one manager's details in a world enlarged to 100
 * managers. FillUpManagers works on a reread copy of the config, adds clones of existing managers
 * along with their upgrade rows, makes the result current, and then gives all of them a level in
 * the state.
 */
#include "bench/figures/Figure.h"
#include "bench/figures/screens/ScreenTrial.h"
#include "bench/samples/Reread.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/GameState.h"

namespace Bench {
namespace {

using namespace Tovra;

constexpr std::size_t ManagerCount = 100;
constexpr std::size_t FirstCountrysManagers = 12;

// All that are added work in the first country, whose lists so grow to twenty cards and more.
void FillUpManagers() {
  const auto world = Reread(GameConfigData::CurrentData());
  auto& settings = world->Settings;
  // A copy of the list: the loop below appends to the original, which would invalidate an
  // iteration over it.
  const auto upgrades = settings.ManagerUpgrades;
  for (std::size_t number = 0; settings.Managers.size() < ManagerCount; number++) {
    // The models are taken in turn from the first 12 rows, so number 13 clones row 1 and is called
    // "Extra13". Clones go to the end, which leaves the models in their places. At least 12
    // managers must be there to begin with.
    const auto manager = Engine::MakePtr<ManagerSetting>(*settings.Managers[number % FirstCountrysManagers]);
    // The exchange renames the clone and returns the model's key, by which the upgrade rows to be
    // cloned are found.
    const std::string model = std::exchange(manager->Key, "Extra" + std::to_string(number));
    settings.Managers.push_back(manager);
    for (const auto& upgrade : upgrades) {
      if (upgrade->ManagerId != model) continue;
      settings.ManagerUpgrades.push_back(Engine::MakePtr<ManagerUpgradeSettings>(*upgrade));
      settings.ManagerUpgrades.back()->ManagerId = manager->Key;
    }
  }
  // The states are made after this, when the new keys already belong to the current document.
  GameConfigData::Replace(Reread(world));
  for (const auto& manager : settings.Managers)
    GameStateManager::State()->FindOrCreateManagerState(manager->Key)->Level = 2;
}

const ScreenTrial List{FillUpManagers, "PopupManagers"};
const ScreenTrial Details{FillUpManagers, "PopupManagerDetails", {.Key = "Manager11"}};

const FigureRegistration OpenList({"screens", "managers-open", 1.2, [] { return List.OpenOverClosed(); }});
const FigureRegistration OpenDetails({"screens", "manager-details-open", 1.2,
                                      [] { return Details.OpenOverClosed(); }});
const FigureRegistration First({"screens", "managers-first-opening", 3, [] { return List.FirstOpening(); }});
const FigureRegistration Second({"screens", "managers-second-opening", 1,
                                 [] { return List.SecondOpening(); }});

}  // namespace
}  // namespace Bench
