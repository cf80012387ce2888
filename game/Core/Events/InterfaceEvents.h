/*
 * Declares events by which screens and the tutorial hear of each other, each with an inline
 * function that raises it for its subscribers.
 */
#pragma once

#include "engine/Core/Event.h"
#include "game/Core/Feature.h"
#include "game/Forward.h"

// Screens and the tutorial.
namespace Tovra::GameEvents {

extern Engine::Event<> OnGrowRoomUpgradeOptionChanged;
inline void Trigger_GrowRoomUpgradeOptionChanged() { OnGrowRoomUpgradeOptionChanged.Raise(); }

// Tells neither which popup it was nor whether it opened or closed, so listeners have to query
// that.
extern Engine::Event<> OnPopupStateChanged;
inline void Trigger_PopupStateChanged() { OnPopupStateChanged.Raise(); }

extern Engine::Event<> OnHUDAlertTapped;
inline void Trigger_OnHUDAlertTapped() { OnHUDAlertTapped.Raise(); }

// Hands over the icon itself, while OnHUDAlertTapped does not say which alert was tapped.
extern Engine::Event<Engine::Ref<HUDAlertIcon>> OnHUDAlertShown;
inline void Trigger_OnHUDAlertShown(Engine::Ref<HUDAlertIcon> alert) { OnHUDAlertShown.Raise(alert); }

extern Engine::Event<> OnInventoryClosed;
inline void Trigger_InventoryClosed() { OnInventoryClosed.Raise(); }

extern Engine::Event<> OnTutorialStepAdvance;
inline void Trigger_OnTutorialStepAdvance() { OnTutorialStepAdvance.Raise(); }

extern Engine::Event<Feature> OnFeatureOpened;
inline void Trigger_FeatureOpened(Feature feature) { OnFeatureOpened.Raise(feature); }

}  // namespace Tovra::GameEvents
