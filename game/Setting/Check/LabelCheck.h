#pragma once

#include <vector>

#include "game/Setting/Check/Finding.h"
#include "game/Setting/Index/LabelIndex.h"

namespace Tovra::Check {

// Each text that a language lacks or whose placeholders it changes.
std::vector<Finding> CheckLabels(const LabelIndex& labels);

}  // namespace Tovra::Check
