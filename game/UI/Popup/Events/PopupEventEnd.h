#pragma once

#include <string>

#include "engine/Routines/RunningRoutine.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class LocationSkin;

// How the player did in an event that he began before there was a golden vault. PopupEventVaultEnd opens it
// in its own place.
class PopupEventEnd final : public BasePopup<PopupEventEnd> {
 public:
  // Reads Key as the event, which has to be over.
  void Open(const ScreenRequest& request) override;

  void ClaimRewards();
  void ViewRewards();
  void ViewLeaderboardResultsPressed();

  void OnBeforeShow() override;
  void OnHide() override { _loading.Stop(); }
  void Fields(Engine::FieldList& f);

 private:
  Engine::Routine<> LoadScene(std::string eventId);
  void Refresh();
  void ShowRank();

  std::string _eventId;
  Engine::RoutineHandle _loading;
  Engine::Ref<Engine::Label> _titleLabel, _descriptionLabel, _hostLabel, _collectLabel, _lbPlacementLabel;
  Engine::Ref<Engine::Image> _trophyEarnedImage;
  // Where the event's skin has no scene of its own.
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::SceneObject> _applause, _trophyEarnedRoot, _locationSceneRoot, _lbPlacementBubbleRoot;
};

}  // namespace Tovra
