/*
 * Declares the lists of a tournament's leaderboard and goals on one pattern: GetDataItems supplies
 * the records, and RefreshDisplayItem fills one widget from one record. The board has to be given
 * its data through Show, while the goals are looked up.
 */
#pragma once

#include <vector>

#include "game/UI/Popup/Tournament/TournamentLeaderboardRowUI.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

// The leaders, and those around the player.
class TournamentBoardList final
    : public UIListController<TournamentLeaderboardRowUI, Engine::Ptr<TournamentLeaderboardRow>> {
 public:
  void Show(const TournamentLeaderboardState& board, const Engine::Sprite* pointIcon);
  // None while he is not on it.
  Engine::Ref<TournamentLeaderboardRowUI> FindPlayer();

 private:
  std::vector<Engine::Ptr<TournamentLeaderboardRow>> GetDataItems() override { return _rows; }
  void RefreshDisplayItem(TournamentLeaderboardRowUI& row,
                          const Engine::Ptr<TournamentLeaderboardRow>& player) override;

  std::vector<Engine::Ptr<TournamentLeaderboardRow>> _rows;
  // Borrowed, and handed to the rows as they are refreshed, so it must stay valid until the next
  // Show.
  const Engine::Sprite* _pointIcon = nullptr;
};

// What brings points. A tap leads there.
class TournamentGoalWidget final : public BaseComponent {
 public:
  void Show(const Engine::Ptr<GoalSlotState>& slot);

  void OnClicked();

  void Fields(Engine::FieldList& f);

 private:
  // Set by Show, which therefore has to come before a tap: OnClicked reads the goal from here.
  Engine::Ptr<GoalSlotState> _slot;
  Engine::Ref<Engine::Image> _icon, _pointIcon;
  Engine::Ref<Engine::Label> _descriptionLabel, _pointsLabel;
  Engine::Ref<Engine::SceneObject> _arrow;
};

class TournamentGoalList final : public UIListController<TournamentGoalWidget, Engine::Ptr<GoalSlotState>> {
 private:
  std::vector<Engine::Ptr<GoalSlotState>> GetDataItems() override;
  void RefreshDisplayItem(TournamentGoalWidget& row, const Engine::Ptr<GoalSlotState>& slot) override {
    row.Show(slot);
  }
};

}  // namespace Tovra
