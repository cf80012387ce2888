#pragma once

#include <filesystem>
#include <string>

namespace Bench {

// The answer of work that is done in a process of its own. A start is cold only once in a process: later ones
// would find documents parsed and letters drawn. Throws when the work has failed, and reports why.
std::string InNewProcess(const std::filesystem::path& folder,
                         std::string (*work)(const std::filesystem::path& folder));

}  // namespace Bench
