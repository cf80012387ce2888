/*
 * Measures three strain popups over game data that FillUpStrains has swelled to 150 strains. The
 * trials hold that function as a pointer and the registrations hold lambdas, so nothing is filled
 * until a figure runs.
 */
#include "bench/figures/Figure.h"
#include "bench/figures/screens/ScreenTrial.h"
#include "bench/samples/Reread.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"

namespace Bench {
namespace {

using namespace Tovra;

constexpr std::size_t StrainCount = 150;

void FillUpStrains() {
  const auto world = Reread(GameConfigData::CurrentData());
  auto& settings = world->Settings;
  // Each pass reads one strain and appends one, so the index stays behind the end as long as there
  // is a strain to begin with. If 40 exist, pass 40 copies the copy "Extra0" as "Extra40".
  for (std::size_t number = 0; settings.Strains.size() < StrainCount; number++) {
    const auto strain = Engine::MakePtr<StrainSetting>(*settings.Strains[number]);
    // The exchange hands back the old key, by which the levels of the copied strain are found
    // below.
    const std::string model = std::exchange(strain->Key, "Extra" + std::to_string(number));
    settings.Strains.push_back(strain);
    // Walks a copy of the list, because push_back on the list itself would invalidate the loop's
    // iterators.
    for (const auto& level : std::vector(settings.StrainProperties)) {
      if (level->StrainKey != model) continue;
      settings.StrainProperties.push_back(Engine::MakePtr<StrainPropertySetting>(*level));
      settings.StrainProperties.back()->StrainKey = strain->Key;
    }
  }
  // The swelled data goes in before any state is asked for, so the added keys are already part of
  // the current data.
  GameConfigData::Replace(Reread(world));
  for (const auto& strain : settings.Strains)
    GameStateManager::State()->FindOrCreateStrainState(strain->Key)->Level = 2;
}

const ScreenTrial Picker{FillUpStrains, "PopupPickStrainForPlot", {.PlotIndex = 1}};
const ScreenTrial Details{FillUpStrains, "PopupStrainDetails", {.Key = "Strain9"}};
const ScreenTrial Sort{FillUpStrains, "PopupAutoSort"};

const FigureRegistration OpenPicker({"screens", "strain-picker-open", 1.2,
                                     [] { return Picker.OpenOverClosed(); }});
const FigureRegistration OpenDetails({"screens", "strain-details-open", 1.2,
                                      [] { return Details.OpenOverClosed(); }});
const FigureRegistration OpenSort({"screens", "strain-sort-open", 1.2, [] { return Sort.OpenOverClosed(); }});
const FigureRegistration First({"screens", "strain-picker-first-opening", 3,
                                [] { return Picker.FirstOpening(); }});
const FigureRegistration Second({"screens", "strain-picker-second-opening", 1,
                                 [] { return Picker.SecondOpening(); }});

}  // namespace
}  // namespace Bench
