/*
 * Joins names and texts into one link, as name=text with & between them. Texts are encoded, so
 * that an & within one does not end it; names are written as they are.
 */
#include "server/People/Links.h"

#include "engine/Core/Codecs.h"

namespace Server {
namespace {

bool StandsForItself(char letter) {
  return (letter >= '0' && letter <= '9') || (letter >= 'A' && letter <= 'Z') ||
         (letter >= 'a' && letter <= 'z') || letter == '-' || letter == '_' || letter == '.';
}

}  // namespace

std::string Link(std::initializer_list<std::pair<std::string_view, std::string_view>> words) {
  std::string link;
  for (const auto& [name, text] : words) {
    link += (link.empty() ? "" : "&") + std::string(name) + '=';
    // Goes byte by byte: "a b" becomes "a%20b".
    for (const char letter : text)
      link += StandsForItself(letter) ? std::string(1, letter)
                                      : '%' + Engine::Codecs::ToHexadecimal({&letter, 1});
  }
  return link;
}

}  // namespace Server
