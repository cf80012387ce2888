/*
 * Runs the board of a research screen and the reset that returns the spent points for gems. Begin
 * belongs at the start of each showing, as it subscribes to level-ups and unlocks on that
 * showing's behalf. Those events animate single nodes, while Refresh redraws the board and decides
 * about the reset button. A reset goes from ShowResetConfirm to OnResetConfirm, which asks for the
 * gems and leaves the reset to the payment's callback.
 */
#include "game/UI/Popup/Skills/ResearchLab.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Tweens/Sequence.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Cards/SkillState.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Shortfall.h"
#include "game/UI/Popup/Skills/SkillTreeBoard.h"
#include "game/UI/Popup/Skills/SkillTreeNode.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ResearchLab> RegisteredResearchLab;

// The light runs on once the star that has opened them is there.
constexpr float SecondsToNeighbours = 0.75f;

// Each tree has its own word for its points.
std::string ResetDescription() {
  return CurrentSkillTree::IsOfEvent()
             ? Language::Lookup(
                   "event-reset-research-desc",
                   "Your {0} Event Research Points will be returned and all research will be reset.")
             : Language::Lookup("reset-research-desc",
                                "Your {0} Research Points will be returned and all research will be reset.");
}

}  // namespace

void ResearchLab::Begin(const Engine::Mortal& showing) {
  _resetConfirmRoot->SetActive(false);
  Board->Settle();
  GameEvents::OnSkillLevelUp.Subscribe(showing, [this](const Engine::Ptr<SkillState>& skill) {
    // A reset tells of records that are gone, and is drawn as a whole.
    if (SkillTreeManager::FindEventOrMainSkillState(skill->Key) != skill) return;
    if (const auto node = Board->FindNodeBySkillId(skill->Key)) node->OnLevelUp();
  });
  GameEvents::OnSkillUnlocked.Subscribe(
      showing, [this, &showing](const Engine::Ptr<SkillTreeSetting>& skill) {
        const auto node = Board->FindNodeBySkillId(skill->Key);
        // A skill that has no node on this board is passed over.
        if (!node) return;
        // The node hears at once that it is about to open and 0.75 seconds later that it has. The
        // lines are refreshed with the second step, so they change together with the node.
        node->AwaitUnlocking();
        Engine::Sequence(showing).Wait(SecondsToNeighbours).Call([this, node] {
          // Checked again, as the node may have gone during the wait.
          if (!node) return;
          node->OnUnlocked();
          Board->RefreshLines();
        });
      });
}

void ResearchLab::Refresh() {
  Board->Refresh();
  // Whoever has learned everything would pay gems to learn it again.
  const bool hasAll = !CurrentSkillTree::IsOfEvent() && CurrentSkillTree::IsHomeComplete();
  _resetButtonRoot->SetActive(CurrentSkillTree::PointsSpent() > 0 && !hasAll);
}

void ResearchLab::ShowInfoPopup() { Screens::Show("PopupSkillLabInfo"); }

void ResearchLab::ShowResetConfirm() {
  SoundManager::Play("Pop-In");
  _resetDescriptionLabel->SetText(Strings::Format(
      ResetDescription(), {NumberFormat::LetterSuffix(CurrentSkillTree::PointsSpent(), 1, false)}));
  // Shown for information; OnResetConfirm asks for the price again when it charges.
  _resetGemCost->SetText(std::to_string(CurrentSkillTree::ResetPrice()));
  _resetConfirmRoot->SetActive(true);
}

void ResearchLab::HideResetConfirm() {
  SoundManager::Play("Pop-Out");
  _resetConfirmRoot->SetActive(false);
}

void ResearchLab::OnResetConfirm() {
  // The second tap of an eager finger finds nothing to reset.
  if (CurrentSkillTree::PointsSpent() < 1) return;
  // The question closes whether or not the gems are spent. If SpendGems returns false, the success
  // message below is left out.
  HideResetConfirm();
  if (!Shortfall::SpendGems(CurrentSkillTree::ResetPrice(), "SkillTreeReset", "SkillTree",
                            [] { CurrentSkillTree::Reset(); }))
    return;
  Say("reset-research-complete", "Your research has been reset!");
}

void ResearchLab::Fields(Engine::FieldList& f) {
  f("Board", Board);
  f("ResetButtonRoot", _resetButtonRoot);
  f("ResetConfirmRoot", _resetConfirmRoot);
  f("ResetDescriptionLabel", _resetDescriptionLabel);
  f("ResetGemCost", _resetGemCost);
  // The methods are listed under text names like the fields, so whatever looks them up depends on
  // the text and not on the C++ name.
  f("ShowInfoPopup", &ResearchLab::ShowInfoPopup);
  f("ShowResetConfirm", &ResearchLab::ShowResetConfirm);
  f("HideResetConfirm", &ResearchLab::HideResetConfirm);
  f("OnResetConfirm", &ResearchLab::OnResetConfirm);
}

}  // namespace Tovra
