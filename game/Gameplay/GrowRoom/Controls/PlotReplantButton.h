#pragma once

#include "game/Gameplay/GrowRoom/Controls/PlotButton.h"

namespace Tovra {

// While the replanting mode is on, shows what a planted table earns and leads to its details.
class PlotReplantButton final : public PlotButton {
 public:
  void Refresh() override;

  void ReplantButtonClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void ForgetTexts() override { _shownRate = -1; }

  Engine::Ref<Engine::SceneObject> _root;
  Engine::Ref<Engine::Label> _ppsLabel, _detailsLabel;
  double _shownRate = -1;
};

}  // namespace Tovra
