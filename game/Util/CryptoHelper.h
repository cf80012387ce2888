#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/Digests.h"

// Digests of texts, and texts as their UTF-8 bytes.
namespace Tovra::CryptoHelper {

using Engine::Digests::Md5;
using Engine::Digests::Sha1;

inline std::vector<std::uint8_t> GetBytes(std::string_view text) { return {text.begin(), text.end()}; }
inline std::string GetString(std::span<const std::uint8_t> bytes) { return {bytes.begin(), bytes.end()}; }

}  // namespace Tovra::CryptoHelper
