#pragma once

#include <cstdint>
#include <string_view>

// The types that the preferences lack. What is absent or unreadable gives the default.
namespace Tovra::PrefsUtil {

std::int64_t GetLong(std::string_view key, std::int64_t defaultValue = 0);
void SetLong(std::string_view key, std::int64_t value);

bool GetBool(std::string_view key, bool defaultValue = false);
void SetBool(std::string_view key, bool value);

double GetDouble(std::string_view key, double defaultValue = 0);
void SetDouble(std::string_view key, double value);

}  // namespace Tovra::PrefsUtil
