#pragma once

#include <filesystem>
#include <string_view>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Whoever comes to a place where he has played before brings another game than the one that waits for him
// there. He is asked which of them goes on, and the other one is kept.
class OtherGame final : public BaseGameManager<OtherGame> {
 public:
  // For the game that begins in that folder next.
  static void Bring(const std::filesystem::path& folder, std::string_view text);

  static bool IsThere();
  // The last one that he has brought or not chosen, as it could go on here. Missing where there is none.
  static Engine::Ptr<GameState> Find();
  // False, with nothing changed, when it cannot be written.
  static bool GoOnWith(const Engine::Ptr<GameState>& other);
  static void GoOnAsBefore();

  void OnBootupCompleted() override;

 private:
  static Engine::Routine<> Ask();
};

}  // namespace Tovra
