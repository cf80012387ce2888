#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

// Marks the bubble with what Grandma says, so that nothing covers it.
class Speech final : public BaseComponent {};

}  // namespace Tovra
