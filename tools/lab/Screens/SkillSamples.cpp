/*
 * Brings the skill tree into a known state and shows the tree, a skill's details or the lab's
 * information on top of it. Research does the preparing for the tree and the details: it resets
 * the tree, levels skills in rounds and leaves a small number of points. The tree and the points
 * are shared by the samples, so the order of preparing, showing and resetting matters.
 */
#include "engine/Scene/Search.h"
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Skills/PopupSkillDetails.h"
#include "game/UI/Popup/Skills/PopupSkillTree.h"
#include "tools/lab/GameStages.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// A few first skills, or most of the tree with some at their top level.
void Research(bool isLong) {
  for (const char* country : {"2", "3", "4"}) {
    if (isLong) State().FindOrCreateCountryState(country)->IsUnlocked = true;
  }
  CurrentSkillTree::Reset();
  // Plenty for the levels below, so that points do not decide how far the tree gets. The number to
  // be shown is set after the loop.
  State().Business->SkillPoints = 2000;
  // A round gives a skill one level at most, and asks again whether it is unlocked, so skills
  // opened by an earlier round join in later.
  for (int round = 0; round < (isLong ? 10 : 2); round++) {
    for (const auto& skill : CurrentSkillTree::Skills()) {
      const Engine::Ptr<SkillState> record = SkillTreeManager::FindSkillState(skill->Key);
      // The long limit falls with the rounds: column 7 for rounds 0 to 2, 6 for 3 to 5, 5 for 6 to
      // 8 and 4 for round 9. Columns up to 4 can thus gain ten levels, column 5 nine, column 6 six
      // and column 7 three.
      if (record && record->IsUnlocked() && skill->Col <= (isLong ? 7 - round / 3 : 2)) record->LevelUp();
    }
  }
  State().Business->SkillPoints = isLong ? 9 : 2;
}

void ShowTree(bool isLong) {
  Research(isLong);
  Screens::Show("PopupSkillTree");
}

void ShowReset(bool isLong) {
  ShowTree(isLong);
  Engine::FindBelow<ResearchLab>(PopupSkillTree::Instance()->Object())->ShowResetConfirm();
}

void ShowSkill(bool isLong) {
  Research(false);
  Screens::Show("PopupSkillDetails", {.Key = isLong ? "SkillCollectorSpeed" : "SkillTapPower"});
}

void ShowPurchase(bool) {
  Research(false);
  // Has to follow Research, which leaves 2 points. The purchase is then clicked with none.
  State().Business->SkillPoints = 0;
  Screens::Show("PopupSkillDetails", {.Key = "SkillTapPower"});
  PopupSkillDetails::Instance()->PurchaseClicked();
}

void ShowLocked(bool isLong) {
  State().FindOrCreateCountryState("2")->IsUnlocked = true;
  Screens::Show("PopupSkillLabInfo", {.Key = isLong ? "SkillProfit2" : "SkillProfit5"});
}

void ShowThatAllIsDone(bool) {
  // Comes before Show, and the reset after it, so that the popup opens while everything is
  // learned.
  LearnEverything();
  Screens::Show("PopupSkillLabInfo");
  // Other samples show research points.
  CurrentSkillTree::Reset();
}

const ScreenSampleRegistration SkillSamples[] = {
    {"PopupSkillTree", ShowTree},
    {"PopupSkillTree resetting", ShowReset},
    {"PopupSkillDetails", ShowSkill},
    {"PopupSkillDetails buying", ShowPurchase},
    {"PopupSkillLabInfo", [](bool) { Screens::Show("PopupSkillLabInfo"); }},
    {"PopupSkillLabInfo complete", ShowThatAllIsDone},
    {"PopupSkillLabInfo closed", [](bool) { Screens::Show("PopupSkillLabInfo", {.Key = "Unlock-Root"}); }},
    {"PopupSkillLabInfo skill", ShowLocked}};

}  // namespace
}  // namespace Tools::Lab
