#pragma once

#include <string>

#include "engine/Routines/RunningRoutine.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class ButtonColor;
class EventPrizeCard;
class LocationSkin;
class TransformToggle;

// The invitation to a live event: how long it lasts, what there is to win, and the way in. The event's files
// are fetched first.
class PopupEventBegin final : public BasePopup<PopupEventBegin> {
 public:
  // Reads Key as the event, which is otherwise the open or the next one.
  void Open(const ScreenRequest& request) override;

  // Joins, or says why that has to wait.
  void InitiateEventStrains();
  void ShowRewards();

  void OnBeforeShow() override;
  void OnHide() override { _loading.Stop(); }
  void Fields(Engine::FieldList& f);

 private:
  Engine::Routine<> Load(std::string eventId);
  void Fill(const Engine::Ref<LocationSkin>& skin);
  void ShowTime();

  std::string _eventId;
  Engine::RoutineHandle _loading;
  Engine::Ref<Engine::Label> _titleLabel, _rewardDescriptionLabel, _requirementLabel, _vaultLabel;
  Engine::Ref<TransformToggle> _frameToggle, _loadingToggle, _stateToggle;
  Engine::Ref<Engine::Label> _upcomingTimeLabel, _activeTimeLabel, _notEligibleTimeLabel;
  Engine::Ref<Engine::SceneObject> _themedFrameRoot;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<ButtonColor> _joinColor;
  Engine::Ref<EventPrizeCard> _managers, _strain, _secondStrain, _prizes;
};

}  // namespace Tovra
