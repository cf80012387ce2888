/*
 * Takes a scripted player through the lessons as they come up, notes when, and checks their
 * spacing. Lessons arrive through the subscription to OnWaiting or are found by Look, and Learn
 * notes and finishes them at once. Print and FindFaults then read the entries in the order they
 * came.
 */
#include "tools/lab/Timeline/LessonDiary.h"

#include <algorithm>
#include <cstdio>

#include "game/Managers/Lessons/LessonManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

constexpr std::int64_t SecondsOfAWhile = 300;
constexpr std::int64_t SecondsBetween = 60;
constexpr int MostInAWhile = 2;

}  // namespace

LessonDiary::LessonDiary() {
  LessonManager::Instance()->OnWaiting.Subscribe(_lifetime, [this](const Lesson& lesson) { Learn(lesson); });
}

void LessonDiary::Look(const Moment& now) {
  // Set before anything else, because Learn stamps its entries with it, also when the subscription
  // calls it.
  _now = now;
  LessonManager::Instance()->Look();
  for (const Lesson& lesson : Lessons()) {
    if (lesson.HasSign && LessonManager::IsCalled(lesson)) Learn(lesson);
    // He is at its screen all the time.
    if (lesson.HasScreen) LessonManager::Instance()->LookAtScreenOf(lesson);
    // Lessons are told apart by address. One that has come at its place without an entry so far is
    // noted as passed over and already known.
    const bool isNoted = std::ranges::count(_entries, &lesson, &Entry::Given) > 0;
    if (lesson.HasPlace() && lesson.HasCome() && !isNoted) _entries.push_back({&lesson, _now, true, true});
  }
}

void LessonDiary::Print() const {
  std::puts("\nDay  Time   Played  Lesson");
  for (const Entry& entry : _entries) {
    std::printf("%3d  %s  %5.1fm  %2d %s%s\n", entry.When.Day(), entry.When.TimeOfDay().c_str(),
                entry.When.SecondsPlayed / 60, entry.Given->Number, std::string(entry.Given->Name).c_str(),
                entry.IsPassedOver ? " (he knows it)" : "");
  }
}

std::vector<std::string> LessonDiary::FindFaults() const {
  std::vector<std::string> faults;
  const auto note = [&](const Entry& entry, const char* fault) {
    faults.push_back(std::string(entry.Given->Name) + fault);
  };
  std::vector<std::int64_t> begun;
  for (const Entry& entry : _entries) {
    if (entry.IsPassedOver) continue;
    if (entry.WasKnown) note(entry, " explains what the player does already.");
    // A lesson that follows another is left out of the spacing, and does not count against later
    // ones either.
    if (entry.Given->Follows > 0) continue;
    const std::int64_t time = entry.Time;
    if (!begun.empty() && time - begun.back() < SecondsBetween) note(entry, " comes together with another.");
    begun.push_back(time);
    // The lesson itself is in the count. Starts at 0, 100 and 200 seconds make three, one too
    // many, while with 0, 100 and 300 the first has just dropped out.
    const auto lately =
        std::ranges::count_if(begun, [&](std::int64_t earlier) { return time - earlier < SecondsOfAWhile; });
    if (lately > MostInAWhile) note(entry, " is one too many for five minutes.");
  }
  return faults;
}

void LessonDiary::Learn(const Lesson& lesson) {
  // IsKnown is asked before the lesson begins, so the entry tells what he knew without it.
  _entries.push_back({&lesson, _now, lesson.IsKnown()});
  LessonManager::Instance()->Begin(lesson);
  LessonManager::Instance()->Finish(lesson);
  // A tap on one sign shows what all are for.
  if (lesson.HasSign) BaseComponent::gameState()->Guidance->HasCompletedHUDAlertTutorial = true;
}

}  // namespace Tools::Lab
