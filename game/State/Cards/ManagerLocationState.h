#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A manager placed at a location.
struct ManagerLocationState : BaseNonComponent {
  ManagerLocationState() = default;
  ManagerLocationState(std::string_view locationId, int managerId, std::string_view managerKey)
      : LocationId(locationId), ManagerId(managerId), ManagerKey(managerKey) {}

  void Fields(Engine::FieldList& f);

  std::string LocationId;
  // The placement id, by which rooms and rows name their manager; from 1 in each location.
  int ManagerId = 0;
  std::string ManagerKey;
  // Bought with cash at this location.
  bool HasUnlocked = false;
  // The customers of a running VIP boost.
  int CountValue = 0;
};

}  // namespace Tovra
