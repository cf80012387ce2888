#pragma once

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Whether the grow room's tables offer replanting in place of levels.
class ReplantingModeManager final : public BaseGameManager<ReplantingModeManager> {
 public:
  static bool IsReplanting() { return Instance() && Instance()->_isReplanting; }
  // Announced even when nothing changes.
  void SetIsReplanting(bool isReplanting);

 private:
  bool _isReplanting = false;
};

}  // namespace Tovra
