#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/Core/Event.h"
#include "game/Core/BaseGameManager.h"
#include "game/Managers/Lessons/Lesson.h"

namespace Tovra {

// Decides which lesson comes when: two within five minutes at most, a minute apart, and none that the player
// needs no more. Who leaves one sees it again after that while, and who leaves it twice has had it.
class LessonManager final : public BaseGameManager<LessonManager> {
 public:
  // It has its turn, and may begin as soon as nothing is in its way.
  static bool IsCalled(const Lesson& lesson);
  static bool IsCalled(std::string_view name) { return IsCalled(LessonCalled(name)); }
  // The sign of something that has a lesson: it shows as that is called, and whenever it likes from then on.
  static bool MayShowSign(std::string_view lesson);

  // Asked once a second. It tells of what waits to begin.
  void Look();
  // Asked while the screen shows on which that lesson begins.
  void LookAtScreenOf(const Lesson& lesson);
  // It shows.
  void Begin(const Lesson& lesson);
  void Finish(const Lesson& lesson);
  void Leave(const Lesson& lesson);

  void Started() override;

  Engine::Event<const Lesson&> OnWaiting;
  // Given, or passed over.
  Engine::Event<const Lesson&> OnPassed;

 private:
  struct Call {
    bool IsRecent(std::int64_t now) const;

    const Lesson* Called;
    std::string LocationId;
    // When it was called, and then when it ended.
    std::int64_t Time;
    bool HasBegun = false;
    bool IsOver = false;
  };

  Call& Add(const Lesson& lesson, std::int64_t now);
  // The last one that still counts.
  Call* FindCall(const Lesson& lesson);
  bool HasHadItsTurn(const Lesson& lesson);
  // At the event where the player stands.
  bool HasGreeted() const;
  void BeginVisit(std::int64_t now);
  bool MayCall(const Lesson& lesson, std::int64_t now) const;
  // False if it does not have its turn.
  bool CallIfDue(const Lesson& lesson, std::int64_t now);
  void Pass(const Lesson& lesson);
  // How often it has begun. The saved game remembers that.
  static int& AttemptsAt(const Lesson& lesson);

  std::vector<Call> _calls;
  std::int64_t _lastLook = 0;
  std::int64_t _visitBegan = 0;
  // Since when nobody has been taught.
  std::int64_t _quietSince = 0;
  int _rowsBuilt = 0;
};

}  // namespace Tovra
