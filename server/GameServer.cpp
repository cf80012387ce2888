#include "server/GameServer.h"

#include "engine/Core/Guarded.h"
#include "engine/Records/Json.h"
#include "server/Call.h"
#include "server/Content.h"

namespace Server {
namespace {

using Engine::HttpMethod;
using Engine::HttpResponse;

struct Reply {
  void Fields(Engine::FieldList& f) {
    f("data", data);
    f("time", Time);
  }

  Data data;
  double Time = 0;
};

std::string_view PathOf(std::string_view url) {
  url = url.substr(0, url.find('?'));
  if (url.starts_with('/')) return url;
  const std::size_t host = url.find("://");
  const std::size_t path = host == std::string_view::npos ? host : url.find('/', host + 3);
  return url.substr(std::min(path, url.size()));
}

HttpResponse Plain(int status, std::string text) {
  return {.Status = status, .Body = std::move(text), .ContentType = "text/plain"};
}

}  // namespace

GameServer::GameServer(const std::filesystem::path& dataFolder, Engine::Resources content, Calendar calendar)
    : _content(std::move(content)),
      _salt(Engine::SignedEnvelope::ReadSalt(_content)),
      _calendar(std::move(calendar)),
      _database(dataFolder / "Server.sqlite") {}

HttpResponse GameServer::Answer(const Engine::HttpRequest& request) {
  try {
    return Route(request);
  } catch (const Refusal& refusal) {
    return Plain(refusal.Status, refusal.what());
  } catch (const Engine::Json::Error& error) {
    return Plain(400, error.what());
  } catch (...) {
    Engine::ReportFailure("a request to the server");
    return Plain(500, "the server failed");
  }
}

HttpResponse GameServer::Route(const Engine::HttpRequest& request) {
  constexpr std::string_view Api = "/api/";
  const std::string_view path = PathOf(request.Url);
  if (request.Body.size() > MostBodyBytes) throw Refusal(413, "the body is too long");
  if (path.starts_with(Api) != (request.Method == HttpMethod::Post)) throw Refusal(405, "wrong method");
  return path.starts_with(Api) ? AnswerCall(path.substr(Api.size()), request.Body)
                               : Content::Serve(_content, path);
}

HttpResponse GameServer::AnswerCall(std::string_view path, std::string_view body) {
  auto fields = Engine::SignedEnvelope::Open(body, _salt);
  if (!fields) throw Refusal(403, "the signature is wrong");
  const PathRegistration::Handler handler = PathRegistration::Find(path);
  if (!handler) throw Refusal(404, "there is no such path");

  const std::lock_guard lock(_oneCallAtATime);
  const double now = std::chrono::duration<double>(_calendar().time_since_epoch()).count();
  const Reply reply{handler({std::move(*fields), _database, now}), now};
  return {.Status = 200, .Body = Engine::Json::Write(reply), .ContentType = "application/json"};
}

}  // namespace Server
