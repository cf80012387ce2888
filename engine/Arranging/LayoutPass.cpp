/*
 * Empties the queue of due arrangers, then alternates between work that waits for the layout and
 * the settled event, laying out again after each round. It ends when a round of the event leaves
 * nothing due or waiting, or when the limit of rounds is reached. RebuildNow uses the same
 * settling outside the frame's pass.
 */
#include "engine/Arranging/LayoutPass.h"

#include <algorithm>

#include "engine/Arranging/LayoutGroup.h"
#include "engine/Core/Guarded.h"
#include "engine/Core/Log.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"

namespace Engine {
namespace {

// Far more than any nesting needs. Code that keeps undoing a layout must not hold up the frame.
constexpr int MostRounds = 32;

}  // namespace

void LayoutPass::Run() {
  SettleAll();
  bool isSettled = false;
  for (int round = 0; round < MostRounds && !isSettled; round++) {
    const bool mayRest = _waiting.empty();
    if (mayRest) {
      Guarded("what follows the layout", [this] { OnSettled.Raise(); });
    } else {
      RunWaiting();
    }
    World::Current().Steps().StartWaiting();
    isSettled = mayRest && _due.empty() && _waiting.empty();
    SettleAll();
  }
}

void LayoutPass::RunWaiting() {
  // Actions may call AfterLayout themselves. The swap sends such additions to the other list, for
  // the next round, and leaves the one being walked unchanged.
  _acting.swap(_waiting);
  for (const Waiting& waiting : _acting) {
    if (waiting.Owner) Guarded("work that waited for the layout", waiting.Action);
  }
  _acting.clear();
}

void LayoutPass::Enqueue(Arranger& arranger) {
  int depth = 0;
  for (Ref<SceneObject> above = arranger.Object().Parent(); above; above = above->Parent()) depth++;
  _due.push_back({arranger, depth});
}

void LayoutPass::SettleAll() {
  // A call from within a layout returns at once; the loop that is already running picks up what
  // was queued.
  if (std::exchange(_isSettling, true)) return;
  for (int round = 0; !_due.empty(); round++) {
    if (round == MostRounds) {
      const Ref<Arranger> restless = _due.front().arranger;
      if (restless) Log::Write(Log::Level::Error, Describe(*restless) + ": its layout does not settle");
      // What is still due stays in the queue for a later call.
      break;
    }
    // Works on a copy, because settling can enqueue more arrangers, which then form the next
    // round.
    _settling.assign(_due.begin(), _due.end());
    _due.clear();
    // From the outside in, so that nothing is laid out in a rectangle that is about to change.
    std::ranges::sort(_settling, {}, &Due::Depth);
    for (const Due& due : _settling) {
      if (!due.arranger) continue;
      SceneObject& object = due.arranger->Object();
      // Reset before settling, or a change that comes up during it could not queue the arranger
      // again.
      due.arranger->_isQueued = false;
      Arranger::Settle(object, Axis::Horizontal);
      Arranger::Settle(object, Axis::Vertical);
    }
  }
  _isSettling = false;
}

void RebuildNow(SceneObject& object) {
  for (Ref<SceneObject> next = object; next; next = next->Parent()) {
    if (const Ref<LayoutGroup> group = FindRunning<LayoutGroup>(*next)) {
      // Makes the group gather its members anew, even if it was told of no change.
      group->MembersChanged();
      break;
    }
  }
  LayoutPass::Current().SettleAll();
}

void AfterLayout(const Mortal& owner, std::function<void()> action) {
  LayoutPass::Current()._waiting.push_back({{owner, owner}, std::move(action)});
}

}  // namespace Engine
