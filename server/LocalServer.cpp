/*
 * Binds the game server to its HTTP sockets and to the operator's commands. The members are made
 * in the order of the header: the lock comes before the server that uses the folder, and what
 * calls the server comes after it and so is gone before it.
 */
#include "server/LocalServer.h"

#include "engine/Core/Log.h"
#include "server/Operator/Commands.h"

namespace Server {

LocalServer::LocalServer(const std::filesystem::path& dataFolder, Engine::Resources content, int port,
                         const std::string& address, GameServer::Calendar calendar)
    : _lock(dataFolder),
      _server(dataFolder, std::move(content), std::move(calendar)),
      _sockets({.Answer = std::bind_front(&GameServer::Respond, &_server),
                .AnswersAtOnce = &GameServer::AnswersAtOnce,
                .MostBodyBytes = &GameServer::MostBytesAfter,
                .TakeBell = [this](auto tell) { _server.data().Letters.SetBell(std::move(tell)); },
                .Folder = dataFolder},
               address, port) {
  // Only the bound sockets know the address, as port 0 picks a free one.
  _server.SetPlace(_sockets.Address());
  try {
    _commands.emplace(dataFolder, [this](const CommandSocket::Words& words) {
      return Operator::CarryOut(_server.data(), Engine::Arguments(words));
    });
  } catch (const std::exception& failure) {
    // The game goes on without commands.
    Engine::Log::Write(Engine::Log::Level::Warning, failure.what());
  }
}

Engine::Timestamp LocalServer::SystemTime() {
  return std::chrono::floor<Engine::Timestamp::duration>(std::chrono::system_clock::now());
}

}  // namespace Server
