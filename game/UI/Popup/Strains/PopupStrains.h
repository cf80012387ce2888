#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Engine {
class ScrollView;
}

namespace Tovra {

class PopupStrainsList;
class SortButton;
class StrainsAllLocationsList;

// The album of strains: those that the player has, and below them, location by location, those to discover.
class PopupStrains final : public BasePopup<PopupStrains> {
 public:
  void Refresh();

  void ToggleSort();
  void ToggleSeedDetails();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void RefreshSeeds();

  Engine::Ref<Engine::ScrollView> _view;
  Engine::Ref<PopupStrainsList> _unlockedList;
  Engine::Ref<StrainsAllLocationsList> _locationsList;
  Engine::Ref<SortButton> _sortButton;
  Engine::Ref<Engine::SceneObject> _seedsButton, _seedDetails;
  Engine::Ref<Engine::Label> _totalSeedCount;
  // In the order of the rarities.
  std::vector<Engine::Ref<Engine::Label>> _seedCounts;
};

}  // namespace Tovra
