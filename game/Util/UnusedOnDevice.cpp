/*
 * Makes the four marks known to the scene system as component types; they all inherit the one
 * Created below, so none needs code of its own.
 */
#include "game/Util/UnusedOnDevice.h"

#include "engine/Scene/Registration.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<DestroyIfNotEditor> RegisteredDestroyIfNotEditor;
const ComponentRegistration<DevOnlyComponent> RegisteredDevOnlyComponent;
const ComponentRegistration<GameKitHook> RegisteredGameKitHook;
const ComponentRegistration<AdminJSHook> RegisteredAdminJSHook;

void UnusedOnDevice::Created() { Object().Destroy(); }

}  // namespace Tovra
