#pragma once

#include <array>
#include <functional>
#include <mutex>

#include "engine/Core/Timestamp.h"
#include "engine/Network/Http.h"
#include "engine/Storage/Resources.h"
#include "server/Accounts.h"
#include "server/Call.h"
#include "server/Content.h"
#include "server/Data/DataFolder.h"
#include "server/Http/HttpHead.h"

namespace Server {

// The game and content server without its sockets: signed calls below /api/, and the files of Content.
class GameServer {
 public:
  using Calendar = std::function<Engine::Timestamp()>;

  static constexpr std::size_t MostBodyBytes = 8 << 20;

  // What it keeps lies in the folder, and is not touched before a call needs it.
  GameServer(const std::filesystem::path& dataFolder, Engine::Resources content, Calendar calendar,
             Schedule::Dates dates = Schedule::Dates::AsConfigured);

  // The address of the request may be whole or begin with its path; the other is where the caller is. Any
  // thread may ask, and every failure becomes a status.
  HttpAnswer Respond(const Engine::HttpRequest& request, const std::string& callersAddress);
  Engine::HttpResponse Answer(const Engine::HttpRequest& request, const std::string& callersAddress = "");
  // Whether the answer waits for nothing, whatever others ask.
  static bool AnswersAtOnce(std::string_view path);
  // How long a body may be that follows this. Throws a Refusal where it need not come: strangers have nothing
  // long to say.
  static std::size_t MostBytesAfter(const HttpHead& head);

  // Where it listens.
  void SetPlace(const std::string& address) { _identity.SetPlace(address); }

  // For the operator's commands.
  DataFolder& data() { return _data; }

 private:
  HttpAnswer Route(const Engine::HttpRequest& request, const std::string& callersAddress);
  Data AnswerCall(std::string_view path, const Engine::HttpRequest& request,
                  const std::string& callersAddress, double now, std::string& awaited);
  Data CarryOutOnce(std::string_view path, const Call& call, PathRegistration::Handler handler);

  const Engine::Resources _resources;
  Content _content;
  const std::string _salt;
  const Calendar _calendar;
  DataFolder _data;
  Identity _identity;
  Schedule _schedule;
  Catalogue _catalogue;
  const Tokens _tokens;
  Usage _usage;
  Accounts _accounts;
  // A player's calls take turns. So many that hardly anybody shares his with one whose calls take long.
  std::array<std::mutex, 4096> _turns;
};

}  // namespace Server
