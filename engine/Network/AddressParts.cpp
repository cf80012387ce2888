#include "engine/Network/AddressParts.h"

#include <algorithm>

#include "engine/Core/IgnoringCase.h"
#include "engine/Core/ParseNumber.h"

namespace Engine {

AddressParts::AddressParts(std::string_view address) {
  constexpr std::string_view Sign = "://";
  // Another address may stand in the path.
  if (const std::size_t sign = address.find(Sign); sign < address.find('/')) {
    Scheme = address.substr(0, sign);
    address.remove_prefix(sign + Sign.size());
  }
  const std::size_t end = std::min(address.find('/'), address.size());
  Path = address.substr(end);
  Host = address.substr(0, end);

  const bool hasBrackets = Host.starts_with('[');
  const std::size_t colon = Host.find(':', hasBrackets ? Host.find(']') : 0);
  const std::string_view port = colon < Host.size() ? Host.substr(colon + 1) : std::string_view();
  Host = Host.substr(0, colon);
  if (hasBrackets) Host = Host.substr(1, Host.find(']') - 1);
  const int usualPort = EqualIgnoringCase(Scheme, "https") ? 443 : 80;
  Port = port.empty() ? usualPort : ParseNumber<int>(port).value_or(0);
}

bool operator==(const AddressParts& one, const AddressParts& other) {
  return EqualIgnoringCase(one.Scheme, other.Scheme) && EqualIgnoringCase(one.Host, other.Host) &&
         one.Port == other.Port && one.Path == other.Path;
}

}  // namespace Engine
