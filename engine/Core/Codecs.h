#pragma once

#include <string>
#include <string_view>

// Bytes in other forms, and back. What is malformed or cut short throws.
namespace Engine::Codecs {

// In lower case.
std::string ToHexadecimal(std::string_view bytes);

std::string ToBase64(std::string_view bytes);
// Passes over blanks and line ends.
std::string FromBase64(std::string_view text);

std::string ToGzip(std::string_view bytes);
// Both throw a std::length_error when more than that comes out.
std::string FromGzip(std::string_view packed, std::size_t mostBytes = std::string::npos);
// With the zlib wrapping or without: servers send both under the one name.
std::string FromDeflate(std::string_view packed, std::size_t mostBytes = std::string::npos);

}  // namespace Engine::Codecs
