#include "server/LocalServer.h"

#include "server/Operator/Commands.h"

namespace Server {
namespace {

// A server is a machine of its own, with threads that must not ask the game's platform.
Engine::Timestamp SystemTime() {
  return std::chrono::floor<Engine::Timestamp::duration>(std::chrono::system_clock::now());
}

}  // namespace

LocalServer::LocalServer(const std::filesystem::path& dataFolder, Engine::Resources content, int port,
                         const std::string& address)
    : _lock(dataFolder),
      _server(dataFolder, std::move(content), SystemTime),
      _sockets({.Answer = std::bind_front(&GameServer::Respond, &_server),
                .AnswersAtOnce = &GameServer::AnswersAtOnce,
                .MostBodyBytes = &GameServer::MostBytesAfter,
                .TakeBell = [this](auto tell) { _server.data().Letters.SetBell(std::move(tell)); },
                .Folder = dataFolder},
               address, port),
      _commands(dataFolder, [this](const CommandSocket::Words& words) {
        return Operator::CarryOut(_server.data(), Engine::Arguments(words));
      }) {}

}  // namespace Server
