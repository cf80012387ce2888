#include "game/Util/UnusedOnDevice.h"

#include "engine/Scene/Registration.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<DestroyIfNotEditor> RegisteredEditorMark;
const ComponentRegistration<DevOnlyComponent> RegisteredDeveloperMark;
const ComponentRegistration<GameKitHook> RegisteredGameKitHook;
const ComponentRegistration<AdminJSHook> RegisteredAdminHook;

void UnusedOnDevice::Created() { Object().Destroy(); }

}  // namespace Tovra
