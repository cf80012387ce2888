/*
 * Sends one UDP packet and waits for one reply, until the time-out ends or a stop is requested.
 * Exchange gets the address from Resolve, sends through a connected socket and sleeps in a poll
 * that watches both this socket and an event descriptor, to which the stop callback writes.
 * Look-up and reply may each take the whole time-out, so a call can last about twice as long.
 */
#include <netdb.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <unistd.h>

#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/Core/Owned.h"
#include "engine/Network/Sockets.h"

namespace Engine::Sockets {
namespace {

constexpr std::size_t MostPacketBytes = 1500;

using Addresses = Owned<addrinfo, freeaddrinfo>;

struct Descriptor {
  explicit Descriptor(int number) : Number(number) {}
  Descriptor(const Descriptor&) = delete;
  ~Descriptor() {
    // A negative number comes from a call that failed, and there is nothing to close.
    if (Number >= 0) close(Number);
  }

  const int Number;
};

// The system's look-up cannot be interrupted, so it gets a thread that can be left behind with its record.
Addresses Resolve(const Datagram& datagram, std::stop_token stop) {
  struct Lookup {
    std::mutex Mutex;
    std::condition_variable_any Ended;
    // Empty while the look-up runs. A null list inside means that it ended without an address.
    std::optional<Addresses> Found;
  };
  // Shared by both threads, so that the last one to finish frees it.
  const auto lookup = std::make_shared<Lookup>();
  std::thread([lookup, host = datagram.Host, port = std::to_string(datagram.Port)] {
    const addrinfo wanted{.ai_flags = AI_NUMERICSERV, .ai_socktype = SOCK_DGRAM};
    addrinfo* found = nullptr;
    const bool isKnown = getaddrinfo(host.c_str(), port.c_str(), &wanted, &found) == 0;
    const std::lock_guard lock(lookup->Mutex);
    lookup->Found.emplace(isKnown ? found : nullptr);
    lookup->Ended.notify_all();
  }).detach();

  std::unique_lock lock(lookup->Mutex);
  const std::chrono::milliseconds patience(Milliseconds(datagram.Timeout));
  // Also returns early on a stop. The thread then stores its result in the record, which frees it.
  if (!lookup->Ended.wait_for(lock, stop, patience, [&] { return lookup->Found.has_value(); })) return {};
  return std::move(*lookup->Found);
}

}  // namespace

std::optional<std::string> Exchange(const Datagram& datagram, std::stop_token stop) {
  const Addresses address = Resolve(datagram, stop);
  if (!address) return std::nullopt;
  // Takes the first address of the list. Without blocking, the recv below fails at once when the
  // poll ended with no packet, so the poll's result need not be looked at.
  const Descriptor peer(socket(address->ai_family, SOCK_DGRAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0));
  const Descriptor alarm(eventfd(0, EFD_CLOEXEC));
  // Connected, so that the system drops what anybody else sends.
  if (peer.Number < 0 || alarm.Number < 0 ||
      connect(peer.Number, address->ai_addr, address->ai_addrlen) != 0 ||
      send(peer.Number, datagram.Bytes.data(), datagram.Bytes.size(), 0) < 0) {
    return std::nullopt;
  }

  // Declared after the descriptor and so destroyed before it is closed. A stop that comes before
  // the poll is not missed, as the event stays readable.
  const std::stop_callback wake(stop, [&] { eventfd_write(alarm.Number, 1); });
  pollfd watched[] = {{.fd = peer.Number, .events = POLLIN}, {.fd = alarm.Number, .events = POLLIN}};
  poll(watched, std::size(watched), Milliseconds(datagram.Timeout));
  std::string reply(MostPacketBytes, '\0');
  // Whatever exceeds the 1500 bytes is cut off. An empty packet gives an empty text, which is not
  // the same as no reply.
  const ssize_t size = recv(peer.Number, reply.data(), reply.size(), 0);
  if (size < 0) return std::nullopt;
  reply.resize(static_cast<std::size_t>(size));
  return reply;
}

}  // namespace Engine::Sockets
