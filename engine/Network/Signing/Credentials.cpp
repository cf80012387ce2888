/*
 * Turns a name and a secret into a "Basic" authorization header and back.
 */
#include "engine/Network/Signing/Credentials.h"

#include <stdexcept>

#include "engine/Core/Codecs.h"
#include "engine/Core/IgnoringCase.h"

namespace Engine {
namespace {

constexpr std::string_view Scheme = "Basic ";

}  // namespace

std::optional<Credentials> Credentials::Parse(std::string_view header) {
  if (!EqualIgnoringCase(header.substr(0, Scheme.size()), Scheme)) return {};
  std::string pair;
  try {
    // The matching scheme proves that the header is long enough for this cut.
    pair = Codecs::FromBase64(header.substr(Scheme.size()));
  } catch (const std::runtime_error&) {
    return {};
  }
  // The last colon divides, as a name may hold some itself: "a:b:c" gives "a:b" and "c".
  const std::size_t colon = pair.rfind(':');
  if (colon == std::string::npos || colon == 0 || colon + 1 == pair.size()) return {};
  return Credentials{pair.substr(0, colon), pair.substr(colon + 1)};
}

std::string Credentials::Header() const {
  return std::string(Scheme) + Codecs::ToBase64(Name + ':' + Secret);
}

}  // namespace Engine
