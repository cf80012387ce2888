#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Invites the player to the game's community.
class DiscordPopup final : public BasePopup<DiscordPopup> {
 public:
  void Close();
  void ClickOnTheLink();

  void Fields(Engine::FieldList& f);
};

}  // namespace Tovra
