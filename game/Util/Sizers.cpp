#include "game/Util/Sizers.h"

#include "engine/Scene/Registration.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<CenteredGridLayoutGroup> RegisteredCenteredGridLayoutGroup;

}  // namespace Tovra
