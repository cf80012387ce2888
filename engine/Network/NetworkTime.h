#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/Routines/Routine.h"

// The Simple Network Time Protocol (RFC 4330). Times are seconds since 1970.
namespace Engine::NetworkTime {

// Nothing when the host does not answer, or not with a time that can be trusted.
Routine<std::optional<double>> Query(std::string host, std::uint16_t port = 123);

std::optional<double> ReadReply(std::string_view packet);

}  // namespace Engine::NetworkTime
