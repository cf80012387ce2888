/*
 * Gives the research popups of the main game and of an event one shared body, which leaves the
 * work to a ResearchLab and redraws it when skills or points change.
 */
#pragma once

#include "engine/Records/FieldList.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/Skills/ResearchLab.h"

namespace Tovra {

template <class T>
class SkillTreeScreen : public BasePopup<T> {
 public:
  void OnBeforeShow() override {
    // The lab ties its subscriptions to this showing and settles its board before refreshing is
    // set up.
    Lab->Begin(this->Showing());
    this->KeepFresh([this] { Lab->Refresh(); },
                    {GameEvents::OnSkillLevelUp, GameEvents::OnSkillUnlocked, CurrentSkillTree::Points});
  }
  void Fields(Engine::FieldList& f) {
    Popup::Fields(f);
    f("Lab", Lab);
  }

  Engine::Ref<ResearchLab> Lab;
};

// The research lab of the main game.
class PopupSkillTree final : public SkillTreeScreen<PopupSkillTree> {};

// That of a skill-tree event.
class PopupEventSkillTree final : public SkillTreeScreen<PopupEventSkillTree> {};

}  // namespace Tovra
