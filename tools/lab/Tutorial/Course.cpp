/*
 * Keeps the one list that course registrations add to.
 */
#include "tools/lab/Tutorial/Course.h"

#include <vector>

namespace Tools::Lab {
namespace {

std::vector<Course>& All() {
  // Built on first use, as registrations in other files may run before this file's own statics
  // exist.
  static std::vector<Course> courses;
  return courses;
}

}  // namespace

CourseRegistration::CourseRegistration(std::initializer_list<Course> courses) {
  All().insert(All().end(), courses);
}

std::span<const Course> Courses() { return All(); }

}  // namespace Tools::Lab
