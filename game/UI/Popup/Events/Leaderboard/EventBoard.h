#pragma once

#include <vector>

#include "game/UI/Popup/Tournament/TournamentLeaderboardRowUI.h"
#include "game/UI/Widgets/UIListController.h"

namespace Engine {
class ScrollView;
}

namespace Tovra {

class TransformToggle;

using LeaderboardRows = std::vector<Engine::Ptr<TournamentLeaderboardRow>>;

// Those who are ranked by an event's cash.
class EventBoardList final
    : public UIListController<TournamentLeaderboardRowUI, Engine::Ptr<TournamentLeaderboardRow>> {
 public:
  static void ShowRow(TournamentLeaderboardRowUI& row, const Engine::Ptr<TournamentLeaderboardRow>& player);

  void Show(LeaderboardRows rows);

 private:
  LeaderboardRows GetDataItems() override { return _rows; }
  void RefreshDisplayItem(TournamentLeaderboardRowUI& row,
                          const Engine::Ptr<TournamentLeaderboardRow>& player) override {
    ShowRow(row, player);
  }

  LeaderboardRows _rows;
};

// A leaderboard of an event: the best three, and below them all others, who scroll.
class EventBoard final : public BaseComponent {
 public:
  // The event's money.
  static const Engine::Sprite& CashSprite();

  // Until the first rows are there.
  void Begin();
  void Show(const LeaderboardRows& rows);

  void Fields(Engine::FieldList& f);

 private:
  // Whoever has earned nothing yet holds none of the best places, but for the player himself.
  bool HasTaken(const TournamentLeaderboardRow& player) const;
  void ScrollToPlayer();

  Engine::Ref<TransformToggle> _stateToggle;
  std::vector<Engine::Ref<TournamentLeaderboardRowUI>> _best;
  // They stand in for those of the best who are not there.
  std::vector<Engine::Ref<Engine::SceneObject>> _freePlaces;
  // Whoever comes can still take them. Among friends there are none.
  bool _hasFreePlaces = false;
  Engine::Ref<EventBoardList> _others;
  Engine::Ref<Engine::SceneObject> _othersRoot;
  Engine::Ref<Engine::ScrollView> _scrollView;
  bool _isNew = true;
};

}  // namespace Tovra
