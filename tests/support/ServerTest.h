/*
 * Runs the game server in the test's own process and hands it requests directly. Post seals the
 * fields and adds a player's credentials, Call passes that to the server along with the player's
 * address, and the remaining helpers take the replies apart. The clock and the address are plain
 * members, so a test changes them between calls.
 */
#pragma once

#include "engine/Network/Signing/Credentials.h"
#include "engine/Network/Signing/SignedEnvelope.h"
#include "engine/Records/Json.h"
#include "engine/Storage/TemporaryFolder.h"
#include "server/Call.h"
#include "server/GameServer.h"
#include "tests/support/CapturedLog.h"

// A game server without sockets, and players who call it.
struct ServerTest : testing::Test {
  using Fields = Engine::SignedEnvelope::Fields;

  // The salt file has to be there before the server starts. It ends in a newline although Post
  // seals with the bare word, so the newline must not count as part of the salt.
  ServerTest() {
    content.Write("Config/SigningSalt.txt", "salt\n");
    Start();
  }
  ~ServerTest() override { EXPECT_THAT(TakeLog(), testing::IsEmpty()); }

  // Can be called again to stand for a restart: the old server is destroyed and a new one opens
  // the same data folder. The clock reads the offset each time it is asked, so setting it to 2
  // seconds moves the time from 1500 to 3500 milliseconds without a restart.
  void Start() {
    server.emplace(data.Path(), Engine::Resources(content.Path()),
                   [this] { return Engine::Timestamp(std::chrono::milliseconds(1500) + later); });
  }

  // One device a player, unless another is named.
  static std::string SecretOf(const std::string& player, const std::string& device = "phone") {
    // Both names go into the secret, so one player has different credentials on each device. The
    // 32 added characters keep it long however short the names are.
    return Engine::Credentials{player, player + device + std::string(32, 's')}.Header();
  }
  // A test can pass another salt or authorization to see how the server answers a call that does
  // not match.
  static Engine::HttpRequest Post(const std::string& path, const Fields& fields,
                                  const std::string& authorization = SecretOf("ida"),
                                  std::string_view salt = "salt") {
    return {.Method = Engine::HttpMethod::Post,
            .Url = "/api/players/" + path,
            .ContentType = "application/json",
            .Authorization = authorization,
            .Body = Engine::SignedEnvelope::Seal(fields, salt)};
  }
  // A saved game at that time of the trusted clock.
  static std::string GameAt(int time, const std::string& id = "drawn") {
    // The id is put in as it stands, so it must not contain quotes. GameAt(5) ends in "tts":5.
    return R"({"sid":")" + id + R"(","clid":"1","tts":)" + std::to_string(time) + "}";
  }

  Engine::HttpResponse Call(const std::string& path, const Fields& fields,
                            const std::string& authorization = SecretOf("ida")) {
    return server->Answer(Post(path, fields, authorization), address);
  }
  // What the reply tells, or else its status.
  static Server::Data DataIn(const Engine::HttpResponse& response) {
    // A refused call turns into a single "status" field, so a test can compare both outcomes in
    // the same way.
    if (!response.IsOk())
      return {{"status", {Engine::JsonValue::Kind::Number, std::to_string(response.Status)}}};
    auto reply = Engine::Json::Parse<Server::Data>(response.Body);
    // The value of "data" is kept as text in the outer reply, so it takes a second parse to reach
    // its fields.
    return Engine::Json::Parse<Server::Data>(reply.FindOrAdd("data").Text);
  }
  int Save(const std::string& player, const std::string& state, const std::string& device = "phone") {
    return Call("data/save", {{"playerId", player}, {"state", state}}, SecretOf(player, device)).Status;
  }
  // The status, where there is no answer.
  std::string SaveOf(const std::string& player, const std::string& device = "phone") {
    // A refusal gives text such as "404", so one string comparison covers both a save and a
    // failure.
    const auto response = Call("data/findSave", {{"playerId", player}}, SecretOf(player, device));
    if (!response.IsOk()) return std::to_string(response.Status);
    auto reply = Engine::Json::Parse<Server::Data>(response.Body);
    return Engine::Json::Parse<Server::Data>(reply.FindOrAdd("data").Text).FindOrAdd("saveData").Text;
  }
  std::vector<std::string> TakeLog() { return std::exchange(log.Lines, {}); }

  CapturedLog log{Engine::Log::Level::Warning};
  Engine::TemporaryFolder data;
  Engine::TemporaryFolder content;
  std::chrono::milliseconds later{0};
  // Where the players are.
  std::string address = "1.2.3.4";
  // Declared last, so it is destroyed before the folders and the clock offset that it uses. It is
  // optional because Start builds it, and can replace it.
  std::optional<Server::GameServer> server;
};
