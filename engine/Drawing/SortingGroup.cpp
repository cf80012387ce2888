/*
 * Gives the key so far to the group as a whole and starts its branch from an empty one.
 */
#include "engine/Drawing/SortingGroup.h"

#include "engine/Drawing/DrawOrder.h"
#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<SortingGroup> RegisteredSortingGroup;

void SortingGroup::MoveToOrder(int order) {
  if (DrawOrder::Current().TryMove(Object(), order)) {
    // Written past SetOrder, which would note a change and have the order made anew after all.
    _sorting._order = order;
  } else {
    _sorting.SetOrder(order);
  }
}

void SortingGroup::Arrange(Arrangement& arrangement) const {
  if (IsEnabled()) arrangement.GroupKey = _sorting.Over(std::exchange(arrangement.Key, {}));
}

}  // namespace Engine
