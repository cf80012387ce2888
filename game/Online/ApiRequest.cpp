/*
 * Sends a signed call to a game server and turns what comes back into an ApiResponse. Response
 * copies the fields and settings into a Transfer and hands it to Await, which runs it, waits for
 * its end or a cancel, and completes the response. Send takes the same path and passes the result
 * to the callback. The running routine owns the Transfer while this object merely watches it, so
 * an ApiRequest may be destroyed after sending.
 */
#include "game/Online/ApiRequest.h"

#include "engine/Network/Network.h"
#include "engine/Network/Signing/SignedEnvelope.h"
#include "engine/Platform/Platform.h"
#include "engine/Routines/Routines.h"
#include "engine/Routines/Workers.h"
#include "engine/Storage/Preferences.h"
#include "game/Core/BuildInfoManager.h"
#include "game/LocalConfig.h"
#include "game/Managers/Time/CoroutineManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/PlayerSecret.h"
#include "game/Online/ServerPresence.h"
#include "game/Online/ServerSettings.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/State/GameState.h"
#include "game/State/Root/PlayerIdKey.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {

struct ApiRequest::Transfer {
  // A saved game may travel in either direction, so workers do the signing and the reading.
  Engine::Routine<> Run() {
    // The job gets the fields and the salt by move, so the worker has them to itself. Nothing
    // reads them from the Transfer afterwards.
    Engine::Job sealing([fields = std::move(Fields), salt = std::move(Salt)] {
      return Engine::SignedEnvelope::Seal(fields, salt);
    });
    Request.Body = co_await sealing.Result();
    Engine::HttpResponse reply = co_await Engine::Network::Fetch(Request);
    Engine::Job reading([text = std::move(reply)]() mutable { return ApiResponse(std::move(text)); });
    Response = co_await reading.Result();
  }

  std::string Method;
  std::string Salt;
  Engine::SignedEnvelope::Fields Fields;
  Engine::HttpRequest Request;
  std::optional<ApiResponse> Response;
  bool IsElsewhere = false;
  bool IsCancelled = false;
  bool IsAnswered = false;
};

namespace {

// Before a game is loaded, the id comes from the preferences.
std::string PlayerId() {
  const auto& state = BaseNonComponent::gameState();
  return state ? state->Account->PlayerID() : Engine::Preferences::Current().GetString(PlayerIdKey);
}

// Has its own copy of the callback, which therefore outlives the ApiRequest.
Engine::Routine<> Tell(Engine::Routine<ApiResponse> exchange, ApiCallback callback) {
  const ApiResponse response = co_await exchange;
  if (callback) callback(response);
}

}  // namespace

// The address gets its slash in Response, so "/players/x" is kept as "players/x" to avoid a double
// one.
ApiRequest::ApiRequest(std::string_view method) : _method(method.substr(method.starts_with('/') ? 1 : 0)) {}

// The pointer is empty before sending and expires once the routine has let go of the Transfer.
// Both count as done.
bool ApiRequest::IsDone() const {
  const auto transfer = _transfer.lock();
  return !transfer || transfer->IsAnswered;
}

void ApiRequest::Send() { Send(*CoroutineManager::Instance()); }

void ApiRequest::Send(const Engine::Mortal& owner) {
  Engine::Routines::Start(owner, Tell(Response(), _callback));
}

Engine::Routine<ApiResponse> ApiRequest::Response() {
  const bool isElsewhere = !ServersAddress.empty();
  // What one server knows him by is no other's business.
  const std::string sender = isElsewhere ? "" : PlayerId();
  if (!HasField("playerId")) AddField("playerId", sender);
  // This and the two fields after it replace earlier values, so an object that is sent again
  // carries the current time.
  AddField("clientTs", std::to_string(TimeManager::Time()));
  AddField("platform", BuildInfoManager::Platform());
  AddField("appVersion", std::string(BuildInfoManager::VersionString()));

  const auto transfer = std::make_shared<Transfer>();
  transfer->IsElsewhere = isElsewhere;
  transfer->Method = _method;
  transfer->Salt = isElsewhere ? ServerSettings::BuiltInSalt() : ServerSettings::SigningSalt();
  transfer->Fields = _dictionary;
  transfer->Request = {
      .Method = Engine::HttpMethod::Post,
      .Url = (isElsewhere ? ServersAddress + "/api" : ServerSettings::ApiUrl()) + "/" + _method,
      .ContentType = "application/json",
      .Authorization = PlayerSecret::Header(sender),
      .Timeout = static_cast<double>(requestTimeout)};
  _transfer = transfer;
  return Await(transfer);
}

void ApiRequest::Cancel() {
  if (const auto transfer = _transfer.lock()) transfer->IsCancelled = true;
}

Engine::Routine<ApiResponse> ApiRequest::Await(std::shared_ptr<Transfer> transfer) {
  const double startTime = Engine::Platform::Current().RealTime();
  // The transfer's routine belongs to this lifetime and ends with it. That is what stops a
  // cancelled transfer when Await returns.
  const Engine::Lifetime lifetime;
  const Engine::RoutineHandle running = Engine::Routines::Start(lifetime, transfer->Run());
  // Even an answer that is there at once waits for a frame, which keeps the promise that callbacks
  // come later.
  co_await Engine::NextFrame();
  co_await Engine::Until([&] { return transfer->IsCancelled || !running.IsRunning(); });

  if (transfer->IsCancelled || !transfer->Response) {
    // Also replaces a response that came in just before the cancel was noticed, so a cancelled
    // call gives "aborted" either way.
    transfer->Response.emplace(Engine::HttpResponse::Failed(Engine::HttpFailure::NoConnection, "aborted"));
  }
  transfer->IsAnswered = true;
  // Any status from the player's own server shows that it is there, even a refusal such as 403.
  // Other servers prove nothing about it.
  if (transfer->Response->IsAnswer() && !transfer->IsElsewhere) ServerPresence::SetSilent(false);
  ApiResponse response = std::move(*transfer->Response);
  response._requestTime = Engine::Platform::Current().RealTime() - startTime;
  // A reply without a country leaves the last known one in place, as GeoLocationManager goes by
  // it.
  if (response._country.kind != Engine::JsonValue::Kind::Null) {
    ApiResponse::LastServerCountry = response._country.Text;
  }
  if (LocalConfig::Instance() && LocalConfig::Instance()->GetBool("debugApi", false)) {
    Quelmar::Dev::LogFormat("{0}: {1} {2}", transfer->Method, response.ToString(), response.Reason());
  }
  co_return response;
}

}  // namespace Tovra
