/*
 * Checks which addresses a server will sign a claim for, and whether it claims to be reached there
 * directly or through another server. The proof is verified with the public key, as a stranger
 * would do it.
 */
#include <gtest/gtest.h>

#include "engine/Network/Signing/PlaceClaim.h"
#include "engine/Network/Signing/Signatures.h"
#include "engine/Storage/TemporaryFolder.h"
#include "server/LocalServer.h"

namespace Server {
namespace {

TEST(IdentityTest, AServerProvesThatItIsReachedAtItsOwnAddressOrThroughAWebServerOfItsMachine) {
  const Engine::TemporaryFolder folder, webServersFolder;
  // A second running server plays the web server, so that its address really answers on this
  // machine.
  const LocalServer webServer(webServersFolder.Path(), Engine::Resources::BuiltIn());
  const std::string& front = webServer.Address();
  Identity identity(folder.Path());
  identity.SetPlace("http://127.0.0.1:7");
  enum class Claim { None, Direct, PassedOn };
  const struct {
    std::string Address;
    Claim claim;
    const char* Caller = "127.0.0.1";
  } cases[] = {{"http://127.0.0.1:7/farm", Claim::Direct},
               {front, Claim::PassedOn},
               {front + "/farm", Claim::PassedOn},
               {"http://127.0.0.1:8", Claim::None},
               {"http://[::1]:7", Claim::None},
               {"http://203.0.113.5:7", Claim::None},
               {"http://127.0.0.1:7", Claim::None, "203.0.113.5"},
               {"127.0.0.1:7", Claim::None},
               {"", Claim::None}};
  for (const auto& [address, claim, caller] : cases) {
    const std::string proof = identity.ProofOf(address, "1", caller);
    // Each proof is held against both texts. A direct one must not pass for a passed-on one, and
    // for None neither may verify.
    for (const Claim each : {Claim::Direct, Claim::PassedOn}) {
      const Engine::PlaceClaim text{"1", address, each == Claim::PassedOn};
      EXPECT_EQ(Engine::Signatures::IsBy(identity.PublicKey(), text.Text(), proof), each == claim)
          << address << " for " << caller;
    }
  }
}

}  // namespace
}  // namespace Server
