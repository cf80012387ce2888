#pragma once

#include <string_view>

// What the floor and the screens hold back until a tutorial has shown it. While the game has no tutorials,
// every gate is open.
namespace Tovra::TutorialGates {

bool HasCompletedTutorial();
bool HasCompletedManagerTutorial();
// True from the end of the first tutorial on.
bool HasReachedStep(int number);
// For any other mark of the saved game.
bool HasCompleted(bool savedMark);
// For what a newcomer has no use for yet: without the tutorial it opens, for good, where that would begin.
bool HasComeTo(bool& savedMark, std::string_view trigger);

}  // namespace Tovra::TutorialGates
