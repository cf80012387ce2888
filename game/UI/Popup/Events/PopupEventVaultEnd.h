#pragma once

#include <string>
#include <string_view>

#include "engine/Routines/RunningRoutine.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class PlayerFace;
class TournamentRewardsGroup;
class TransformToggle;

// How the player did in an event that is over, and the way to all that he has won there. It waits until no
// other screen is open, and comes back until he has claimed. An event without a golden vault ends with
// PopupEventEnd.
class PopupEventVaultEnd final : public BasePopup<PopupEventVaultEnd> {
 public:
  // Reads Key as the event, which is otherwise the one with uncollected rewards.
  void Open(const ScreenRequest& request) override;

  // From an end screen, which closes, to what was won. The last places have to be known.
  static void Claim(Popup& screen, std::string_view eventId);

  void ClaimRewards();
  void TokinAreaTapped();
  void ViewLeaderboardResultsPressed();
  void PurchasePremiumVaultShow();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Routine<> ShowOnceFree(std::string eventId);
  void Refresh();
  void ShowRank(const EventState& event);
  void ShowTokins(const EventState& event);

  std::string _eventId;
  Engine::RoutineHandle _waiting;
  Engine::Ref<Engine::Label> _titleLabel, _collectLabel, _trophyLabel, _prizesLabel;
  Engine::Ref<Engine::Image> _trophyImage;
  Engine::Ref<Engine::SceneObject> _applause, _results, _leaderboardRoot, _tokinRoot;
  Engine::Ref<Engine::Label> _nameLabel, _rankLabel, _scoreLabel, _tokinCountLabel, _convertedCountLabel;
  Engine::Ref<PlayerFace> _playerAvatar;
  Engine::Ref<TournamentRewardsGroup> _rewardGroup;
  // For whoever is none of them.
  Engine::Ref<Engine::Label> _winnersLabel;
  Engine::Ref<Engine::Image> _eventTokinImage;
  Engine::Ref<TransformToggle> _premiumVaultToggle;
};

}  // namespace Tovra
