#pragma once

#include <string>
#include <string_view>

#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/State/Locations/LocationIds.h"

namespace Tovra {

// The rows of tables that are built at a location; the tables themselves are in the location's list.
struct GrowRoomState : BaseNonComponent {
  GrowRoomState() = default;
  explicit GrowRoomState(std::string_view locationId) : LocationId(locationId) {}

  bool IsAutomated() const { return _hasPurchasedAutomation || LocationId != TutorialLocationId; }
  void SetIsAutomated(bool value) { _hasPurchasedAutomation = value; }

  void Fields(Engine::FieldList& f);

  std::string LocationId;
  Engine::OrderedMap<std::string, Engine::Ptr<PlotGroupState>> mPlotGroups;
  int TapBudsCreatedCount = 0;
  int ManagerPurchaseCount = 0;

 private:
  bool _hasPurchasedAutomation = false;
};

}  // namespace Tovra
