/*
 * Registers the relay as a component; it adds no behavior of its own.
 */
#include "engine/Input/TouchRelay.h"

#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<TouchRelay> RegisteredTouchRelay;

}  // namespace Engine
