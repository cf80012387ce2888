#include "engine/Network/HostNumber.h"

#include <netdb.h>

#include "engine/Core/Owned.h"

namespace Engine {

std::string HostNumber(const std::string& name) {
  const addrinfo wanted{.ai_family = AF_INET, .ai_socktype = SOCK_STREAM};
  addrinfo* first = nullptr;
  if (getaddrinfo(name.c_str(), nullptr, &wanted, &first) != 0) return "";
  const Owned<addrinfo, freeaddrinfo> found(first);
  char text[NI_MAXHOST] = "";
  getnameinfo(found->ai_addr, found->ai_addrlen, text, sizeof text, nullptr, 0, NI_NUMERICHOST);
  return text;
}

}  // namespace Engine
