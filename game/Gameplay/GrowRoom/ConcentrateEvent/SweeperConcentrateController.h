#pragma once

#include "game/Gameplay/GrowRoom/SweeperController.h"

namespace Tovra {

class ConcentrateMachine;

// Empties all baskets of a row in one round, and tosses the lot into the row's machine.
class SweeperConcentrateController final : public SweeperController {
 private:
  Engine::Ref<PlotComponent> PickPlotToLoad() override { return FindNextPlot(-1); }
  Engine::Ref<PlotComponent> PickFurtherPlot() override { return FindNextPlot(LastLoadedPlotIndex()); }
  Engine::Vector2 UnloadPosition() const override;
  void Toss(const Engine::Sprite* bud, double amount) override;

  Engine::Ref<PlotComponent> FindNextPlot(int afterIndex) const;
  ConcentrateMachine& Machine() const;
};

}  // namespace Tovra
