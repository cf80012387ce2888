#pragma once

#include "engine/Forward.h"
#include "game/Core/Singleton.h"
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/UI/Components/ChangeWatch.h"

namespace Engine {
class ViewCulling;
}

namespace Tovra {

class TransformToggle;
class VideoReward;

// The station at the end of the grow room, which sells the next room, shows it being built and opens it, or
// else offers the renovation. The rules are those of RoomExpansion.
class GrowRoomExpandUI final : public Singleton<GrowRoomExpandUI> {
 public:
  // These three are about the current location and need no station.
  static ExpandUIState CalculateUIState();
  static bool CanRenovate();
  // The first location is left only once all its tables are planted.
  static bool IsTutorialUnfinished();

  // It is drawn anew in its next step in view.
  void InvalidateDisplay() { _changes.Mark(); }
  void Refresh();

  void OnPurchaseClicked();
  void OnFinishExpansionClick();
  void OnSkipWaitClick();
  void OnVideoClick();
  void OnVIPClick();
  void OnPowerLevelClicked();
  void OnRenovationClicked();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> ReadyToExpandActionMarkerTarget;
  Engine::Ref<Engine::SceneObject> ReadyToRenovateActionMarkerTarget;
  Engine::Ref<Engine::SceneObject> CanAffordExpansionActionMarkerTarget;

 private:
  bool IsClickMeant() const;
  void OfferVideo();
  void TryToBuy();
  void ShowPurchase(const GrowLocationState& location);
  void ShowRequiredItem(const GrowLocationState& location);
  void ShowRenovation(const GrowLocationState& location);
  void RefreshExpandTimer(const GrowLocationState& location);
  void OpenRoom();

  ExpandUIState _shownState = ExpandUIState::None;
  double _shownSeconds = -1;
  ChangeWatch _changes, _cash;
  bool _showsAffordableRenovation = false;

  Engine::Ref<Engine::ViewCulling> _culling;
  Engine::Ref<Engine::SceneObject> _root, _presetExpandedAnimation, _batteryRoot;
  Engine::Ref<Engine::SceneObject> _canAffordExpansionRoot, _cannotAffordExpansionRoot;
  Engine::Ref<Engine::SceneObject> _gemSkipButton, _vipButton;
  Engine::Ref<VideoReward> _video;
  Engine::Ref<TransformToggle> _stateToggle, _adViewToggle, _renoButtonToggle;
  Engine::Ref<TransformToggle> _purchaseTypeToggle, _reqItemAffordToggle;
  Engine::Ref<Engine::Label> _expandTitle, _timeLeftLabel, _gemCostLabel, _coinCostLabel, _timeCostLabel;
  Engine::Ref<Engine::Label> _adViewTimeLabel, _freeAdViewTimeLabel, _renoCost, _renoDescription;
  Engine::Ref<Engine::Label> _reqBtnText, _powerStationLevelRequiredLabel;
  Engine::Ref<Engine::Image> _confirmationIcon, _reqIcon, _buildProgress;
};

}  // namespace Tovra
