/*
 * Keeps references to the waiting copies in a vector, adding at the end and taking from the front.
 * A copy destroyed while it waits leaves an empty reference, which Count leaves out and Take
 * erases.
 */
#include "game/Util/PoolQueue.h"

#include <algorithm>

#include "engine/Scene/Copy.h"

using namespace Engine;

namespace Tovra {
namespace {

bool IsGone(const Ref<SceneObject>& copy) { return !copy; }

}  // namespace

int PoolQueue::Count() const {
  return static_cast<int>(std::ssize(_copies) - std::ranges::count_if(_copies, IsGone));
}

bool PoolQueue::Add(Ref<SceneObject> copy) {
  if (!copy || std::ranges::find(_copies, copy) != _copies.end()) return false;
  _copies.push_back(copy);
  return true;
}

bool PoolQueue::PutAway(Ref<SceneObject> copy, SceneObject& container) {
  // Queued first, so that a copy which returns itself on being deactivated is not queued twice.
  if (!Add(copy)) return false;
  copy->SetActive(false);
  // Deactivation may run code that destroys the copy, hence this second check and the one in the
  // answer.
  if (copy) copy->SetParent(container);
  return static_cast<bool>(copy);
}

void PoolQueue::AddInactiveCopies(const SceneObject& original, SceneObject& container, int count) {
  for (int made = 0; made < count; made++) {
    std::unique_ptr<SceneObject> copy = Copy(original);
    copy->SetActive(false);
    _copies.emplace_back(container.Adopt(std::move(copy)));
  }
}

Ref<SceneObject> PoolQueue::Take() {
  // A queue of a destroyed copy, B and C becomes B and C, and B is returned.
  std::erase_if(_copies, IsGone);
  if (_copies.empty()) return nullptr;
  const Ref<SceneObject> first = _copies.front();
  _copies.erase(_copies.begin());
  return first;
}

}  // namespace Tovra
