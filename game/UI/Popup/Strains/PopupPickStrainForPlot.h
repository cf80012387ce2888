#pragma once

#include <functional>

#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"

namespace Engine {
class ScrollView;
}

namespace Tovra {

class PickStrainList;
class PlotComponent;
class SortButton;

// Lets the player choose a strain for one table, and plants nothing itself. Its request has the PlotIndex and
// OnChosen, which is called once at most, after the picker has closed. To replant, open "PopupReplant".
class PopupPickStrainForPlot final : public BasePopup<PopupPickStrainForPlot> {
 public:
  using Callback = std::function<void(const Engine::Ptr<StrainSetting>&)>;

  void Open(const ScreenRequest& request) override;
  void ShowForPlot(PlotComponent& plot, Callback callback);
  void Refresh();

  void OnStrainSelected(Engine::Ptr<StrainSetting> strain);
  void ToggleSort();

  void OnBeforeShow() override;
  void OnHide() override { _strainSelectedCallback = {}; }
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<PlotComponent> SelectedPlot;
  Engine::Ptr<StrainSetting> LastStrainSelected;
  bool ShowStrainsWithoutSeeds = true;

 private:
  void ScrollToStart();

  Engine::Ref<Engine::ScrollView> _view;
  Engine::Ref<PickStrainList> _unlockedList, _outOfSeedsList, _lockedList;
  Engine::Ref<Engine::Label> _tableLabel;
  Engine::Ref<SortButton> _sortButton;
  Callback _strainSelectedCallback;
};

}  // namespace Tovra
