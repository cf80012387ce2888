/*
 * Tests the pacing of lessons with sample ones that are registered beside the game's own and read
 * their answers from a shared map. The fixture marks the game's lessons as done, begins whatever
 * the manager announces and moves the clock second by second. Tests switch a sample on, let a span
 * pass and compare the names that began in it, so the spans within a test add up and their order
 * matters.
 */
#include <map>

#include "game/Core/TutorialGates.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Lessons/LessonManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "tests/support/SmallBusinessTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The answers that a sample lesson gives, and the marks that it receives. HasCome is written by
// the manager through the pointer that Mark returns.
struct Subject {
  bool IsDue = false;
  bool IsKnown = false;
  bool HasCome = false;
  bool HasGift = false;
};
std::map<char, Subject> Subjects;

// The letter is a template argument so that the lambdas find their own subject without capturing
// anything.
template <char Name>
Lesson Sample(int number, std::string_view name) {
  return {.Number = number,
          .Name = name,
          .Mark = [] { return &Subjects[Name].HasCome; },
          .IsDue = [] { return Subjects[Name].IsDue; },
          .IsKnown = [] { return Subjects[Name].IsKnown; }};
}

// Like the other wrappers below, it takes a copy and returns it changed, so that they can be put
// around one another where the samples are listed.
Lesson Early(Lesson lesson) {
  lesson.MayOpenVisit = true;
  return lesson;
}

Lesson OnScreen(Lesson lesson) {
  lesson.HasScreen = true;
  return lesson;
}

Lesson After(int number, Lesson lesson) {
  lesson.Follows = number;
  return lesson;
}

Lesson WithGift(Lesson lesson) {
  lesson.Give = [] { Subjects['G'].HasGift = true; };
  return lesson;
}

Lesson Welcome(Lesson lesson) {
  lesson.IsWelcome = true;
  return lesson;
}

// The numbers start above 900 so that the fixture can tell the samples from the game's lessons.
// Elsewhere returns no mark at all, as a lesson does whose place the player has left.
const LessonRegistration Samples{Early(Sample<'A'>(901, "A")),
                                 Sample<'B'>(902, "B"),
                                 After(902, Sample<'C'>(903, "C")),
                                 Sample<'D'>(904, "D"),
                                 Welcome(Sample<'W'>(906, "W")),
                                 WithGift(Sample<'G'>(907, "G")),
                                 Welcome(Sample<'V'>(908, "V")),
                                 OnScreen(Sample<'E'>(909, "E")),
                                 Lesson{.Number = 905,
                                        .Name = "Elsewhere",
                                        .Mark = []() -> bool* { return nullptr; },
                                        .IsMarkedFirst = true}};

