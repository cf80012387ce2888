#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

// The card of one saved game.
class GameSaveInfoUI final : public BaseComponent {
 public:
  bool IsLocal() const;

  void Refresh();
  // Replaces the running game by this one.
  void OnLoadClicked();

  void Fields(Engine::FieldList& f);

  Engine::Ptr<GameState> Save;

 private:
  Engine::Ref<Engine::Label> _townsLabel, _cashBalanceLabel, _gemsLabel, _timePlayedLabel, _timestampLabel;
};

}  // namespace Tovra
