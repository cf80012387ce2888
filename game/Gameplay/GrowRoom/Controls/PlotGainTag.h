#pragma once

#include <cstdint>
#include <utility>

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

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void ForgetTexts() override { _shown = {-1, 0}; }

  Engine::Ref<PlotUpgradeButton> _upgradeButton;
  Engine::Ref<Engine::SceneObject> _gainRoot, _heldUpRoot;
  Engine::Ref<Engine::Label> _gainLabel;
  Engine::Ref<Engine::Image> _roomIcon;

  // The number of levels, and the rates that their gain was derived from.
  std::pair<int, std::uint64_t> _shown{-1, 0};
  ManagerRoles _slowest = ManagerRoles::None;
};

}  // namespace Tovra
