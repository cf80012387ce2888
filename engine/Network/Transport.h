#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "engine/Core/Mortal.h"
#include "engine/Network/Http.h"

namespace Engine {

// One UDP packet that asks for one in return.
struct Datagram {
  std::string Host;
  std::uint16_t Port = 0;
  std::string Bytes;
  // Real seconds, for finding the host and for its answer each.
  double Timeout = 2;
};

// What carries requests to servers. Its calls return at once. It answers on the main thread, at most once,
// and not after the owner has ended.
class Transport {
 public:
  using HttpDone = std::function<void(HttpResponse)>;
  using DatagramDone = std::function<void(std::optional<std::string>)>;

  virtual ~Transport() = default;

  // The reply as it came, still packed. Network keeps the deadline, so it may also never answer.
  virtual void Send(const Mortal& owner, HttpRequest request, HttpDone done) = 0;
  // Answers with nothing when no packet came in time.
  virtual void Send(const Mortal& owner, Datagram datagram, DatagramDone done) = 0;
};

}  // namespace Engine
