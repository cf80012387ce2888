#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <variant>

namespace Tovra {

// What an analytics event tells besides its name.
using AnalyticsParameters = std::map<std::string, std::variant<bool, std::int64_t, double, std::string>>;

}  // namespace Tovra
