/*
 * Turns wishes to save into one event, and holds them back while a SaveOnce action runs.
 */
#include "game/Core/SaveRequests.h"

#include <utility>

#include "engine/Core/Guarded.h"

namespace Tovra::SaveRequests {
namespace {

int ActionsRunning = 0;
bool IsServerWaiting = false;

void Request(bool cloudToo) {
  // A wish for the server outlasts the held-back calls: SaveEverywhere within an action makes the
  // closing SaveLocally raise true.
  IsServerWaiting |= cloudToo;
  if (ActionsRunning == 0) OnRequested.Raise(std::exchange(IsServerWaiting, false));
}

}  // namespace

void SaveLocally() { Request(false); }

void SaveEverywhere() { Request(true); }

void SaveOnce(std::string_view name, const std::function<void()>& action) {
  ActionsRunning++;
  // A failure must not get past this call, or the count would stay above zero and no later save
  // would be raised.
  Engine::Guarded(name, action);
  ActionsRunning--;
  SaveLocally();
}

}  // namespace Tovra::SaveRequests
