#pragma once

#include <string_view>
#include <vector>

#include "game/Setting/Check/Finding.h"
#include "game/Setting/Index/LabelIndex.h"

namespace Tovra::Check {

// Each text that a language lacks or whose placeholders it changes.
std::vector<Finding> CheckLabels(const LabelIndex& labels);
// Each text of several words in a configuration document or balance file that no label translates. Towns and
// people keep their names in every language.
std::vector<Finding> CheckNames(std::string_view document, const LabelIndex& labels);

}  // namespace Tovra::Check
