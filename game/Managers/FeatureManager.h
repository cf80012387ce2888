#pragma once

#include <cstdint>

#include "game/Core/BaseGameManager.h"
#include "game/Core/Feature.h"

namespace Tovra {

// Opens the game's features to a newcomer one at a time. One opens with its lesson, or because the player
// uses it already, or by itself once its moment has passed without a lesson. Whatever shows on the HUD or the
// floor for a feature asks here, and none ever closes again.
class FeatureManager final : public BaseGameManager<FeatureManager> {
 public:
  static bool IsOpen(Feature feature);
  // For the lesson that introduces it.
  static void Open(Feature feature);
  // For a game that begins late.
  static void OpenAll();

  void Started() override;
  void Step() override;

 private:
  void Look();

  std::int64_t _lastLook = -1;
};

}  // namespace Tovra
