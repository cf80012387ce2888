/*
 * Speaks with all callers from one thread, which sleeps in epoll_wait and moves each on when his
 * socket is ready. A complete request goes to a Lane, or is answered on the spot when short and
 * quick. The lanes put replies into _replies under _mutex and ring _alarm, which wakes the thread
 * to deliver them. An answer may instead name whose news it awaits; the caller is then kept, and
 * asked for again once Tell reports such news or his time is up. _callers belongs to the one
 * thread and has no lock, so lanes know a caller by number and weak pointer.
 */
#include "server/Http/HttpServer.h"

#include <arpa/inet.h>
#include <netdb.h>
#include <sys/epoll.h>
#include <sys/eventfd.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <ranges>
#include <unordered_map>
#include <unordered_set>
#include <utility>

#include "engine/Core/Guarded.h"
#include "engine/Core/Owned.h"
#include "server/Http/HttpReply.h"

namespace Server {
namespace {

using namespace std::chrono_literals;
using Phase = HttpCaller::Phase;

constexpr std::uint64_t ListenerNumber = 0;
// Callers get numbers from 2 on, so these two cannot be mistaken for one.
constexpr std::uint64_t AlarmNumber = 1;
constexpr std::size_t QuickBodyBytes = 4 << 10;
constexpr std::size_t LongBodyBytes = 1 << 20;
// Of which nobody needs many at a time.
constexpr std::size_t CostlyBytes = 64 << 10;
constexpr auto TimeToEnd = 1s;
// The game gives a call 30 seconds.
constexpr auto TimeToWaitForNews = 25s;
constexpr std::size_t Everybody = 1;
constexpr auto TimeBetweenChecks = 250ms;

// Each may need a file for what waits, too. Leaves room for what else the program has open.
std::size_t MostConnections() {
  constexpr rlim_t Others = 100;
  rlimit limit{};
  getrlimit(RLIMIT_NOFILE, &limit);
  // With 1024 descriptors allowed, that makes (1024 - 100) / 2 = 462 callers; with 8000 or more,
  // 3950.
  return (std::clamp<rlim_t>(limit.rlim_cur, 2 * Others, 8000) - Others) / 2;
}

std::string TextOf(const sockaddr* address, socklen_t size, int part) {
  char text[NI_MAXHOST] = "";
  const bool isHost = part == NI_NUMERICHOST;
  getnameinfo(address, size, isHost ? text : nullptr, isHost ? sizeof text : 0, isHost ? nullptr : text,
              isHost ? 0 : sizeof text, part);
  const std::string_view given = text;
  constexpr std::string_view OldAddressInNewOne = "::ffff:";
  return std::string(given.starts_with(OldAddressInNewOne) ? given.substr(OldAddressInNewOne.size()) : given);
}

std::size_t HashOf(const std::string& whose) {
  // 0 stands for a caller who awaits nothing and 1 for everybody, so a name whose hash is 0 or 1
  // gets 2.
  return whose.empty() ? Everybody : std::max(Everybody + 1, std::hash<std::string>()(whose));
}

std::uint32_t EventsIn(Phase phase) {
  // All that is of interest then is whether he hangs up.
  if (phase == Phase::Waiting) return EPOLLRDHUP;
  return phase == Phase::Listening ? EPOLLOUT : EPOLLIN;
}

}  // namespace

HttpServer::Descriptor::~Descriptor() {
  if (Value >= 0) close(Value);
}

HttpServer::HttpServer(Service service, const std::string& address, int port)
    : _service(std::move(service)), _mostCallers(MostConnections()) {
  _store.Folder = _service.Folder;
  Listen(address, port);
  _poll.Value = epoll_create1(EPOLL_CLOEXEC);
  _alarm.Value = eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK);
  if (_poll.Value < 0 || _alarm.Value < 0) throw std::runtime_error("the server cannot wait for callers");
  Watch(EPOLL_CTL_ADD, _listener.Value, EPOLLIN, ListenerNumber);
  Watch(EPOLL_CTL_ADD, _alarm.Value, EPOLLIN, AlarmNumber);
  _lastNumber = AlarmNumber;
  if (_service.TakeBell) _service.TakeBell(std::bind_front(&HttpServer::Tell, this));
  // Comes last: the thread uses what is set up above, and if a step there throws, no thread is
  // left running.
  _speaker = std::thread([this] { Run(); });
}

