#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

struct TournamentLeaderboardRow;

// One player's place on a leaderboard. His name is a stranger's text, and shown as he wrote it.
class TournamentLeaderboardRowUI final : public BaseComponent {
 public:
  bool IsCurrentPlayer() const;

  // Of what is counted. Without one, the layout's own stays.
  void AssignCashSprite(const Engine::Sprite* icon);
  void Refresh();

  void Fields(Engine::FieldList& f);

  Engine::Ptr<TournamentLeaderboardRow> Row;

 private:
  Engine::Ref<Engine::Image> _plate, _medal, _avatar, _scoreIcon;
  Engine::Ref<Engine::Label> _rankLabel, _nameLabel, _scoreLabel;
};

}  // namespace Tovra
