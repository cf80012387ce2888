/*
 * Talks to a server in raw bytes over TCP, so that a call can have any form, also a broken or
 * unfinished one. The constructor connects or throws, Say sends, and Hear collects until the
 * connection ends. CallFrom and TextIn work on the plain text of calls and replies.
 */
#include "bench/samples/RudeCaller.h"

#include <arpa/inet.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>

namespace Bench {

RudeCaller::RudeCaller(const std::string& address) : _socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
  const timeval patience{.tv_sec = 20};
  setsockopt(_socket, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
  setsockopt(_socket, SOL_SOCKET, SO_SNDTIMEO, &patience, sizeof patience);
  // Only the digits behind the last colon count, as the connection goes to the loopback address
  // whatever host is named.
  const int port = std::stoi(address.substr(address.rfind(':') + 1));
  const sockaddr_in place{.sin_family = AF_INET,
                          .sin_port = htons(static_cast<std::uint16_t>(port)),
                          .sin_addr = {htonl(INADDR_LOOPBACK)}};
  if (connect(_socket, reinterpret_cast<const sockaddr*>(&place), sizeof place) == 0) return;
  // No destructor runs for an object whose constructor throws.
  close(_socket);
  throw std::runtime_error("the server takes no connection");
}

void RudeCaller::AllowMany() {
  rlimit limit{};
  getrlimit(RLIMIT_NOFILE, &limit);
  limit.rlim_cur = limit.rlim_max;
  setrlimit(RLIMIT_NOFILE, &limit);
}

RudeCaller::~RudeCaller() { close(_socket); }

void RudeCaller::Say(const std::string& text) const {
  for (std::size_t said = 0; said < text.size();) {
    // May take a part only, hence the loop. MSG_NOSIGNAL turns a broken connection into an error
    // instead of a signal that ends the process.
    const ssize_t count = send(_socket, text.data() + said, text.size() - said, MSG_NOSIGNAL);
    if (count <= 0) return;
    said += static_cast<std::size_t>(count);
  }
}

std::string RudeCaller::Hear() const {
  std::string reply;
  char block[1 << 16];
  // An error or the timeout ends the loop too, and what has come so far is returned.
  for (ssize_t count = 0; (count = recv(_socket, block, sizeof block, 0)) > 0;)
    reply.append(block, static_cast<std::size_t>(count));
  return reply;
}

std::string CallFrom(const std::string& address, std::string call) {
  return call.insert(call.find("\r\n") + 2, "X-Real-IP: " + address + "\r\n");
}

std::string TextIn(const std::string& reply, const std::string& name) {
  const std::string sign = '"' + name + "\":\"";
  const std::size_t place = reply.find(sign);
  if (place == std::string::npos) throw std::runtime_error("the reply has no " + name);
  const std::size_t start = place + sign.size();
  return reply.substr(start, reply.find('"', start) - start);
}

}  // namespace Bench
