#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

// Many files as one: gzip around, for each file, a line with its name, a line with its size, and its bytes.
namespace Engine::Archive {

using Files = std::map<std::string, std::string, std::less<>>;

std::string Pack(const Files& files);
// Throws when it is malformed or cut short, or holds more than that.
Files Unpack(std::string_view packed, std::size_t mostBytes);

}  // namespace Engine::Archive
