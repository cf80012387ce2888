#pragma once

#include <string_view>

#include "game/Core/BaseComponent.h"

namespace Tovra {

// A screen that may open by itself. A constant of this type makes it known.
struct AutoOpenPopupEntry {
  // The least comes first.
  int Priority;
  // It is passed over while that does not exist.
  std::string_view Screen;
  bool (*ShouldOpen)();
  void (*Open)();
};

struct AutoOpenPopupRegistration {
  explicit AutoOpenPopupRegistration(const AutoOpenPopupEntry& entry);
};

// Opens one offer or announcement at most, each time that the game's scene has come up and the player has
// closed what was waiting for him.
class AutoOpenPopupController final : public BaseComponent {
 public:
  void Started() override;

 private:
  Engine::Routine<> WaitToAutoOpenPopups();
  static void TryAutoOpenPopup();
};

}  // namespace Tovra
