/*
 * Hands requests from the scripted network straight to a GameServer, whose clock is the platform's
 * plus the current ClockAhead.
 */
#include "server/ScriptedServer.h"

#include "engine/Platform/Platform.h"

namespace Server {

ScriptedServer::ScriptedServer(const std::filesystem::path& dataFolder, Engine::Resources content)
    : _server(dataFolder, std::move(content),
              [this] { return Engine::Platform::Current().UtcNow() + ClockAhead; }) {
  Network.Server = std::bind_front(&GameServer::Answer, &_server);
}

}  // namespace Server
