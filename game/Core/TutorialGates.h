#pragma once

// What the floor and the screens hold back until a tutorial has shown it. Where nobody is taught, the gates
// are open.
namespace Tovra::TutorialGates {

// The steps of the first tutorial, in its order. The saved game holds their numbers.
enum class LessonStep {
  Map = 1,
  OpenGrowRoom,
  Plant,
  GoOn,
  Trim,
  Praise,
  Deliver,
  OpenBottlingRoom,
  Bottle,
  OpenDispensary,
  Sell,
  Upgrade,
  Store,
  Crate,
  Strains,
  Improve,
  Double,
  End
};
constexpr auto EnumNames(LessonStep) {
  return "Map = 1, OpenGrowRoom, Plant, GoOn, Trim, Praise, Deliver, OpenBottlingRoom, Bottle, "
         "OpenDispensary, "
         "Sell, Upgrade, Store, Crate, Strains, Improve, Double, End";
}

// New players are led through the beginning, and taught each feature, while one of these lives. Without it, a
// game begins after that.
class FirstLesson {
 public:
  FirstLesson() { _count++; }
  ~FirstLesson() { _count--; }
  FirstLesson(const FirstLesson&) = delete;
  FirstLesson& operator=(const FirstLesson&) = delete;

  static bool IsGiven() { return _count > 0; }

 private:
  static inline int _count = 0;
};

// What is shown to the player now. The tutorials of the running scene answer.
class Lessons {
 public:
  virtual ~Lessons() = default;
  virtual bool IsAnyTutorialActive() const = 0;
};

// Nothing else may open then.
bool IsAnyTutorialActive();

bool HasCompletedTutorial();
// True from the end of the first tutorial on.
bool HasReachedStep(LessonStep step);
// The lesson with that mark in the saved game has come, or was passed over.
bool HasCompleted(bool savedMark);

}  // namespace Tovra::TutorialGates
