#pragma once

#include <functional>
#include <mutex>

#include "engine/Core/Timestamp.h"
#include "engine/Network/Http.h"
#include "engine/Storage/Resources.h"
#include "server/Database.h"

namespace Server {

// The game and content server without its sockets: signed calls below /api/, and the files of Content.
class GameServer {
 public:
  using Calendar = std::function<Engine::Timestamp()>;

  static constexpr std::size_t MostBodyBytes = 8 << 20;

  // Its database lies in the folder, and is not touched before a call needs it.
  GameServer(const std::filesystem::path& dataFolder, Engine::Resources content, Calendar calendar);

  // The address may be whole or begin with its path. Any thread may ask, and every failure becomes a status.
  Engine::HttpResponse Answer(const Engine::HttpRequest& request);

 private:
  Engine::HttpResponse Route(const Engine::HttpRequest& request);
  Engine::HttpResponse AnswerCall(std::string_view path, std::string_view body);

  const Engine::Resources _content;
  const std::string _salt;
  const Calendar _calendar;
  std::mutex _oneCallAtATime;
  Database _database;
};

}  // namespace Server
