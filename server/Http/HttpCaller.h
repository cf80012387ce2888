#pragma once

#include <chrono>
#include <functional>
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
  // How long a body may be that follows this. It throws a Refusal where none needs to come.
  using BodyLimit = std::function<std::size_t(const HttpHead&)>;

  // Takes the socket over.
  HttpCaller(int socket, std::string address, const BodyLimit& mostBodyBytes, Spool::Store& store);
  HttpCaller(const HttpCaller&) = delete;
  HttpCaller& operator=(const HttpCaller&) = delete;
  ~HttpCaller();

  int Socket() const { return _socket; }
  Phase phase() const { return _phase; }
  bool IsLate() const;
  // Of a body or a reply.
  bool IsInTheMiddle() const { return _phase == Phase::Listening || (_phase == Phase::Asking && _request); }
  std::chrono::duration<double> TimeInPhase() const { return Clock::now() - _since; }
  // For how many seconds the server has waited for him.
  double Slowness() const;
  // What he makes it keep meanwhile.
  std::size_t HeldBytes() const;
  // As a web server on this machine says, or as the connection does.
  std::string Address() const;
  // Hashes of his network, and of whom he says to be, or else of his address.
  std::size_t Network() const { return _network; }
  std::size_t Asker() const { return _asker; }

  // A hash of the one whose news he waits for, or 0.
  std::size_t Awaited() const { return _awaited; }
  void Await(std::size_t awaited) { _awaited = awaited; }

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
  const BodyLimit& _mostBodyBytes;
  Spool::Store& _store;
  Phase _phase = Phase::Asking;
  Clock::time_point _since = Clock::now();

  // Bytes of the head, until it is complete.
  std::string _start;
  std::shared_ptr<Request> _request;
  std::string _realAddress;
  std::size_t _network;
  std::size_t _asker = 0;
  std::size_t _awaited = 0;
  bool _isRefused = false;

  std::string _replyHead;
  std::unique_ptr<Spool> _reply;
  std::size_t _sent = 0;
};

}  // namespace Server
