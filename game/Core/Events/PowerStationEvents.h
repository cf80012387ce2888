/*
 * Announces changes of a power station through events, each paired with an inline trigger that
 * raises it at once with the arguments it was given. The events are only declared here: extern
 * makes all sources share one object, which needs a single definition in a source file. Nothing is
 * stored, compared or filtered on the way, so a change is told exactly as often as its trigger is
 * called.
 */
#pragma once

#include <string>

#include "engine/Core/Event.h"
#include "engine/Records/Ptr.h"
#include "game/Forward.h"

// The power station.
namespace Tovra::GameEvents {

extern Engine::Event<const std::string&, const std::string&> OnPowerStationGeneratorLevelUp;
// Both ids have the same type, so swapping them still compiles. The station comes first and its
// generator second, here and in the event.
inline void TriggerPowerStationGeneratorLevelUp(const std::string& powerStationId,
                                                const std::string& generatorId) {
  OnPowerStationGeneratorLevelUp.Raise(powerStationId, generatorId);
}

extern Engine::Event<const std::string&> OnPowerStationLevelUp;
inline void TriggerPowerStationLevelUp(const std::string& powerStationId) {
  OnPowerStationLevelUp.Raise(powerStationId);
}

extern Engine::Event<const std::string&, const Engine::Ptr<PowerStationUnlock>&> OnPowerStationUnlockAchieved;
inline void TriggerPowerStationUnlockAchieved(const std::string& powerStationId,
                                              const Engine::Ptr<PowerStationUnlock>& unlock) {
  OnPowerStationUnlockAchieved.Raise(powerStationId, unlock);
}

extern Engine::Event<const std::string&, const Engine::Ptr<PowerStationBoost>&> OnPowerStationBoostAchieved;
inline void TriggerPowerStationBoostAchieved(const std::string& powerStationId,
                                             const Engine::Ptr<PowerStationBoost>& boost) {
  OnPowerStationBoostAchieved.Raise(powerStationId, boost);
}

extern Engine::Event<> OnPowerStationNewMilestoneClear;
inline void TriggerOnNewMilestonesClear() { OnPowerStationNewMilestoneClear.Raise(); }

extern Engine::Event<const std::string&> OnPowerStationNewBatteryAnimationEnd;
inline void TriggerPowerStationNewBatteryAnimationEnd(const std::string& powerStationId) {
  OnPowerStationNewBatteryAnimationEnd.Raise(powerStationId);
}

extern Engine::Event<> OnPowerStationPopupClosed;
inline void TriggerPowerStationPopupClosed() { OnPowerStationPopupClosed.Raise(); }

}  // namespace Tovra::GameEvents
