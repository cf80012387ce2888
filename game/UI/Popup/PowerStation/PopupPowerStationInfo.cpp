/*
 * Registers the popup as a component; its behaviour stands in the header.
 */
#include "game/UI/Popup/PowerStation/PopupPowerStationInfo.h"

#include "engine/Scene/Registration.h"

namespace Tovra {

const Engine::ComponentRegistration<PopupPowerStationInfo> RegisteredPopupPowerStationInfo;

}  // namespace Tovra
