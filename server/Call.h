#pragma once

#include "engine/Network/Signing/SignedEnvelope.h"
#include "engine/Records/JsonValue.h"
#include "server/Data/Database.h"
#include "server/Data/PlayerFiles.h"
#include "server/Identity.h"
#include "server/People/Catalogue.h"
#include "server/People/Inbox.h"
#include "server/Refusal.h"
#include "server/Tokens.h"
#include "server/Tournaments/Schedule.h"
#include "server/Usage.h"

namespace Server {

// A request whose signature and sender were right.
struct Call {
  // Empty when it is absent.
  std::string_view Field(std::string_view name) const;
  // Refuses the call when it is absent or empty.
  std::string_view Required(std::string_view name) const;
  // Refuses it as well when it is long or holds what no key does.
  std::string Key(std::string_view name) const;

  Usage::Asker Asker() const { return {Sender, Network}; }
  // Empty where it is this machine's. Or all would share one behind a web server that does not tell.
  std::string_view PublicNetwork() const;
  // Before so many bytes are kept for the sender. Refuses the call of somebody who has left too much already.
  void Keep(std::size_t bytes) const { usage.KeepBytes(Asker(), bytes, Now); }

  Engine::SignedEnvelope::Fields Fields;
  // The player who has proved to be the caller; empty where anyone may call. Whom "playerId" means is another
  // question.
  std::string Sender;
  std::string Network;
  Database& database;
  Database& leaderboards;
  const PlayerFiles& players;
  Inbox& inbox;
  Catalogue& catalogue;
  const Tokens& tokens;
  Identity& identity;
  Schedule& schedule;
  Usage& usage;
  // Seconds since 1970.
  double Now = 0;
};

// The members of a reply's "data".
using Data = Engine::OrderedMap<std::string, Engine::JsonValue>;
Engine::JsonValue Text(std::string text);

// Makes a function answer a path of the game server. They stand in server/Paths/, a file to a topic. A call
// that names itself by a "requestId" is carried out once, in one change of the database, and then answered
// again.
struct PathRegistration {
  using Handler = Data (*)(const Call&);
  enum class Caller {
    // "playerId", where it is sent, must be the sender.
    Player,
    // It may be any other player.
    PlayerAskingForAnother,
    // Shows the token that he got when he signed in. Where there is nothing to tell him, he waits for news.
    Listener,
    // Needs no account, and must wait for nothing: neither the disk nor the database.
    Anyone
  };

  // Some handlers know by themselves which calls come again.
  enum class Repeats { AnsweredAgain, LeftToTheHandler };

  PathRegistration(std::string_view path, Handler handler, Caller caller = Caller::Player,
                   Repeats repeats = Repeats::AnsweredAgain);

  // Null for an unknown path.
  static const PathRegistration* Find(std::string_view path);

  Handler handler;
  Caller caller;
  Repeats repeats;
};

}  // namespace Server
