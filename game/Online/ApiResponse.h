#pragma once

#include <string>
#include <string_view>

#include "engine/Network/Http.h"
#include "engine/Records/JsonValue.h"
#include "engine/Records/OrderedMap.h"

namespace Tovra {

enum class ApiError {
  WwwError,
  InvalidResponse,
  MissingField,
  NotFound,
  EmptyResult,
  Unknown,
  None,
  ForceAppUpgrade,
  Timeout
};
constexpr auto EnumNames(ApiError) {
  return "WwwError, InvalidResponse, MissingField, NotFound, EmptyResult, Unknown, None, ForceAppUpgrade, "
         "Timeout";
}

// What came of one call to the game server.
class ApiResponse {
 public:
  // Any thread may read a reply.
  explicit ApiResponse(Engine::HttpResponse reply);

  // The reply had data. Data that is no object counts, although its error is InvalidResponse.
  bool Success() const { return _success; }
  ApiError Error() const { return _error; }
  // Why the transfer failed. Unlike the body it may be logged.
  const std::string& Reason() const { return _reason; }
  // The text of the data, or the whole reply when that has none.
  const std::string& Body() const { return _responseBody; }
  // Seconds since 1970, and 0 when the reply does not tell.
  double ResponseServerTime() const { return _serverTime; }
  // Seconds from the sending to this response.
  double RequestTime() const { return _requestTime; }

  // Whatever it says. Without a connection nobody answers.
  bool IsAnswer() const { return _status > 0; }
  // The server knows the player, but this game not as his.
  bool IsStranger() const { return _status == 401; }
  // Whoever calls is no player there, or none any more.
  bool IsShutOut() const { return IsStranger() || _status == 403; }
  // The server has something later.
  bool IsConflict() const { return _status == 409; }
  // The server has nothing of what was meant.
  bool IsUnknown() const { return _status == 404; }
  // It will never do that, however often it is asked.
  bool IsRefused() const { return _status / 100 == 4 && !IsTooMuch(); }
  // It keeps no more for this player, or for all who share his connection.
  bool IsTooMuch() const { return _status == 429; }

  bool ContainsKey(std::string_view key) const { return _response.Contains(key); }
  Engine::JsonValue Get(std::string_view key, Engine::JsonValue defaultValue = {}) const;

  // For logs, so it tells the body's length only: replies carry sign-in tokens and saved games.
  std::string ToString() const;

  // The last country that any reply carried.
  static inline std::string LastServerCountry;

 private:
  friend class ApiRequest;

  void ReadEnvelope();

  double _requestTime = 0;
  double _serverTime = 0;
  bool _success = false;
  int _status = 0;
  ApiError _error = ApiError::InvalidResponse;
  std::string _reason;
  std::string _responseBody;
  Engine::OrderedMap<std::string, Engine::JsonValue> _response;
  Engine::JsonValue _country;
};

}  // namespace Tovra
