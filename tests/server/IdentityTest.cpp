#include <gtest/gtest.h>

#include "engine/Storage/TemporaryFolder.h"
#include "server/Identity.h"

namespace Server {
namespace {

TEST(IdentityTest, AServerProvesOnlyThatItIsReachedAtItsOwnMachineAndPort) {
  const Engine::TemporaryFolder folder;
  Identity identity(folder.Path());
  identity.SetPort(8080);
  EXPECT_NE(identity.ProofOf("http://127.0.0.1:8080/farm", "1"), "");
  for (const char* others :
       {"http://127.0.0.1:8081", "http://127.0.0.1", "http://203.0.113.5:8080", "8080", ""})
    EXPECT_EQ(identity.ProofOf(others, "1"), "") << others;
}

}  // namespace
}  // namespace Server
