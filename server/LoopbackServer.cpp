#include "server/LoopbackServer.h"

#include <httplib.h>

#include "server/GameServer.h"

namespace Server {
namespace {

using Engine::HttpMethod;
using Routing = httplib::Server::HandlerResponse;

constexpr const char* Loopback = "127.0.0.1";
constexpr int ThreadCount = 4;
// Also the longest that a caller who says nothing can hold up the end.
constexpr std::time_t PatienceSeconds = 2;

void Put(Engine::HttpResponse answer, httplib::Response& response) {
  // Success is the library's to name, as it may send only the range that was asked for.
  if (!answer.IsOk()) response.status = answer.Status;
  response.body = std::move(answer.Body);
  const auto put = [&](const char* name, const std::string& value) {
    if (!value.empty()) response.set_header(name, value);
  };
  put("Content-Type", answer.ContentType);
  put("Content-Encoding", answer.ContentEncoding);
  put("Last-Modified", answer.LastModified);
}

// The library's own limit holds neither for a body in chunks nor for a packed one.
bool ReadBody(const httplib::ContentReader& reader, std::string& body) {
  return reader([&](const char* bytes, std::size_t count) {
    body.append(bytes, count);
    return body.size() <= GameServer::MostBodyBytes;
  });
}

}  // namespace

LoopbackServer::LoopbackServer(Handler handler, int port)
    : _handler(std::move(handler)), _http(std::make_unique<httplib::Server>()) {
  _http->new_task_queue = [] { return new httplib::ThreadPool(ThreadCount); };
  _http->set_keep_alive_max_count(1).set_keep_alive_timeout(PatienceSeconds);
  _http->set_read_timeout(PatienceSeconds).set_write_timeout(PatienceSeconds);
  // The library would share the port with whoever else asks for it.
  _http->set_socket_options([](socket_t socket) {
    const int yes = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  });

  _http->set_pre_routing_handler([this](const httplib::Request& request, httplib::Response& response) {
    if (request.method == "POST" && !request.is_multipart_form_data()) return Routing::Unhandled;
    if (request.method == "GET" || request.method == "HEAD") {
      const HttpMethod method = request.method == "GET" ? HttpMethod::Get : HttpMethod::Head;
      Put(_handler({.Method = method, .Url = request.path}), response);
    } else {
      response.status = 405;
    }
    return Routing::Handled;
  });
  _http->Post("[^]*", [this](const httplib::Request& request, httplib::Response& response,
                             const httplib::ContentReader& reader) {
    Engine::HttpRequest post{.Method = HttpMethod::Post, .Url = request.path};
    post.ContentType = request.get_header_value("Content-Type");
    if (ReadBody(reader, post.Body)) return Put(_handler(post), response);
    response.status = post.Body.size() > GameServer::MostBodyBytes ? 413 : 400;
  });

  const int bound = port == 0                             ? _http->bind_to_any_port(Loopback)
                    : _http->bind_to_port(Loopback, port) ? port
                                                          : -1;
  if (bound < 0) throw std::runtime_error("the server cannot listen on port " + std::to_string(port));
  _address = "http://127.0.0.1:" + std::to_string(bound);
  _listener = std::thread([this] {
    _http->listen_after_bind();
    _hasEnded = true;
  });
}

LoopbackServer::~LoopbackServer() {
  // A stop that comes before the listening has begun would be lost.
  while (!_http->is_running() && !_hasEnded) std::this_thread::yield();
  _http->stop();
  _listener.join();
}

}  // namespace Server
