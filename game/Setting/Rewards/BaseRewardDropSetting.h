#pragma once

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A reward that is given by a type and a value, both as text.
struct BaseRewardDropSetting : BaseNonComponent {};

}  // namespace Tovra
