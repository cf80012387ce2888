#pragma once

namespace Tovra::Extensions {

// In order. A failure of the action ends the walk and reaches the caller.
template <class Sequence, class Action>
void ForEach(Sequence&& sequence, Action action) {
  for (auto&& element : sequence) action(element);
}

}  // namespace Tovra::Extensions
