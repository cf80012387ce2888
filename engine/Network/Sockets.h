#pragma once

#include <algorithm>
#include <stop_token>

#include "engine/Network/Transport.h"

// The blocking calls behind SocketTransport. Both return promptly when asked to stop.
namespace Engine::Sockets {

HttpResponse Transfer(const HttpRequest& request, std::stop_token stop);
std::optional<std::string> Exchange(const Datagram& datagram, std::stop_token stop);

// At least one, as none would mean "for ever", and at most a day's.
inline int Milliseconds(double seconds) {
  return seconds > 0.001 ? static_cast<int>(std::min(seconds, 86400.0) * 1000) : 1;
}

}  // namespace Engine::Sockets
