#pragma once

#include <initializer_list>
#include <span>
#include <string_view>

namespace Bench {
class PlayedGame;
}

namespace Tools::Lab {

// How to come to a lesson, so that somebody can follow it by touches alone.
struct Course {
  std::string_view Lesson;
  // Leaves a game in which it is due.
  void (*Prepare)(::Bench::PlayedGame&);
  // The HUD's alert that begins it, where it has one.
  std::string_view Sign{};
  // The country on whose map it begins, if it does.
  std::string_view MapOf{};
};

// A constant of this type adds courses to those of "lab tutorial --all".
struct CourseRegistration {
  CourseRegistration(std::initializer_list<Course> courses);
};

std::span<const Course> Courses();

}  // namespace Tools::Lab
