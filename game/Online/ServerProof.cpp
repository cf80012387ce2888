#include "game/Online/ServerProof.h"

#include "engine/Core/Guid.h"
#include "engine/Network/Signing/Signatures.h"
#include "engine/Routines/RunningRoutine.h"
#include "engine/Scene/Registration.h"
#include "game/Online/ApiRequest.h"
#include "game/Online/ServerSettings.h"
#include "game/Online/Whereabouts.h"
#include "game/Util/FileHelper.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ServerProof> RegisteredServerProof;

}  // namespace

Engine::Routine<ServerProof::Identity> ServerProof::AskFor(std::string address) {
  const std::string number = Engine::NewGuid();
  ApiRequest request("players/session/identity");
  request.ServersAddress = address;
  request.AddField("address", address);
  request.AddField("number", number);
  request.requestTimeout = 10;
  const ApiResponse reply = co_await request.Response();
  Identity identity{reply.Get("key").Text};
  identity.IsProven = Engine::Signatures::IsBy(identity.Key, number + ' ' + address, reply.Get("proof").Text);
  co_return identity;
}

void ServerProof::OnBootupCompleted() {
  if (Whereabouts::Current().IsAway() && !FileHelper::Exists(Whereabouts::KeyFile)) StartRoutine(Learn());
}

Engine::Routine<> ServerProof::Learn() {
  auto asking = AskFor(ServerSettings::MeetingPlace());
  const Identity identity = co_await asking;
  if (identity.IsProven) FileHelper::WriteAllText(Whereabouts::KeyFile, identity.Key);
}

}  // namespace Tovra
