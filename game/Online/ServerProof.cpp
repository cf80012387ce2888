/*
 * Asks a server for its key and for a signature over a number drawn for that call, and makes an
 * Identity of the reply. AskFor may ask twice, by name and then by number. After boot, Learn does
 * the same for a visited server whose folder has no key file yet.
 */
#include "game/Online/ServerProof.h"

#include "engine/Core/Guid.h"
#include "engine/Network/HostNumber.h"
#include "engine/Network/Signing/PlaceClaim.h"
#include "engine/Network/Signing/Signatures.h"
#include "engine/Routines/Workers.h"
#include "engine/Scene/Registration.h"
#include "game/Online/ApiRequest.h"
#include "game/Online/ServerAddress.h"
#include "game/Online/ServerSettings.h"
#include "game/Util/FileHelper.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ServerProof> RegisteredServerProof;

}  // namespace

Engine::Routine<ServerProof::Identity> ServerProof::AskFor(std::string address) {
  auto asking = Ask(address);
  Identity identity = co_await asking;
  const std::string name = ServerAddress::NameInNetwork(address);
  if (!identity.Proof.Key.empty() || identity.Key.empty() || name.empty()) co_return identity;
  // The server can't know by which names others call its machine, but its number. Whoever could forge such a
  // name in that network could listen in there as well.
  Engine::Job lookup([name] { return Engine::HostNumber(name); });
  const std::string number = co_await lookup.Result();
  if (number.empty()) co_return identity;
  auto askingByNumber =
      Ask("http://" + number + address.substr(std::string_view("http://").size() + name.size()));
  const Identity known = co_await askingByNumber;
  co_return known.Proof.Key.empty() ? identity : known;
}

Engine::Routine<ServerProof::Identity> ServerProof::Ask(std::string address) {
  // The signed claim contains this number, so a reply to an earlier call does not match.
  const std::string number = Engine::NewGuid();
  ApiRequest request("players/session/identity");
  request.ServersAddress = address;
  request.AddField("address", address);
  request.AddField("number", number);
  request.requestTimeout = 10;
  const ApiResponse reply = co_await request.Response();
  Identity identity{reply.Get("key").Text, {}};
  // One signature is tried against both claims, and the one that fits sets IsOfAddress. If neither
  // fits, Key stays filled while Proof.Key stays empty.
  for (const bool isPassedOn : {false, true}) {
    const Engine::PlaceClaim claim{number, address, isPassedOn};
    if (Engine::Signatures::IsBy(identity.Key, claim.Text(), reply.Get("proof").Text))
      identity.Proof = {identity.Key, isPassedOn};
  }
  co_return identity;
}

void ServerProof::OnBootupCompleted() {
  if (Whereabouts::Current().IsAway() && !FileHelper::Exists(Whereabouts::KeyFile)) StartRoutine(Learn());
}

Engine::Routine<> ServerProof::Learn() {
  auto asking = AskFor(ServerSettings::MeetingPlace());
  const Whereabouts::Proof proof = (co_await asking).Proof;
  // From before names were known by it, he may have another game there.
  if (!proof.Key.empty() && (proof.IsOfAddress || !Whereabouts::Current().HasKey(proof.Key)))
    FileHelper::WriteAllText(Whereabouts::KeyFile, proof.Text());
}

}  // namespace Tovra
