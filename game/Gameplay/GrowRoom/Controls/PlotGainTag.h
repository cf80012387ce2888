#pragma once

#include "game/Economy/RateWatch.h"
#include "game/Gameplay/GrowRoom/Controls/PlotButton.h"
#include "game/Setting/ManagerRoles.h"

namespace Tovra {

class PlotUpgradeButton;

// Says below a table's upgrade button what the whole business gains by it. Where that is nothing it names the
// room that holds the business back, and a tap leads there.
class PlotGainTag final : public PlotButton {
 public:
  void Refresh() override;
  void Tapped();

  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  void ForgetTexts() override { _shownLevels = -1; }

  Engine::Ref<PlotUpgradeButton> _upgradeButton;
  Engine::Ref<Engine::SceneObject> _gainRoot, _heldUpRoot;
  Engine::Ref<Engine::Label> _gainLabel;
  Engine::Ref<Engine::Image> _roomIcon;

  RateWatch _rates;
  int _shownLevels = -1;
  ManagerRoles _slowest = ManagerRoles::None;
};

}  // namespace Tovra
