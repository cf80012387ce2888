/*
 * Registers the cost of the two card albums, the skill tree and the details of one skill. Each
 * ScreenTrial pairs a function that fills the state with the screen to show. The trial calls that
 * function while it sets up its game, so the functions here may rely on a current state and
 * settings. The registrations then pick which of the trial's measurements to take: open against
 * closed, the first opening, or a later one.
 */
#include "bench/figures/Figure.h"
#include "bench/figures/screens/ScreenTrial.h"
#include "game/Core/RateMarks.h"
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"

namespace Bench {
namespace {

using namespace Tovra;

// Every third card is still missing, so that both albums have all their sections.
void CollectCards() {
  GameState& state = *GameStateManager::State();
  const GameSettings& settings = GameSettingsManager::Settings();
  // Levels run 0, 1, 2, 0, 1, 2 along the list, and a card at level 0 counts as missing. The
  // managers start again from 0 with an index of their own.
  for (int index = 0; const auto& strain : settings.Strains)
    state.FindOrCreateStrainState(strain->Key)->Level = index++ % 3;
  for (int index = 0; const auto& manager : settings.Managers)
    state.FindOrCreateManagerState(manager->Key)->Level = index++ % 3;
  // The levels were written straight into the records, so the change is announced by hand.
  RateMarks::EverythingChanged();
}

void ResearchEverything() {
  // Enough points up front that the rounds below have something to spend.
  GameStateManager::State()->Business->SkillPoints = 5000;
  // Skills that are still locked are passed over. Going round again lets a skill that was unlocked
  // by a raise in one round be raised in the next. No skill gets more than 12 raises here.
  for (int round = 0; round < 12; round++) {
    for (const auto& skill : CurrentSkillTree::Skills()) {
      // A skill without a record yields null and is skipped.
      const Engine::Ptr<SkillState> record = SkillTreeManager::FindSkillState(skill->Key);
      if (record && record->IsUnlocked()) record->LevelUp();
    }
  }
}

// The trials live at namespace scope, so the lambdas below can use them without a capture. They
// stand above the registrations because objects in one source file are initialised from top to
// bottom.
const ScreenTrial Strains{CollectCards, "PopupStrains"};
const ScreenTrial Managers{CollectCards, "PopupManagerCollection"};
const ScreenTrial Tree{ResearchEverything, "PopupSkillTree"};
// The request's key names the skill whose details are shown.
const ScreenTrial Skill{ResearchEverything, "PopupSkillDetails", {.Key = "SkillProfit1"}};

const FigureRegistration OpenStrains({"screens", "strain-album-open", 1.2,
                                      [] { return Strains.OpenOverClosed(); }});
const FigureRegistration FirstStrains({"screens", "strain-album-first-opening", 3,
                                       [] { return Strains.FirstOpening(); }});
const FigureRegistration SecondStrains({"screens", "strain-album-second-opening", 1,
                                        [] { return Strains.SecondOpening(); }});
const FigureRegistration OpenManagers({"screens", "manager-album-open", 1.2,
                                       [] { return Managers.OpenOverClosed(); }});
const FigureRegistration FirstManagers({"screens", "manager-album-first-opening", 3,
                                        [] { return Managers.FirstOpening(); }});
const FigureRegistration SecondManagers({"screens", "manager-album-second-opening", 1,
                                         [] { return Managers.SecondOpening(); }});
const FigureRegistration OpenTree({"screens", "skill-tree-open", 1.2, [] { return Tree.OpenOverClosed(); }});
const FigureRegistration FirstTree({"screens", "skill-tree-first-opening", 3,
                                    [] { return Tree.FirstOpening(); }});
const FigureRegistration SecondTree({"screens", "skill-tree-second-opening", 1,
                                     [] { return Tree.SecondOpening(); }});
const FigureRegistration OpenSkill({"screens", "skill-details-open", 1.2,
                                    [] { return Skill.OpenOverClosed(); }});

}  // namespace
}  // namespace Bench
