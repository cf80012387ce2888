#include "engine/Core/Guid.h"

#include <random>

#include "engine/Core/Codecs.h"

namespace Engine {

std::string NewGuid() {
  std::random_device device;
  std::string bytes(16, '\0');
  for (char& byte : bytes) byte = static_cast<char>(device());
  // The marks of an id that was drawn at random.
  bytes[6] = static_cast<char>((bytes[6] & 0x0f) | 0x40);
  bytes[8] = static_cast<char>((bytes[8] & 0x3f) | 0x80);

  std::string text = Codecs::ToHexadecimal(bytes);
  for (const std::size_t at : {8, 13, 18, 23}) text.insert(at, 1, '-');
  return text;
}

}  // namespace Engine
