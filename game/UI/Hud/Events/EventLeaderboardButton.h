#pragma once

#include "game/UI/Components/Freshness.h"

namespace Tovra {

// The way to the event's leaderboard, with the player's rank. It stands where the main game has its goals.
class EventLeaderboardButton final : public FreshComponent {
 public:
  void OnClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void Refresh();

  Engine::Ref<Engine::SceneObject> _root;
  Engine::Ref<Engine::Label> _rankLabel;
};

}  // namespace Tovra
