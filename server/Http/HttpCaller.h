#pragma once

#include <chrono>
#include <optional>

#include "server/Http/HttpHead.h"
#include "server/Http/Spool.h"

namespace Server {

// One connection: a request comes in, a reply goes out. None of its calls waits.
class HttpCaller {
 public:
  using Clock = std::chrono::steady_clock;
  enum class Phase {
    // Its request is not complete.
    Asking,
    // Its request is complete, and the reply is not there.
    Waiting,
    Listening,
    // It was refused in the middle of its request, and would miss the reply if the connection ended at once.
    Parting,
    Gone
  };
  struct Request {
    HttpHead Head;
    Spool Body;
  };

  // Takes the socket over.
  HttpCaller(int socket, std::string address, std::size_t mostBodyBytes, Spool::Store& store);
  HttpCaller(const HttpCaller&) = delete;
  HttpCaller& operator=(const HttpCaller&) = delete;
  ~HttpCaller();

  int Socket() const { return _socket; }
  Phase phase() const { return _phase; }
  bool IsLate() const;
  std::chrono::duration<double> TimeInPhase() const { return Clock::now() - _since; }
  // As a web server on this machine says, or as the connection does.
  std::string Address() const;

  // Reads or writes a little, if it can.
  void Advance();
  // Complete once it waits. It ends with the connection, so that nobody works for one who has gone.
  std::weak_ptr<Request> request() const { return _request; }
  void Reply(std::string head, std::unique_ptr<Spool> body);

 private:
  void Enter(Phase phase);
  void Read();
  void Take(std::string_view bytes);
  void ReadHead();
  void Refuse(int status, const std::string& reason);
  void Write();
  // False when no more can be sent now.
  bool Send(std::string_view bytes);

  const int _socket;
  const std::string _address;
  const std::size_t _mostBodyBytes;
  Spool::Store& _store;
  Phase _phase = Phase::Asking;
  Clock::time_point _since = Clock::now();

  // Bytes of the head, until it is complete.
  std::string _start;
  std::shared_ptr<Request> _request;
  std::string _realAddress;
  bool _isRefused = false;

  std::string _replyHead;
  std::unique_ptr<Spool> _reply;
  std::size_t _sent = 0;
};

}  // namespace Server
