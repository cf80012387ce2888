#pragma once

#include "engine/Scene/Registration.h"

namespace Engine {

// For small components that share a source file.
template <class... Components>
struct ComponentRegistrations : ComponentRegistration<Components>... {};

}  // namespace Engine
