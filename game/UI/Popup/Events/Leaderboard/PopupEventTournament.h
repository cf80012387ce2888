#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class EventBoard;
class TournamentRewardsGroup;
class TransformToggle;
class UITabController;

// The leaderboard of the event whose rewards the player has yet to collect: all players of his bracket or his
// friends among them, what his rank wins and what the next better one would.
class PopupEventTournament final : public BasePopup<PopupEventTournament> {
 public:
  struct Tabs {
    static constexpr std::string_view Leaderboard = "Leaderboard";
    static constexpr std::string_view Friends = "Friends";
  };

  void ShowFriends();

  void ShowRulesPopup();
  void ShowRewardsClicked();
  void InviteFriendsClicked();
  void AddFriendsClicked();

  void OnBeforeShow() override;
  void OnShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void AskFor(std::string_view tab);
  void RefreshLeaderboard();
  void RefreshFriendLeaderboard();
  void RefreshRewards();
  void RefreshTimes();

  Engine::Ref<UITabController> _tabController;
  Engine::Ref<EventBoard> _leaderboard, _friends;
  Engine::Ref<TournamentRewardsGroup> _currentReward, _nextReward;
  Engine::Ref<Engine::SceneObject> _goalWarning;
  Engine::Ref<Engine::Label> _tournamentTitle, _description, _goalLabel, _timeRemainingLabel,
      _nextScoreSubmitLabel, _nextRewardCaption;
};

}  // namespace Tovra
