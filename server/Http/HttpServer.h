#pragma once

#include <array>
#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <span>
#include <thread>

#include "engine/Network/Http.h"
#include "server/Http/HttpAnswer.h"
#include "server/Http/HttpCaller.h"
#include "server/Http/Lane.h"

struct epoll_event;

namespace Server {

// Answers HTTP on threads of its own while it lives, one request a connection. One thread speaks with all
// callers and never waits for any, so slow ones cost a little memory and nobody's time.
class HttpServer {
 public:
  struct Service {
    // With the path for an address, and where the caller is. It is called from several threads, and fails
    // with a status.
    std::function<HttpAnswer(const Engine::HttpRequest&, const std::string& callersAddress)> Answer;
    // Whether that path's answer waits for nothing. A short call is then answered where it came in, past all
    // others.
    std::function<bool(std::string_view path)> AnswersAtOnce;
    HttpCaller::BodyLimit MostBodyBytes;
    // Is given, before any call comes, what tells the callers that there are news of somebody, or of
    // everybody where it names nobody. Any thread may use that.
    std::function<void(std::function<void(const std::string& whose)> tell)> TakeBell;
    // For what must wait and is too much to keep in memory.
    std::filesystem::path Folder;
  };

  static constexpr const char* ThisMachineOnly = "127.0.0.1";

  // Port 0 is any free one. Throws when it cannot listen there.
  HttpServer(Service service, const std::string& address, int port);
  // Takes about a second at most, in which what has begun is answered.
  ~HttpServer();

  // "http://127.0.0.1:40123"
  const std::string& Address() const { return _address; }

 private:
  using Number = std::uint64_t;
  struct Reply {
    Number Caller = 0;
    std::size_t Awaited = 0;
    // How often there were news before the answer was made.
    std::uint64_t News = 0;
    std::string Head;
    std::unique_ptr<Spool> Body;
  };
  struct Descriptor {
    ~Descriptor();
    int Value = -1;
  };

  void Listen(const std::string& address, int port);
  void Run();
  void Watch(int operation, int descriptor, std::uint32_t events, Number number) const;
  void Attend(std::span<const epoll_event> events);
  void Advance(Number number);
  void Accept();
  using Measure = double (*)(const HttpCaller&);
  bool MakeRoom(Measure burden);
  void LimitCalls(std::size_t asker);
  void Follow(Number number, HttpCaller& caller);
  void HandOver(Number number, HttpCaller& caller);
  void HandOverTo(Lane& lane, Number number, const HttpCaller& caller);
  Reply AnswerTo(Number number, HttpCaller::Request& request, const std::string& address);
  void Deliver(Reply reply);
  void DeliverReplies();
  void Tell(const std::string& whose);
  void PassNewsOn();
  void AskAgain(Number number, HttpCaller& caller);
  void DropLateCallers();
  void Wake() const;

  const Service _service;
  Spool::Store _store;
  std::string _address;
  const std::size_t _mostCallers;
  Descriptor _listener;
  Descriptor _poll;
  Descriptor _alarm;
  std::map<Number, std::unique_ptr<HttpCaller>> _callers;
  Number _lastNumber = 0;
  bool _isAccepting = true;
  // Those of a round, who take turns.
  std::vector<Number> _inTheMiddle;
  std::size_t _next = 0;

  std::mutex _mutex;
  std::vector<Reply> _replies;
  std::vector<std::size_t> _told;
  std::atomic<std::uint64_t> _news = 0;
  std::atomic<bool> _isEnding = false;
  // A player's calls all take the same, so that one who asks for much keeps few others waiting.
  std::array<Lane, 4> _answers;
  // One long call after the other, since each takes many times its length in memory, and long enough for all
  // others to notice.
  Lane _longAnswers;
  // All who listen may have to be told the same, and nobody else is to wait for that.
  Lane _newsAnswers;
  std::thread _speaker;
};

}  // namespace Server
