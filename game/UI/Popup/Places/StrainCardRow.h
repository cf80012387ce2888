/*
 * Holds its own copy of the strains last passed to Show and serves them as the list's data, so a
 * later refresh needs nothing from the caller.
 */
#pragma once

#include <vector>

#include "game/Setting/Forward.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

class StrainInfoComponent;

// The cards of some strains.
class StrainCardRow final : public UIListController<StrainInfoComponent, Engine::Ptr<StrainSetting>> {
 public:
  void Show(std::vector<Engine::Ptr<StrainSetting>> strains);

 private:
  std::vector<Engine::Ptr<StrainSetting>> GetDataItems() override { return _strains; }
  void RefreshDisplayItem(StrainInfoComponent& card, const Engine::Ptr<StrainSetting>& strain) override;

  std::vector<Engine::Ptr<StrainSetting>> _strains;
};

}  // namespace Tovra
