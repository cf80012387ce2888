#pragma once

#include <chrono>
#include <string>

namespace Engine {

using Timestamp = std::chrono::sys_time<std::chrono::milliseconds>;

// In UTC: "2024-03-05 14:03:07.250".
std::string TimestampText(Timestamp time);

}  // namespace Engine
