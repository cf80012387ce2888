#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Engine {
class ScrollView;
}

namespace Tovra {

class TournamentBoardList;
class TournamentGoalList;
class TournamentRewardsGroup;
class TransformToggle;

// The tournament that the player is in: who leads, where he stands and what brings points. Once it is over,
// it hands out what he has won, whichever way it closes.
class PopupGoalTournament final : public BasePopup<PopupGoalTournament> {
 public:
  void Open(const ScreenRequest& request) override;
  // Asks the server, unless it has just answered.
  void RefreshLeaderboard();

  void OnRewardsClicked();
  void OnRulesClicked();

  void OnBeforeShow() override;
  void OnHide() override;
  void Fields(Engine::FieldList& f);

 private:
  void Refresh();
  void RefreshPrizes();
  // For whoever stands where there is none.
  std::string WayToPrize() const;
  void RefreshTime();
  void ScrollToPlayer();

  Engine::Ptr<TournamentEventState> _tournament;
  bool _isAsking = false;
  // Of the last question, on the trusted clock.
  std::int64_t _lastAsked = 0;

  Engine::Ref<TransformToggle> _views, _collectToggle;
  Engine::Ref<TournamentBoardList> _board;
  Engine::Ref<TournamentGoalList> _goals;
  Engine::Ref<TournamentRewardsGroup> _prizes;
  Engine::Ref<Engine::ScrollView> _scrollView;
  Engine::Ref<Engine::Image> _cup, _pointIcon;
  Engine::Ref<Engine::Label> _titleLabel, _timeLeftLabel, _pointsLabel, _pointsCaption, _prizesLabel,
      _placeLabel, _resultLabel;
  Engine::Ref<Engine::SceneObject> _loading, _applause, _prizesCaption;
};

}  // namespace Tovra