HttpServer::~HttpServer() {
  _isEnding = true;
  Wake();
  _speaker.join();
}

void HttpServer::Listen(const std::string& address, int port) {
  const addrinfo wanted{.ai_flags = AI_NUMERICHOST | AI_NUMERICSERV, .ai_socktype = SOCK_STREAM};
  addrinfo* found = nullptr;
  const int failure = getaddrinfo(address.c_str(), std::to_string(port).c_str(), &wanted, &found);
  const Engine::Owned<addrinfo, freeaddrinfo> owned(failure == 0 ? found : nullptr);
  if (!owned) throw std::invalid_argument(address + " is no address of this machine");
  _listener.Value = socket(found->ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
  const int yes = 1;
  // Or the port of a server that has just ended would be taken for a minute.
  setsockopt(_listener.Value, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  // What a phone takes in a tenth of a second. The system would keep megabytes for each who does not listen.
  const int bytes = 128 << 10;
  // Sockets accepted later take this size over from the listener.
  setsockopt(_listener.Value, SOL_SOCKET, SO_SNDBUF, &bytes, sizeof bytes);
  if (bind(_listener.Value, found->ai_addr, found->ai_addrlen) != 0 ||
      listen(_listener.Value, SOMAXCONN) != 0)
    throw std::runtime_error("the server cannot listen on port " + std::to_string(port) + " of " + address);

  sockaddr_storage bound{};
  socklen_t size = sizeof bound;
  auto* place = reinterpret_cast<sockaddr*>(&bound);
  // Asks which port it became, as port 0 lets the system choose.
  getsockname(_listener.Value, place, &size);
  const std::string host = found->ai_family == AF_INET6 ? '[' + address + ']' : address;
  _address = "http://" + host + ':' + TextOf(place, size, NI_NUMERICSERV);
}

void HttpServer::Run() {
  auto checked = HttpCaller::Clock::now();
  auto ended = HttpCaller::Clock::time_point::max();
  // As many as there can be, or those at the end would wait for all downloads.
  std::vector<epoll_event> events(_mostCallers + 2);
  while (HttpCaller::Clock::now() < ended) {
    const int count = epoll_wait(_poll.Value, events.data(), static_cast<int>(events.size()),
                                 static_cast<int>(TimeBetweenChecks / 1ms));
    Attend(std::span(events).first(std::max(count, 0)));
    DeliverReplies();
    PassNewsOn();
    if (HttpCaller::Clock::now() - checked > TimeBetweenChecks) {
      checked = HttpCaller::Clock::now();
      DropLateCallers();
    }
    if (!_isEnding) continue;
    // Happens in the first round after the end began. From then on nobody new gets in, and the
    // rest have a second.
    if (_listener.Value >= 0) {
      ended = HttpCaller::Clock::now() + TimeToEnd;
      close(std::exchange(_listener.Value, -1));
    }
    // Those whose request is incomplete or who listen for news are let go at once; the others may
    // still get their reply.
    std::erase_if(_callers, [](const auto& pair) {
      return pair.second->phase() == Phase::Asking || pair.second->Awaited() != 0;
    });
    if (_callers.empty()) return;
  }
}

// Whoever begins goes before those who send or take something long.
void HttpServer::Attend(std::span<const epoll_event> events) {
  _inTheMiddle.clear();
  for (const epoll_event& event : events) {
    const Number number = event.data.u64;
    if (number == ListenerNumber) Accept();
    const auto caller = _callers.find(number);
    // Finds nobody for the listener and the alarm, nor for a caller who was dropped earlier in
    // this round while his event was still in the list.
    if (caller == _callers.end()) continue;
    if (caller->second->IsInTheMiddle())
      _inTheMiddle.push_back(number);
    else
      Advance(number);
  }
  constexpr std::size_t MostAtOnce = 64;
  // _next runs on from round to round: with 100 in the middle, a round that starts at 0 serves
  // positions 0 to 63, and the next starts at 64. Events not served are reported again, as epoll
  // is used level-triggered.
  for (std::size_t count = 0; count < std::min(MostAtOnce, _inTheMiddle.size()); count++)
    Advance(_inTheMiddle[_next++ % _inTheMiddle.size()]);
}

void HttpServer::Advance(Number number) {
  const auto caller = _callers.find(number);
  if (caller == _callers.end()) return;
  const Phase before = caller->second->phase();
  // Nobody is there any more to hear the reply.
  if (before == Phase::Waiting) {
    // His request goes with him, so a lane that has not begun it will skip it.
    _callers.erase(caller);
    return;
  }
  caller->second->Advance();
  if (caller->second->phase() != before) Follow(number, *caller->second);
}

void HttpServer::Watch(int operation, int descriptor, std::uint32_t events, Number number) const {
  epoll_event event{.events = events, .data = {.u64 = number}};
  epoll_ctl(_poll.Value, operation, descriptor, &event);
}

void HttpServer::Accept() {
  // Those who are in want to be heard, however many come.
  constexpr int MostAtOnce = 64;
  for (int count = 0; count < MostAtOnce; count++) {
    // Each caller weighs 1 plus his slowness, so ten fresh ones from a network weigh about as much
    // as a single one with a slowness of 9.
    if (_callers.size() >= _mostCallers &&
        !MakeRoom([](const HttpCaller& caller) { return 1 + caller.Slowness(); })) {
      // The others wait at the door until the next check.
      _isAccepting = false;
      break;
    }
    sockaddr_storage from{};
    socklen_t size = sizeof from;
    auto* place = reinterpret_cast<sockaddr*>(&from);
    const int socket = accept4(_listener.Value, place, &size, SOCK_NONBLOCK | SOCK_CLOEXEC);
    if (socket < 0 && (errno == EAGAIN || errno == EINTR || errno == ECONNABORTED)) return;
    // Another failure, such as too few descriptors, would come back at once in each round, so
    // accepting rests until the next check.
    if (socket < 0) {
      _isAccepting = false;
      break;
    }
    const Number number = ++_lastNumber;
    _callers[number] = std::make_unique<HttpCaller>(socket, TextOf(place, size, NI_NUMERICHOST),
                                                    _service.MostBodyBytes, _store);
    Watch(EPOLL_CTL_ADD, socket, EPOLLIN, number);
  }
  // Without this, the connections at the door would wake the thread again and again.
  if (!_isAccepting) Watch(EPOLL_CTL_MOD, _listener.Value, 0, ListenerNumber);
}

// The network that is the greatest burden, with all its callers together, loses the slowest of them, but
// nobody who may just have begun. Whoever listens for news many times over has not: a phone does so once.
bool HttpServer::MakeRoom(Measure burden) {
  constexpr std::size_t ShareAtOnce = 64;
  std::unordered_map<std::size_t, double> burdens;
  for (const auto& [number, caller] : _callers) burdens[caller->Network()] += burden(*caller);
  if (burdens.empty()) return false;
  const auto worst = std::ranges::max_element(burdens, {}, [](const auto& pair) { return pair.second; });
  constexpr int MostListening = 4;
  std::unordered_map<std::size_t, int> listening;
  std::vector<std::pair<double, Number>> slowest;
  // Newest first, so the latest four that an asker has listening are spared this mark and only
  // older ones count as again.
  for (const auto& [number, caller] : std::views::reverse(_callers)) {
    const double slowness = caller->Slowness();
    const bool isAgain = caller->Awaited() != 0 && ++listening[caller->Asker()] > MostListening;
    // Those who wait for the server come last, but more may have been asked of it than it can do.
    const bool isNew = !isAgain && std::max(slowness, caller->TimeInPhase().count()) < 1;
    if (caller->Network() == worst->first && !isNew) slowest.emplace_back(slowness, number);
  }
  // Several, or a crowd at the door would have all be looked at for each.
  const std::size_t count = std::min(slowest.size(), 1 + _mostCallers / ShareAtOnce);
  // With 3950 callers allowed, up to 62 go at once. At equal slowness the newer caller, who has
  // the higher number, is dropped first.
  std::ranges::partial_sort(slowest, slowest.begin() + count, std::greater());
  for (std::size_t at = 0; at < count; at++) _callers.erase(slowest[at].second);
  return count > 0;
}

// A phone makes one call after the other, so whoever has several long ones that wait, for the server or for
// him, loses the oldest.
void HttpServer::LimitCalls(std::size_t asker) {
  constexpr std::size_t MostCalls = 4;
  std::vector<Number> calls;
  for (const auto& [number, caller] : _callers) {
    if (caller->phase() != Phase::Asking && caller->Asker() == asker && caller->HeldBytes() > CostlyBytes)
      calls.push_back(number);
  }
  // The map is ordered by number and so by age: of 6 calls, the first 2 go.
  for (std::size_t at = 0; at + MostCalls < calls.size(); at++) _callers.erase(calls[at]);
}

// May erase the caller, so whoever calls this must not use the reference afterwards.
void HttpServer::Follow(Number number, HttpCaller& caller) {
  if (caller.phase() == Phase::Gone) {
    _callers.erase(number);
    return;
  }
  Watch(EPOLL_CTL_MOD, caller.Socket(), EventsIn(caller.phase()), number);
  if (caller.phase() == Phase::Waiting) HandOver(number, caller);
}

// Chooses where a request is answered: here and now if it is short and waits for nothing, in
// _longAnswers if its body exceeds 1 MiB, otherwise in one of _answers.
void HttpServer::HandOver(Number number, HttpCaller& caller) {
  // Keeps the request alive to the end of this call, even if delivering the reply erases the
  // caller.
  const auto request = caller.request().lock();
  const HttpHead& head = request->Head;
  if (request->Body.Size() <= QuickBodyBytes && _service.AnswersAtOnce(head.Path))
    return Deliver(AnswerTo(number, *request, caller.Address()));

  // Whoever sends an Authorization stays with one lane, so his calls share it. The others are
  // spread by their number: 6 goes to lane 2.
  const std::size_t turn = head.Authorization.empty() ? number : caller.Asker();
  HandOverTo(request->Body.Size() > LongBodyBytes ? _longAnswers : _answers[turn % _answers.size()], number,
             caller);
  if (caller.HeldBytes() > CostlyBytes) LimitCalls(caller.Asker());
}

void HttpServer::HandOverTo(Lane& lane, Number number, const HttpCaller& caller) {
  lane.HandOver({caller.Network(), caller.Asker()},
                [this, number, asked = caller.request(), address = caller.Address()] {
                  const auto wanted = asked.lock();
                  if (!wanted) return;
                  Reply reply = AnswerTo(number, *wanted, address);
                  {
                    const std::lock_guard lock(_mutex);
                    _replies.push_back(std::move(reply));
                  }
                  Wake();
                });
}

HttpServer::Reply HttpServer::AnswerTo(Number number, HttpCaller::Request& request,
                                       const std::string& address) {
  // _news is noted before the answer is made, so that Deliver can tell whether news came in
  // between.
  Reply reply{.Caller = number, .News = _news, .Body = std::make_unique<Spool>(_store)};
  const bool isAnswered = Engine::Guarded("a reply of the server", [&] {
    const HttpHead& head = request.Head;
    Engine::HttpRequest asked{.Method = head.Method,
                              .Url = head.Path,
                              .ContentType = head.ContentType,
                              .Authorization = head.Authorization,
                              .Body = request.Body.Take()};
    HttpAnswer answer = _service.Answer(asked, address);
    if (!answer.Awaited.empty()) {
      // The body was moved out for the call and is put back, as the same request may be asked
      // again.
      request.Body.Adopt(std::move(asked.Body));
      reply.Awaited = HashOf(answer.Awaited);
    }
    std::string& body = answer.Response.Body;
    reply.Head = HttpReplyHead(answer.Response, answer.File ? answer.File->size() : body.size());
    // The head still states the length of the body, but none follows.
    if (head.Method == Engine::HttpMethod::Head) return;
    answer.File ? reply.Body->Adopt(std::move(answer.File)) : reply.Body->Adopt(std::move(body));
  });
  if (!isAnswered) {
    reply.Head = HttpReplyHead({.Status = 503}, 0);
    reply.Body = std::make_unique<Spool>(_store);
  }
  return reply;
}

void HttpServer::DeliverReplies() {
  std::uint64_t rings = 0;
  // Resets the bell before the list is taken. The other way round, a reply added in between would
  // lose its ring and lie there until the wait runs out.
  std::ignore = read(_alarm.Value, &rings, sizeof rings);
  std::vector<Reply> replies;
  {
    const std::lock_guard lock(_mutex);
    replies.swap(_replies);
  }
  for (Reply& reply : replies) Deliver(std::move(reply));
}

void HttpServer::Deliver(Reply reply) {
  const auto caller = _callers.find(reply.Caller);
  if (caller == _callers.end()) return;
  // After 25 seconds even an answer that still awaits something is sent, so that the caller gets
  // it before he gives up.
  if (reply.Awaited != 0 && caller->second->TimeInPhase() < TimeToWaitForNews) {
    caller->second->Await(reply.Awaited);
    // They may be his, and came after he was looked up.
    if (reply.News != _news) AskAgain(reply.Caller, *caller->second);
    return;
  }
  caller->second->Reply(std::move(reply.Head), std::move(reply.Body));
  // Noted now, because Follow may erase the caller. 0 means that he holds too little to matter.
  const std::size_t asker = caller->second->HeldBytes() > CostlyBytes ? caller->second->Asker() : 0;
  Follow(reply.Caller, *caller->second);
  if (asker != 0) LimitCalls(asker);
}

void HttpServer::Tell(const std::string& whose) {
  // Counted before it is listed. Otherwise PassNewsOn could use up the entry while Deliver still
  // saw the old count, and a caller who began to wait in between would miss it.
  _news++;
  {
    const std::lock_guard lock(_mutex);
    _told.push_back(HashOf(whose));
  }
  Wake();
}

void HttpServer::PassNewsOn() {
  std::vector<std::size_t> told;
  {
    const std::lock_guard lock(_mutex);
    told.swap(_told);
  }
  if (told.empty()) return;
  const std::unordered_set<std::size_t> those(told.begin(), told.end());
  for (const auto& [number, caller] : _callers) {
    if (caller->Awaited() != 0 && (those.contains(Everybody) || those.contains(caller->Awaited())))
      AskAgain(number, *caller);
  }
}

void HttpServer::AskAgain(Number number, HttpCaller& caller) {
  // Marks him as no longer listening, so that he is not asked twice while an answer is under way.
  // His time in Waiting runs on, so all rounds together count towards the 25 seconds.
  caller.Await(0);
  HandOverTo(_newsAnswers, number, caller);
}

void HttpServer::DropLateCallers() {
  for (const auto& [number, caller] : _callers) {
    if (caller->Awaited() != 0 && caller->TimeInPhase() >= TimeToWaitForNews) AskAgain(number, *caller);
  }
  std::erase_if(_callers, [](const auto& pair) { return pair.second->IsLate(); });
  // Or those who never listen would fill it, and nobody could save.
  const auto bytes = [](const HttpCaller& caller) { return static_cast<double>(caller.HeldBytes()); };
  while (_store.BytesOnDisk > Spool::MostBytesOnDisk / 2 && MakeRoom(bytes)) continue;
  // Opens the door again only after the late ones have left.
  if (!std::exchange(_isAccepting, true)) Watch(EPOLL_CTL_MOD, _listener.Value, EPOLLIN, ListenerNumber);
}

void HttpServer::Wake() const {
  const std::uint64_t ring = 1;
  std::ignore = write(_alarm.Value, &ring, sizeof ring);
}

}  // namespace Server
