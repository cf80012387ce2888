/*
 * Takes addresses apart and checks scheme, host, port and path, including addresses where some are
 * absent or malformed.
 */
#include <gtest/gtest.h>

#include "engine/Network/AddressParts.h"

namespace Engine {
namespace {

TEST(AddressPartsTest, EachPartIsFoundWhicheverOthersAreThere) {
  const struct {
    const char *Address, *Scheme, *Host;
    int Port;
    const char* Path;
  } cases[] = {{"http://farm.example", "http", "farm.example", 80, ""},
               {"HTTPS://farm.example/a:b", "HTTPS", "farm.example", 443, "/a:b"},
               {"http://[fd00::1]:8080/our/farm", "http", "fd00::1", 8080, "/our/farm"},
               {"https://[::1]", "https", "::1", 443, ""},
               {"localhost:8080", "", "localhost", 8080, ""},
               {"/to/http://farm.example", "", "", 80, "/to/http://farm.example"},
               {"http://farm.example:x/", "http", "farm.example", 0, "/"},
               {"http://[", "http", "", 80, ""}};
  for (const auto& [address, scheme, host, port, path] : cases) {
    const AddressParts parts(address);
    EXPECT_EQ(parts.Scheme, scheme) << address;
    EXPECT_EQ(parts.Host, host) << address;
    EXPECT_EQ(parts.Port, port) << address;
    EXPECT_EQ(parts.Path, path) << address;
  }
}

}  // namespace
}  // namespace Engine
