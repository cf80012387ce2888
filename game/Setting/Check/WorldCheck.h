#pragma once

#include <string_view>
#include <vector>

#include "game/Setting/Check/BalanceFiles.h"
#include "game/Setting/Check/Finding.h"

namespace Tovra::Check {

// Everything that is wrong with the text of a configuration document and the balance files of its events.
// Paths count from the record under "Settings", and so begin with the name of one of the world's files.
// The art is that of the running application, whose rules must stand.
std::vector<Finding> CheckWorld(std::string_view text, const BalanceFiles& balanceFiles = BuiltInBalanceFile);

}  // namespace Tovra::Check
