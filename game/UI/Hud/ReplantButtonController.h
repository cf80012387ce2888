#pragma once

#include "game/UI/Components/Freshness.h"

namespace Tovra {

// Switches the replanting mode, in which every table leads to its details and the strains can be sorted.
class ReplantButtonController final : public FreshComponent {
 public:
  static bool ShouldShowButton();

  void Refresh();

  void Toggle();
  void ShowAutoSort();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void ShowRate();

  Engine::Ref<Engine::SceneObject> _buttonRoot, _offRoot, _onRoot, _autoSortButtonRoot, _autoSortBadgeRoot;
  Engine::Ref<Engine::Label> _currentBPSLabel;
};

}  // namespace Tovra
