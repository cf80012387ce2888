/*
 * Turns a raw HTTP reply into a result that can be asked by key. The constructor sorts out failed
 * transfers and statuses outside 200 to 299. ReadEnvelope unpacks the rest, an outer object with
 * "time", "country" and "data", and the members of the data are what Get searches.
 */
#include "game/Online/ApiResponse.h"

#include "engine/Records/EnumNames.h"
#include "game/Util/JsonHelper.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Engine::JsonValue;
using Members = Engine::OrderedMap<std::string, JsonValue>;

// Anything else is not shown to the parser, whose warning would quote it.
std::optional<Members> ReadObject(std::string_view text) {
  return text.starts_with('{') ? JsonHelper::Deserialize<Members>(text) : std::nullopt;
}

}  // namespace

ApiResponse::ApiResponse(Engine::HttpResponse reply) : _status(reply.Status) {
  if (reply.Failure != Engine::HttpFailure::None) {
    _error = reply.Failure == Engine::HttpFailure::TimedOut ? ApiError::Timeout : ApiError::WwwError;
    _reason = std::move(reply.Reason);
  } else if (reply.Status / 100 != 2) {
    _error = ApiError::WwwError;
    _reason = "status " + std::to_string(reply.Status);
  } else {
    _responseBody = std::move(reply.Body);
    ReadEnvelope();
  }
}

JsonValue ApiResponse::Get(std::string_view key, JsonValue defaultValue) const {
  const JsonValue* value = _response.Find(key);
  return value ? *value : defaultValue;
}

std::string ApiResponse::ToString() const {
  const std::string body = _responseBody.empty() ? "none" : std::to_string(_responseBody.size()) + " bytes";
  return Strings::Format("[ApiResponse success={0} error={1} body='({2})']",
                         {_success ? "True" : "False", std::string(Engine::EnumName(_error)), body});
}

void ApiResponse::ReadEnvelope() {
  std::optional<Members> envelope = ReadObject(_responseBody);
  // The error is still InvalidResponse from its initial value, and the body stays whole.
  if (!envelope) return;
  _serverTime = Strings::ToNumber<double>(envelope->FindOrAdd("time").Text).value_or(0);
  _country = envelope->FindOrAdd("country");

  JsonValue& data = envelope->FindOrAdd("data");
  if (data.kind == JsonValue::Kind::Null) return;
  _success = true;
  // From here on Body gives the data alone, without the envelope.
  _responseBody = std::move(data.Text);
  // Trimmed first, because ReadObject wants the brace at the very start. Data that reads "[1,2]"
  // is a success without keys, and its error stays InvalidResponse.
  if (std::optional<Members> members = ReadObject(Strings::Trim(_responseBody))) {
    _response = std::move(*members);
    _error = ApiError::None;
  }
}

}  // namespace Tovra
