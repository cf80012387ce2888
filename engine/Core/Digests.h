#pragma once

#include <string>
#include <string_view>

// Fingerprints of bytes, in lower-case hexadecimal digits.
namespace Engine::Digests {

std::string Crc32(std::string_view bytes);
std::string Md5(std::string_view bytes);
std::string Sha1(std::string_view bytes);
std::string Sha256(std::string_view bytes);

}  // namespace Engine::Digests
