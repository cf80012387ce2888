#pragma once

#include <string>
#include <vector>

#include "engine/Core/Mortal.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Time/TimeManager.h"
#include "tools/lab/Timeline/Schedule.h"

namespace Tovra {
struct Lesson;
}

namespace Tools::Lab {

// Notes which lesson comes when, to a player who follows each at once.
class LessonDiary {
 public:
  LessonDiary();

  // After each of his steps.
  void Look(const Moment& now);
  void Print() const;
  // Lessons that come too close to each other, or to somebody who needs them no more.
  std::vector<std::string> FindFaults() const;

 private:
  struct Entry {
    const Tovra::Lesson* Given;
    Moment When;
    bool WasKnown;
    // Without a word.
    bool IsPassedOver = false;
    // By the game's own clock, which runs on within a step.
    std::int64_t Time = Tovra::TimeManager::Time();
  };

  void Learn(const Tovra::Lesson& lesson);

  const Tovra::TutorialGates::FirstLesson _isTaught;
  const Engine::Lifetime _lifetime;
  Moment _now;
  std::vector<Entry> _entries;
};

}  // namespace Tools::Lab
