#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/OrderedMap.h"
#include "game/Setting/Check/Finding.h"
#include "game/Setting/Index/LabelIndex.h"

namespace Tovra::Check {

// Each text that a language lacks or whose placeholders it changes.
std::vector<Finding> CheckLabels(const LabelIndex& labels);
// English texts by their keys.
using Originals = Engine::OrderedMap<std::string, std::string>;
// What the translations are made from, where no language lacks one.
Originals OriginalsOf(const LabelIndex& labels);
// Each text that has changed since it was translated.
std::vector<Finding> CheckTranslations(const LabelIndex& labels, const Originals& translatedFrom);
// Each text of several words in a configuration document or balance file that no label translates. Towns and
// people keep their names in every language.
std::vector<Finding> CheckNames(std::string_view document, const LabelIndex& labels);

}  // namespace Tovra::Check
