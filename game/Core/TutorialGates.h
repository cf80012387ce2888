#pragma once

// What the floor and the screens hold back until a tutorial has shown it. While the game has no tutorials,
// every gate is open.
namespace Tovra::TutorialGates {

bool HasCompletedTutorial();
bool HasCompletedManagerTutorial();
// True from the end of the first tutorial on.
bool HasReachedStep(int number);
// For any other mark of the saved game.
bool HasCompleted(bool savedMark);

}  // namespace Tovra::TutorialGates
