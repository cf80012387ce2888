#pragma once

#include <string>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// The news page, which opens in the player's own browser.
class NewsManager final : public BaseGameManager<NewsManager> {
 public:
  static bool HasNews();
  static void ShowNews();
  static std::string NewsUrl();
};

}  // namespace Tovra
