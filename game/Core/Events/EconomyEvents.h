/*
 * Declares events about balances and possessions, each with an inline function that raises it with
 * the arguments unchanged. The functions alter no balance and raise no second event: whoever adds
 * cash and wants OnCashChanged heard as well has to raise both. Events without arguments only say
 * that something is different, so a listener must look up the new state itself.
 */
#pragma once

#include <string>

#include "engine/Core/Event.h"
#include "engine/Records/Ptr.h"
#include "game/Forward.h"

// Balances, and what the player owns and upgrades.
namespace Tovra::GameEvents {

extern Engine::Event<> OnCashChanged;
inline void Trigger_CashChanged() { OnCashChanged.Raise(); }

// The text is a country's id and the amount is what was added, not the new balance.
extern Engine::Event<const std::string&, double> OnCashAdded;
inline void Trigger_CashAdded(const std::string& countryId, double amount) {
  OnCashAdded.Raise(countryId, amount);
}

// The amount goes on with the sign the caller gave it; nothing here negates it.
extern Engine::Event<const std::string&, double> OnCashRemoved;
inline void Trigger_CashRemoved(const std::string& countryId, double amount) {
  OnCashRemoved.Raise(countryId, amount);
}

// Keyed by location, unlike the two events above, so a listener must not look this id up among the
// countries.
extern Engine::Event<const std::string&, double> OnCashSaved;
inline void Trigger_CashSaved(const std::string& locationId, double amount) {
  OnCashSaved.Raise(locationId, amount);
}

extern Engine::Event<const std::string&, double> OnUncollectedCashAdded;
inline void Trigger_UncollectedCashAdded(const std::string& locationId, double amount) {
  OnUncollectedCashAdded.Raise(locationId, amount);
}

extern Engine::Event<> OnGearsChanged;
inline void Trigger_GearsChanged() { OnGearsChanged.Raise(); }

// Gears and gems are counted in whole numbers, cash in doubles.
extern Engine::Event<int> OnGearsAdded;
inline void Trigger_GearsAdded(int amount) { OnGearsAdded.Raise(amount); }

extern Engine::Event<int> OnGemsAdded;
inline void Trigger_GemsAdded(int amount) { OnGemsAdded.Raise(amount); }

// The number is the change for this one item; a listener that needs the stock has to ask for it.
extern Engine::Event<const std::string&, int> OnInventoryChanged;
inline void Trigger_InventoryChanged(const std::string& itemKey, int delta) {
  OnInventoryChanged.Raise(itemKey, delta);
}

// Passes the manager's state at a location, while OnManagerUpgraded passes the ManagerState.
extern Engine::Event<const Engine::Ptr<ManagerLocationState>&> OnManagerActivated;
inline void Trigger_ManagerActivated(const Engine::Ptr<ManagerLocationState>& managerState) {
  OnManagerActivated.Raise(managerState);
}

extern Engine::Event<const Engine::Ptr<ManagerLocationState>&> OnManagerDeactivated;
inline void Trigger_ManagerDeactivated(const Engine::Ptr<ManagerLocationState>& managerState) {
  OnManagerDeactivated.Raise(managerState);
}

extern Engine::Event<const Engine::Ptr<StrainState>&> OnStrainUpgraded;
inline void Trigger_StrainUpgraded(const Engine::Ptr<StrainState>& strain) { OnStrainUpgraded.Raise(strain); }

extern Engine::Event<const Engine::Ptr<ManagerState>&> OnManagerUpgraded;
inline void Trigger_ManagerUpgraded(const Engine::Ptr<ManagerState>& manager) {
  OnManagerUpgraded.Raise(manager);
}

extern Engine::Event<const Engine::Ptr<SkillState>&> OnSkillLevelUp;
inline void Trigger_OnSkillLevelUp(const Engine::Ptr<SkillState>& skill) { OnSkillLevelUp.Raise(skill); }

// Passes the skill's setting, not its SkillState as OnSkillLevelUp does.
extern Engine::Event<const Engine::Ptr<SkillTreeSetting>&> OnSkillUnlocked;
inline void Trigger_OnSkillUnlocked(const Engine::Ptr<SkillTreeSetting>& skill) {
  OnSkillUnlocked.Raise(skill);
}

extern Engine::Event<const Timestep&> OnReturnFromIdle;
inline void Trigger_OnReturnFromIdle(const Timestep& timeAway) { OnReturnFromIdle.Raise(timeAway); }

// Names no strain, so a listener has to refresh whatever strains it shows.
extern Engine::Event<> OnStrainQualityChanged;
inline void Trigger_OnStrainQualityChanged() { OnStrainQualityChanged.Raise(); }

extern Engine::Event<const std::string&, double> OnLocationBoostExtend;
inline void Trigger_LocationBoostExtend(const std::string& location, double time) {
  OnLocationBoostExtend.Raise(location, time);
}

}  // namespace Tovra::GameEvents
