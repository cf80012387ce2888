#pragma once

#include <string_view>

#include "game/Core/Singleton.h"

namespace Tovra {

class OverlayMessage;

// Answers the player with a line over everything else.
class OverlayMessageManager final : public Singleton<OverlayMessageManager> {
 public:
  // The text is in the player's language already. An empty one is ignored.
  void Show(std::string_view message);

  void Started() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<OverlayMessage> OverlayMessagePreset;
};

}  // namespace Tovra
