#pragma once

#include <string_view>

#include "engine/Routines/RunningRoutine.h"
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
  // The others open only after a start of the game.
  bool OpensAfterPause = false;
  bool OpensAfterJourney = false;
  // It sells nothing, and so opens also for a player who has just been offered something.
  bool IsNews = false;
};

struct AutoOpenPopupRegistration {
  explicit AutoOpenPopupRegistration(const AutoOpenPopupEntry& entry);
};

// Opens one offer or announcement at most, each time that the player has started the game, come back to it or
// travelled, and has closed what was waiting for him.
class AutoOpenPopupController final : public BaseComponent {
 public:
  void Started() override;

 private:
  // What has happened since the last attempt.
  struct Occasions {
    bool Admit(const AutoOpenPopupEntry& entry) const;

    bool HasStarted = false;
    bool HasReturned = false;
    bool HasTravelled = false;
  };

  void Note(bool Occasions::*occasion);
  Engine::Routine<> WaitToAutoOpenPopups();
  void TryAutoOpenPopup(bool hasOffered);

  Occasions _occasions;
  Engine::RoutineHandle _waiting;
};

}  // namespace Tovra
