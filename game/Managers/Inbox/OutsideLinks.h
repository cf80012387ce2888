#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Hands over links that were opened outside the game, as in a mail. Whoever opens one leaves it in the data
// folder, where it waits for the game that runs there now or next. One that is for a server alone lies in the
// folder that the player has for that.
class OutsideLinks final : public BaseGameManager<OutsideLinks> {
 public:
  static constexpr std::size_t MostLinkBytes = 2000;

  // For any process, whether or not a game runs. Throws, with a message for whoever opened it, for what is no
  // link of this game.
  static void Leave(const std::filesystem::path& dataFolder, std::string_view link);

  void OnBootupCompleted() override;

 private:
  static Engine::Routine<> Watch(std::filesystem::path folder);
};

}  // namespace Tovra
