#pragma once

#include <initializer_list>
#include <optional>
#include <span>
#include <string_view>

#include "game/Core/Feature.h"

namespace Tovra {

// How a feature introduces itself: once, when it first matters, to a player who does not use it yet.
struct Lesson {
  bool HasPlace() const { return Mark() != nullptr; }
  // Given, or passed over. What waits for a lesson asks for its mark in the saved game.
  bool HasCome() const { return !HasPlace() || *Mark(); }

  // In the order in which players meet them: of several that are due, the first one comes.
  int Number = 0;
  // That of its tutorial in the scene.
  std::string_view Name;
  // In the saved game. None where the lesson has no place, as one about an event has none at home.
  bool* (*Mark)() = nullptr;
  // Without it, what it is about begins it, and it counts for nothing.
  bool (*IsDue)() = nullptr;
  // The player does it already, so the mark is set without a word.
  bool (*IsKnown)() = nullptr;
  // Books its gift unless that has been done, so that nobody loses it who needs no words.
  void (*Give)() = nullptr;
  // The others leave the player the first minute of a visit.
  bool MayOpenVisit = false;
  // It comes as the player arrives at an event, at each anew, whatever else the visit has brought. Of several
  // there, all but the first one leave him a minute.
  bool IsWelcome = false;
  // The number of the lesson that leads on to this one, with which it counts as one.
  int Follows = 0;
  // What a newcomer gets with it.
  std::optional<Feature> Opens;
  // It begins as the player taps its sign in the HUD.
  bool HasSign = false;
  // It begins on a screen, and comes to a player who is there.
  bool HasScreen = false;
  // Its first step opens the feature, so that is not taught again to whoever leaves.
  bool IsMarkedFirst = false;
};

// A constant of this type makes lessons known.
struct LessonRegistration {
  LessonRegistration(std::initializer_list<Lesson> lessons);
};

// By their numbers. They keep their addresses.
std::span<const Lesson> Lessons();
// Throws for a name that no lesson has.
const Lesson& LessonCalled(std::string_view name);

}  // namespace Tovra
