#pragma once

#include <stdexcept>

#include "engine/Network/SignedEnvelope.h"
#include "engine/Records/JsonValue.h"
#include "server/Database.h"

namespace Server {

// Ends a call with a status other than success. The message goes to the caller.
struct Refusal : std::runtime_error {
  Refusal(int status, const std::string& message) : runtime_error(message), Status(status) {}

  int Status;
};

// A request whose signature was right.
struct Call {
  // Empty when it is absent.
  std::string_view Field(std::string_view name) const;
  // Refuses the call when it is absent or empty.
  std::string_view Required(std::string_view name) const;

  Engine::SignedEnvelope::Fields Fields;
  Database& database;
  // Seconds since 1970.
  double Now = 0;
};

// The members of a reply's "data".
using Data = Engine::OrderedMap<std::string, Engine::JsonValue>;

// Makes a function answer a path of the game server. They stand in server/Paths/, a file to a topic.
struct PathRegistration {
  using Handler = Data (*)(const Call&);

  PathRegistration(std::string_view path, Handler handler);

  // Null for an unknown path.
  static Handler Find(std::string_view path);
};

}  // namespace Server
