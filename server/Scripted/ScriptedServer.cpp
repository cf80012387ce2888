/*
 * Answers the scripted network's requests with a real GameServer; both callbacks hold this
 * object's address, and the clock reads ClockAhead anew at each call.
 */
#include "server/Scripted/ScriptedServer.h"

#include "engine/Platform/Platform.h"

namespace Server {

ScriptedServer::ScriptedServer(const std::filesystem::path& dataFolder, Engine::Resources content)
    : _server(
          dataFolder, std::move(content),
          [this] { return Engine::Platform::Current().UtcNow() + ClockAhead; },
          Schedule::Dates::OfEachPlayer) {
  Network.Server = [this](const Engine::HttpRequest& request) { return _server.Answer(request); };
}

}  // namespace Server
