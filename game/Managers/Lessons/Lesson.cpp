/*
 * Gathers the lessons of all registrations in one list, sorted by number, and finds them by name.
 */
#include "game/Managers/Lessons/Lesson.h"

#include <algorithm>
#include <stdexcept>
#include <string>
#include <vector>

namespace Tovra {
namespace {

// Made at first use, so that constants in different source files can register in whatever order
// they are initialised.
std::vector<Lesson>& All() {
  static std::vector<Lesson> lessons;
  return lessons;
}

}  // namespace

LessonRegistration::LessonRegistration(std::initializer_list<Lesson> lessons) {
  All().insert(All().end(), lessons);
  // Inserting and sorting move the entries, so pointers to lessons hold only after the last
  // registration.
  std::ranges::sort(All(), {}, &Lesson::Number);
}

std::span<const Lesson> Lessons() { return All(); }

const Lesson& LessonCalled(std::string_view name) {
  const auto found = std::ranges::find(All(), name, &Lesson::Name);
  if (found == All().end()) throw std::out_of_range("there is no lesson " + std::string(name));
  return *found;
}

}  // namespace Tovra