class LessonManagerTest : public SmallBusinessTest {
 protected:
  LessonManagerTest() {
    Subjects.clear();
    state->Guidance->HasCompletedTutorial = true;
    for (const Lesson& lesson : Lessons()) {
      // HasPlace is asked first because Mark may return null where a lesson has no place. Once
      // marked, the game's own lessons cannot mix with the samples.
      if (lesson.Number < 900 && lesson.HasPlace()) *lesson.Mark() = true;
    }
    SetNow(1'800'000'000);
    manager.OnWaiting.Subscribe(lifetime, [this](const Lesson& lesson) {
      begun.emplace_back(lesson.Name);
      manager.Begin(lesson);
    });
  }

  // What begins meanwhile, and is learnt at once if that is asked for.
  std::vector<std::string> In(int seconds, bool isLearnt = true) {
    // Emptied on entry, so a call returns what began in its own span and nothing from earlier
    // ones.
    begun.clear();
    for (int passed = 0; passed < seconds; passed++) {
      SetNow(static_cast<std::int64_t>(state->Account->TrackedTs) + 1);
      const std::size_t before = begun.size();
      manager.Look();
      // Nothing new was announced in this second, so there is no lesson to end.
      if (begun.size() == before) continue;
      const Lesson& lesson = LessonCalled(begun.back());
      // Ending it in the same second keeps an open lesson from holding up the next one.
      isLearnt ? manager.Finish(lesson) : manager.Leave(lesson);
    }
    return begun;
  }
  // An hour without a look at the lessons, which the manager takes for a new visit.
  void Return() { SetNow(static_cast<std::int64_t>(state->Account->TrackedTs) + 3600); }

  const TutorialGates::FirstLesson isTaught;
  LessonManager& manager = *LessonManager::Instance();
  std::vector<std::string> begun;
  // Declared last and so destroyed first, before the list that the subscribed callback writes to.
  const Engine::Lifetime lifetime;
};

TEST_F(LessonManagerTest, WhoLeavesItsPlaceDuringALessonMayGoOn) {
  manager.Begin(LessonCalled("Elsewhere"));
  // The mark is null both at the beginning and at the end, so neither step may write through it.
  manager.Finish(LessonCalled("Elsewhere"));
  EXPECT_FALSE(LessonManager::IsCalled("Elsewhere"));
}

TEST_F(LessonManagerTest, TwoComeWithinFiveMinutesAMinuteApartAndTheLowerNumberFirst) {
  for (const char name : {'A', 'B', 'C', 'D'}) Subjects[name].IsDue = true;
  EXPECT_THAT(In(10), IsEmpty());
  // A may open a visit and comes in second 11 or 12. B follows between seconds 68 and 77, about a
  // minute later, and brings C along. D has to wait until seconds 308 to 317, five minutes after
  // A.
  EXPECT_THAT(In(2), ElementsAre("A"));
  EXPECT_THAT(In(55), IsEmpty());
  EXPECT_THAT(In(10), ElementsAre("B", "C")) << "one that leads into the next counts as one with it";
  EXPECT_THAT(In(230), IsEmpty());
  EXPECT_THAT(In(10), ElementsAre("D")) << "also for whoever plays on";
  Subjects['G'].IsDue = true;
  Return();
  // G has no leave to open a visit, so after the return it needs a full minute, where A needed
  // about ten seconds.
  EXPECT_THAT(In(59), IsEmpty());
  EXPECT_THAT(In(5), ElementsAre("G"));
}

TEST_F(LessonManagerTest, WhoKnowsAFeatureIsToldNothing) {
  Subjects['A'] = {.IsDue = true, .IsKnown = true};
  EXPECT_THAT(In(600), IsEmpty());
  // A known lesson is marked without being announced, so it does not come up again later.
  EXPECT_TRUE(Subjects['A'].HasCome);
}

TEST_F(LessonManagerTest, EachEventGreetsThePlayerAtOnceAndThatCountsAsALesson) {
  Subjects['V'].IsDue = Subjects['W'].IsDue = true;
  EXPECT_THAT(In(1), ElementsAre("W"));
  EXPECT_THAT(In(55), IsEmpty()) << "its second half leaves him a minute";
  // V is a welcome too, but it waits its minute after W. A then comes in seconds 297 to 306, five
  // minutes after W, which shows that the greeting has used up a turn.
  EXPECT_THAT(In(10), ElementsAre("V"));
  Subjects['A'].IsDue = true;
  EXPECT_THAT(In(230), IsEmpty());
  EXPECT_THAT(In(10), ElementsAre("A"));
  for (const char* place : {"2", "3"}) {
    state->CurrentLocationId = place;
    // Clearing the mark stands for arriving at another event. W then comes within one second,
    // although A has only just been taught.
    Subjects['W'].HasCome = false;
    EXPECT_THAT(In(1), ElementsAre("W"));
  }
  EXPECT_THAT(In(600), IsEmpty());
}

TEST_F(LessonManagerTest, WhoeverNeedsNoWordsGetsTheGiftAllTheSame) {
  Subjects['G'] = {.IsDue = true, .IsKnown = true};
  // One look is enough, because a known lesson is settled without waiting for its turn.
  In(1);
  EXPECT_TRUE(Subjects['G'].HasGift);
}

TEST_F(LessonManagerTest, WhoLeavesALessonTwiceHasHadIt) {
  Subjects['D'].IsDue = true;
  for (int attempt = 0; attempt < 2; attempt++) {
    EXPECT_THAT(In(300, false), ElementsAre("D"));
    // Leaving does not set the mark, not even the second time. It is set in the following span,
    // without D being announced again.
    EXPECT_FALSE(Subjects['D'].HasCome);
  }
  EXPECT_THAT(In(600, false), IsEmpty());
  EXPECT_TRUE(Subjects['D'].HasCome);
  // The next event has the same one, and the player begins anew with it.
  Subjects['D'].HasCome = false;
  Return();
  EXPECT_THAT(In(600), ElementsAre("D"));
}

TEST_F(LessonManagerTest, WhoHasLeftAnEventsLessonTwiceIsTaughtAtTheNextEventAllTheSame) {
  Subjects['W'].IsDue = true;
  for (const char* event : {"eventOne", "eventTwo"}) {
    state->CurrentLocationId = event;
    // W greets on both visits to both events, so two departures from the first do not use up the
    // attempts at the second.
    for (int visit = 0; visit < 2; visit++) {
      EXPECT_THAT(In(5, false), ElementsAre("W")) << event;
      Return();
    }
  }
  state->CurrentLocationId = "1";
  // The counted attempts go with the event's state, so the save does not fill up with those of
  // past events.
  for (const char* event : {"eventOne", "eventTwo"}) EventManager::RemoveEventState(event);
  EXPECT_TRUE(state->Guidance->LessonAttempts.empty());
}

TEST_F(LessonManagerTest, ThePlayerIsLeftToPlantTheTablesOfANewRow) {
  Subjects['D'].IsDue = true;
  EXPECT_THAT(In(59), IsEmpty());
  // D would have come a second later. The new row holds it back for another half minute, so it
  // comes 30 to 34 seconds from here.
  state->Totals->RoomExpansionCount++;
  EXPECT_THAT(In(29), IsEmpty());
  EXPECT_THAT(In(5), ElementsAre("D"));
}

TEST_F(LessonManagerTest, OneThatBeginsOnAScreenComesThereAndInItsTurn) {
  Subjects['D'].IsDue = Subjects['E'].IsDue = true;
  EXPECT_THAT(In(65), ElementsAre("D"));
  // Stands for opening the screen that E belongs to, and returns what began through that alone.
  const auto comeToScreen = [this] {
    begun.clear();
    manager.LookAtScreenOf(LessonCalled("E"));
    return begun;
  };
  EXPECT_THAT(comeToScreen(), IsEmpty());
  // E is due and its turn has come, but the regular look leaves it alone until its screen is
  // opened.
  EXPECT_THAT(In(65), IsEmpty());
  EXPECT_THAT(comeToScreen(), ElementsAre("E"));
}

}  // namespace
}  // namespace Tovra
