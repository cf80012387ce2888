/*
 * Takes one connection from the first byte of its request to the last byte of its reply, in small
 * steps on a socket that must not block. Advance reads while the request comes in and writes while
 * the reply goes out; in between, the caller rests in Waiting until Reply is called. A Refusal
 * thrown while he is Asking becomes a reply itself, and he then passes through Parting before he
 * is Gone. Each change of phase restarts the clock by which lateness and slowness are measured.
 */
#include "server/Http/HttpCaller.h"

#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>

#include "server/Http/HttpReply.h"
#include "server/Network.h"
#include "server/Refusal.h"

namespace Server {
namespace {

using namespace std::chrono_literals;

// No more at a time, so that no long body keeps the others waiting.
constexpr std::size_t BlockBytes = 16 << 10;
constexpr std::string_view HeadEnd = "\r\n\r\n";
constexpr char EncryptionsStart = '\x16';

// The game itself waits for 30 seconds.
std::chrono::seconds PatienceWith(HttpCaller::Phase phase) {
  switch (phase) {
    case HttpCaller::Phase::Asking:
      return 30s;
    case HttpCaller::Phase::Parting:
      return 2s;
    default:
      return 60s;
  }
}

std::size_t HashOfNetwork(const std::string& address) { return std::hash<std::string>()(NetworkOf(address)); }

}  // namespace

HttpCaller::HttpCaller(int socket, std::string address, const BodyLimit& mostBodyBytes, Spool::Store& store)
    : _socket(socket),
      _address(std::move(address)),
      _mostBodyBytes(mostBodyBytes),
      _store(store),
      _network(HashOfNetwork(_address)) {}

HttpCaller::~HttpCaller() { close(_socket); }

bool HttpCaller::IsLate() const {
  constexpr auto PatienceWithHeads = 10s;
  return TimeInPhase() > PatienceWith(_phase) ||
         (_phase == Phase::Asking && !_request && TimeInPhase() > PatienceWithHeads);
}

double HttpCaller::Slowness() const {
  // A head fits into one packet, so whoever is late with it hardly means to go on.
  constexpr double WeightOfHeads = 4;
  if (_phase == Phase::Waiting) return 0;
  return TimeInPhase().count() * (_phase == Phase::Asking && !_request ? WeightOfHeads : 1);
}

std::size_t HttpCaller::HeldBytes() const {
  // While it waits, the request belongs to another thread, and only its head stays as it is.
  if (_phase == Phase::Waiting) return _request->Head.BodyBytes;
  if (_phase == Phase::Asking) return _request ? _request->Body.OwnSize() : 0;
  return _reply ? _reply->OwnSize() : 0;
}

// The header's address counts only when the connection itself comes from this machine, since
// anyone else could write there what he likes.
std::string HttpCaller::Address() const {
  return IsOfThisMachine(_address) && !_realAddress.empty() ? _realAddress : _address;
}

void HttpCaller::Advance() {
  try {
    if (_phase == Phase::Asking || _phase == Phase::Parting) Read();
    if (_phase == Phase::Listening) Write();
  } catch (const Refusal& refusal) {
    if (_phase == Phase::Asking) return Refuse(refusal.Status, refusal.what());
    Enter(Phase::Gone);
  } catch (const std::bad_alloc&) {
    Enter(Phase::Gone);
  }
}

// Writes at once instead of waiting for the next event, so the caller may already be Gone when
// this returns.
void HttpCaller::Reply(std::string head, std::unique_ptr<Spool> body) {
  _replyHead = std::move(head);
  _reply = std::move(body);
  Enter(Phase::Listening);
  Advance();
}

void HttpCaller::Enter(Phase phase) {
  _phase = phase;
  _since = Clock::now();
}

void HttpCaller::Read() {
  char block[BlockBytes];
  const ssize_t count = recv(_socket, block, sizeof block, 0);
  if (count < 0 && (errno == EAGAIN || errno == EINTR)) return;
  if (count <= 0) return Enter(Phase::Gone);
  if (_phase == Phase::Asking) Take({block, static_cast<std::size_t>(count)});
}

void HttpCaller::Take(std::string_view bytes) {
  if (!_request) {
    // Goes back over the last 4 bytes already searched, as the end may be split between two reads:
    // with 10 bytes there, the search starts at 6.
    const std::size_t searched = std::max(_start.size(), HeadEnd.size()) - HeadEnd.size();
    _start.append(bytes);
    // Whoever wants to encrypt speaks no further until he is answered.
    if (_start.starts_with(EncryptionsStart)) throw Refusal(400, "this server does not encrypt");
    const std::size_t end = _start.find(HeadEnd, searched);
    if (std::min(end, _start.size()) > HttpHead::MostBytes)
      throw Refusal(431, "the header lines are too long");
    if (end == std::string::npos) return;
    const std::string rest = _start.substr(end + HeadEnd.size());
    _start.resize(end);
    ReadHead();
    _start = {};
    // Runs even when nothing is left over: a request without a body then misses 0 bytes and goes
    // straight to Waiting.
    return Take(rest);
  }
  const std::size_t missing = _request->Head.BodyBytes - _request->Body.Size();
  // What exceeds the announced length is dropped: with 10 bytes missing and 25 here, 10 are kept.
  _request->Body.Append(bytes.substr(0, missing));
  if (bytes.size() >= missing) Enter(Phase::Waiting);
}

void HttpCaller::ReadHead() {
  HttpHead head = HttpHead::Parse(_start);
  _realAddress = head.RealAddress;
  _network = HashOfNetwork(Address());
  _asker = std::hash<std::string>()(head.Authorization.empty() ? Address() : head.Authorization);
  // Comes before the go-ahead below, so that a caller who asks first is refused before he sends
  // his body.
  if (head.BodyBytes > _mostBodyBytes(head)) throw Refusal(413, "the body is too long");
  if (head.ExpectsContinue) Send("HTTP/1.1 100 Continue\r\n\r\n");
  const std::size_t length = head.BodyBytes;
  _request.reset(new Request{std::move(head), Spool(_store, length)});
}

void HttpCaller::Refuse(int status, const std::string& reason) {
  const Engine::HttpResponse response{.Status = status, .ContentType = "text/plain"};
  _isRefused = true;
  Reply(HttpReplyHead(response, reason.size()) + reason, std::make_unique<Spool>(_store));
}

void HttpCaller::Write() {
  if (_sent < _replyHead.size() && !Send(std::string_view(_replyHead).substr(_sent))) return;
  const std::size_t size = _replyHead.size() + _reply->Size();
  // _sent counts head and body together: with a head of 200 bytes and _sent at 16584, the body
  // goes on from its byte 16384.
  if (_sent >= _replyHead.size() && _sent < size) {
    char block[BlockBytes];
    if (!Send({block, _reply->Read(_sent - _replyHead.size(), block, sizeof block)})) return;
  }
  if (_sent < size) return;
  if (!_isRefused) return Enter(Phase::Gone);
  // Ends only the sending side. Closing with unread bytes of the request could reset the
  // connection and cost him the reply.
  shutdown(_socket, SHUT_WR);
  Enter(Phase::Parting);
}

bool HttpCaller::Send(std::string_view bytes) {
  const ssize_t count = send(_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
  if (count < 0 && errno != EAGAIN && errno != EINTR) Enter(Phase::Gone);
  // The go-ahead sent while Asking must not count, or the reply would lack its first bytes.
  if (count > 0 && _phase == Phase::Listening) _sent += static_cast<std::size_t>(count);
  return count > 0;
}

}  // namespace Server
