#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Whoever comes to a place where he has played before brings another game than the one that waits for him
// there. He is asked which of them goes on, and the others are kept.
class OtherGame final : public BaseGameManager<OtherGame> {
 public:
  using Path = std::filesystem::path;

  struct Found {
    // As it could go on here. Missing where it cannot be read.
    Engine::Ptr<GameState> Game;
    // The server on which it was played last; empty without one.
    std::string Server;
  };

  // For the game that begins in that folder next. The server is that on which he has played it, or empty: its
  // host may have written the game himself.
  static void Bring(const Path& folder, std::string_view text, const std::string& server);

  // The one that he has brought, and then the newest first.
  static std::vector<Path> All();
  static Found Read(const Path& file);
  // False, with nothing changed, when it cannot be written. It is on trial until he has stayed on the floor:
  // a host may have made it to stop every start.
  static bool GoOnWith(const Path& file);
  static void GoOnAsBefore();

  static bool IsOnTrial();
  // These two change nothing while none is.
  static void EndTrial();
  // Before anything reads the saved game. The one before goes on, and he is asked again.
  static void GiveUpTrial();

  void OnBootupCompleted() override;

 private:
  static Engine::Routine<> Ask();
};

}  // namespace Tovra
