/*
 * Asks a time server for its clock with one 48-byte packet and turns the answer into seconds since
 * 1970. Query builds the packet, waits for the exchange and hands over whatever came to ReadReply,
 * which does the checking and needs no network. A missing reply becomes an empty text and so fails
 * the same length check as a short one.
 */
#include "engine/Network/NetworkTime.h"

#include "engine/Network/Network.h"

namespace Engine::NetworkTime {
namespace {

constexpr std::size_t PacketBytes = 48;
constexpr std::size_t TransmitTimeAt = 40;
constexpr char ClientOfVersion3 = 0x1B;
constexpr int ServerMode = 4;
constexpr int UnsetClock = 3;
constexpr int HighestStratum = 15;
constexpr std::int64_t SecondsFrom1900To1970 = 2'208'988'800;
constexpr std::int64_t Era = std::int64_t{1} << 32;

std::int64_t WordAt(std::string_view packet, std::size_t position) {
  std::int64_t word = 0;
  // The highest byte comes first, so 00 00 01 02 gives 258. As signed chars, bytes from 0x80 up
  // would count as negative.
  for (const unsigned char byte : packet.substr(position, 4)) word = word * 256 + byte;
  return word;
}

}  // namespace

Routine<std::optional<double>> Query(std::string host, std::uint16_t port) {
  Datagram question{.Host = std::move(host), .Port = port, .Bytes = std::string(PacketBytes, '\0')};
  question.Bytes.front() = ClientOfVersion3;
  const std::optional<std::string> reply = co_await Network::Exchange(question);
  co_return ReadReply(reply.value_or(""));
}

std::optional<double> ReadReply(std::string_view packet) {
  if (packet.size() < PacketBytes) return std::nullopt;
  const auto flags = static_cast<unsigned char>(packet[0]);
  const auto stratum = static_cast<unsigned char>(packet[1]);
  // The low three bits hold the mode and the top two the clock's warning: 0x1C is mode 4 with no
  // warning.
  if ((flags & 7) != ServerMode || flags >> 6 == UnsetClock || stratum == 0 || stratum > HighestStratum) {
    return std::nullopt;
  }
  std::int64_t seconds = WordAt(packet, TransmitTimeAt);
  const std::int64_t fraction = WordAt(packet, TransmitTimeAt + 4);
  if (seconds == 0 && fraction == 0) return std::nullopt;
  // The count starts over in February 2036; its lower half would otherwise lie before 1968.
  if (seconds < Era / 2) seconds += Era;
  // Multiplied before it is divided, or the whole-number division would make every fraction 0:
  // 2^31 gives 500 milliseconds.
  return static_cast<double>((seconds - SecondsFrom1900To1970) * 1000 + fraction * 1000 / Era) / 1000;
}

}  // namespace Engine::NetworkTime
