#include <gmock/gmock.h>

#include "engine/Network/NetworkTime.h"
#include "tests/support/TimePackets.h"

namespace Engine {
namespace {

TEST(NetworkTime, ReadsOnlyAWholeReplyOfAServerThatKnowsTheTimeAlsoAfter2036) {
  constexpr std::uint32_t Some = NetworkTimeOf1970 + 1'700'000'000;
  const std::tuple<const char*, std::string, std::optional<double>> cases[] = {
      {"plain", TimePacket(Some, 0x4000'0000), 1'700'000'000.25},
      {"last second of the era", TimePacket(0xFFFF'FFFF), 2'085'978'495},
      {"next era", TimePacket(4), 2'085'978'500},
      {"cut short", TimePacket(Some).substr(0, 47), {}},
      {"a client's", TimePacket(Some, 0, 0x1B), {}},
      {"unset clock", TimePacket(Some, 0, 0xDC), {}},
      {"told to go away", TimePacket(Some, 0, 0x1C, 0), {}},
      {"without a source", TimePacket(Some, 0, 0x1C, 16), {}},
      {"no time, which is not 2036", TimePacket(0), {}},
  };
  for (const auto& [name, packet, time] : cases) EXPECT_EQ(NetworkTime::ReadReply(packet), time) << name;
}

}  // namespace
}  // namespace Engine
