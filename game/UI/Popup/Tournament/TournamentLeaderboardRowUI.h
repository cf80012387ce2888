#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

class PlayerFace;
struct TournamentLeaderboardRow;

// One player's place on a leaderboard, which leads to his passport. His name is a stranger's text, and shown
// as he wrote it.
class TournamentLeaderboardRowUI final : public BaseComponent {
 public:
  bool IsCurrentPlayer() const;

  // Of what is counted. Without one, the layout's own stays.
  void AssignCashSprite(const Engine::Sprite* icon);
  void Refresh();

  void OnClicked();

  void Fields(Engine::FieldList& f);

  Engine::Ptr<TournamentLeaderboardRow> Row;

 private:
  Engine::Ref<Engine::Button> _button;
  Engine::Ref<PlayerFace> _avatar;
  Engine::Ref<Engine::Image> _plate, _medal, _scoreIcon;
  Engine::Ref<Engine::Label> _rankLabel, _nameLabel, _scoreLabel;
};

}  // namespace Tovra
