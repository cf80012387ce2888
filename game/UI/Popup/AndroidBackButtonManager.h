#pragma once

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Answers the back key with the dialog that asks whether to quit.
class AndroidBackButtonManager final : public BaseGameManager<AndroidBackButtonManager> {
 public:
  void Step() override;
};

}  // namespace Tovra
