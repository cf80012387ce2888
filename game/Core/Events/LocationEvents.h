/*
 * Declares events about locations, rooms and tables, each with an inline function that raises it
 * and does nothing else. The order of events is therefore the caller's duty, above all for the
 * pair around a change of location. Plots appear in several forms, as an index, a key, a state or
 * a component, so a listener must take the form its event provides.
 */
#pragma once

#include <string>

#include "engine/Core/Event.h"
#include "engine/Records/Ptr.h"
#include "game/Forward.h"

// Locations, their rooms and their tables.
namespace Tovra::GameEvents {

// Passes the plot's index, not its state.
extern Engine::Event<int> OnPlotAssigned;
inline void Trigger_PlotAssigned(int index) { OnPlotAssigned.Raise(index); }

extern Engine::Event<const Engine::Ptr<PlotState>&> OnPlotUpgraded;
inline void Trigger_PlotUpgraded(const Engine::Ptr<PlotState>& plot) { OnPlotUpgraded.Raise(plot); }

// To be raised while the old location still stands, as listeners get no id and can only look at
// the current state.
extern Engine::Event<> OnBeforeLocationChange;
inline void Trigger_BeforeLocationChange() { OnBeforeLocationChange.Raise(); }

// Its counterpart for after the change: now the same look finds the new location.
extern Engine::Event<> OnLocationChanged;
inline void Trigger_LocationChanged() { OnLocationChanged.Raise(); }

extern Engine::Event<> OnLocationSkinInstantiated;
inline void Trigger_LocationSkinInstantiated() { OnLocationSkinInstantiated.Raise(); }

extern Engine::Event<> OnGrowRoomExpanded;
inline void Trigger_GrowRoomExpanded() { OnGrowRoomExpanded.Raise(); }

// True when replanting begins, false when it ends.
extern Engine::Event<bool> OnReplantingModeChanged;
inline void Trigger_ReplantingModeChanged(bool isReplanting) { OnReplantingModeChanged.Raise(isReplanting); }

extern Engine::Event<const Engine::Ptr<PlotState>&> OnTapBudCreated;
inline void Trigger_TapBudCreated(const Engine::Ptr<PlotState>& plot) { OnTapBudCreated.Raise(plot); }

extern Engine::Event<> OnTapBottleCreated;
inline void Trigger_TapBottleCreated() { OnTapBottleCreated.Raise(); }

extern Engine::Event<const Engine::Ptr<GrowLocationState>&> OnPrestige;
inline void Trigger_Prestige(const Engine::Ptr<GrowLocationState>& location) { OnPrestige.Raise(location); }

// One plot, given by its key, for each raise.
extern Engine::Event<const std::string&> OnPlotMilestoneReached;
inline void Trigger_PlotMilestoneReached(const std::string& plotKey) {
  OnPlotMilestoneReached.Raise(plotKey);
}

// Sums up a whole location: three milestones rewarded again are one raise with 3, not three
// raises.
extern Engine::Event<const std::string&, int> OnPlotMilestonesReawarded;
inline void Trigger_PlotMilestonesReawarded(const std::string& locationId, int milestoneCount) {
  OnPlotMilestonesReawarded.Raise(locationId, milestoneCount);
}

extern Engine::Event<> OnDispensaryMilestoneReached;
inline void Trigger_DispensaryMilestoneReached() { OnDispensaryMilestoneReached.Raise(); }

extern Engine::Event<> OnProcessingMilestoneReached;
inline void Trigger_ProcessingMilestoneReached() { OnProcessingMilestoneReached.Raise(); }

// Names the destination, which OnLocationChanged does not.
extern Engine::Event<const std::string&> OnStartTravelTo;
inline void Trigger_StartTravelTo(const std::string& locationId) { OnStartTravelTo.Raise(locationId); }

extern Engine::Event<> OnGrowRoomAutomate;
inline void Trigger_GrowRoomAutomate() { OnGrowRoomAutomate.Raise(); }

// Passes the component in the scene rather than the PlotState that OnPlotUpgraded carries.
extern Engine::Event<Engine::Ref<PlotComponent>> OnPlotBasketTapped;
inline void Trigger_PlotBasketTapped(Engine::Ref<PlotComponent> plot) { OnPlotBasketTapped.Raise(plot); }

}  // namespace Tovra::GameEvents
