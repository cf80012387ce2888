#pragma once

#include <cstdint>
#include <string_view>

// The types that the preferences lack. What is absent or unreadable gives the default.
namespace Tovra::PrefsUtil {

double GetDouble(std::string_view key, double defaultValue = 0);
void SetDouble(std::string_view key, double value);

}  // namespace Tovra::PrefsUtil
