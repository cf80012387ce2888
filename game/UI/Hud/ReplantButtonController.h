#pragma once

#include "game/Core/BaseComponent.h"
#include "game/Economy/RateWatch.h"

namespace Tovra {

// Switches the replanting mode, in which every table leads to its details and the strains can be sorted.
class ReplantButtonController final : public BaseComponent {
 public:
  static bool ShouldShowButton();

  void Refresh();

  void Toggle();
  void ShowAutoSort();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  void OnModeChanged(bool isReplanting);

  Engine::Ref<Engine::SceneObject> _buttonRoot, _offRoot, _onRoot, _autoSortButtonRoot, _autoSortBadgeRoot;
  Engine::Ref<Engine::Label> _currentBPSLabel;
  RateWatch _rates;
};

}  // namespace Tovra
