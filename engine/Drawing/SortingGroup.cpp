#include "engine/Drawing/SortingGroup.h"

#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<SortingGroup> Registered;

void SortingGroup::Arrange(Arrangement& arrangement) const {
  if (IsEnabled()) arrangement.GroupKey = _sorting.Over(std::exchange(arrangement.Key, {}));
}

}  // namespace Engine
