/*
 * Turns an HTTP request into an answer. Respond wraps Route and makes a status of each exception;
 * Route sends paths outside /api/ to the content and the others to AnswerCall. That opens the
 * signed body, finds the path's registration and establishes the sender as far as the registration
 * asks for it. Calls with credentials hold one of the turns while they run, and pass through
 * CarryOutOnce unless their handler deals with repeats itself.
 */
#include "server/GameServer.h"

#include "engine/Core/Guarded.h"
#include "engine/Network/AddressParts.h"
#include "engine/Records/Json.h"
#include "server/Network.h"

namespace Server {
namespace {

using Engine::HttpMethod;
using Engine::HttpResponse;
using Caller = PathRegistration::Caller;

constexpr std::string_view Api = "/api/";
// What is kept of a player's calls that name themselves by a "requestId".
constexpr double MostReplies = 100;
// For one kept reply. With MostReplies this bounds the reply texts of a player at 100 times 64
// KiB, which is 6.25 MiB.
constexpr std::size_t MostReplyBytes = 64 << 10;
constexpr std::size_t MostRequestLetters = 100;

struct Reply {
  void Fields(Engine::FieldList& f) {
    f("data", data);
    f("time", Time);
  }

  Data data;
  double Time = 0;
};

// The query is cut off before the address is taken apart. Without a "?" find gives npos, and
// substr keeps the whole.
std::string_view PathOf(std::string_view url) {
  return Engine::AddressParts(url.substr(0, url.find('?'))).Path;
}

// False for an unknown path too, so MostBytesAfter treats one below /api/ like a player's call.
bool IsFor(Caller caller, std::string_view path) {
  if (!path.starts_with(Api)) return false;
  const PathRegistration* registration = PathRegistration::Find(path.substr(Api.size()));
  return registration && registration->caller == caller;
}

HttpAnswer Plain(int status, std::string text) {
  return {{.Status = status, .Body = std::move(text), .ContentType = "text/plain"}};
}

}  // namespace

// Members are made in the order in which the header declares them. _resources has to come before
// those that are made from it, and _data and _usage before _accounts. The parameter content has
// been moved from by then, so the others take _resources.
GameServer::GameServer(const std::filesystem::path& dataFolder, Engine::Resources content, Calendar calendar,
                       Schedule::Dates dates)
    : _resources(std::move(content)),
      _content(_resources),
      _salt(Engine::SignedEnvelope::ReadSalt(_resources)),
      _calendar(std::move(calendar)),
      _data(dataFolder),
      _identity(dataFolder),
      _schedule(_resources, dates),
      _catalogue(_resources),
      _accounts(_data.Players, _usage) {}

// For callers that want the whole body in one piece. Awaited is dropped here, so a listener
// without news gets the empty answer at once.
HttpResponse GameServer::Answer(const Engine::HttpRequest& request, const std::string& callersAddress) {
  HttpAnswer answer = Respond(request, callersAddress);
  if (answer.File) answer.Response.Body = *answer.File;
  return std::move(answer.Response);
}

HttpAnswer GameServer::Respond(const Engine::HttpRequest& request, const std::string& callersAddress) {
  try {
    return Route(request, callersAddress);
  } catch (const Refusal& refusal) {
    return Plain(refusal.Status, refusal.what());
  } catch (const Engine::Json::Error& error) {
    return Plain(400, error.what());
  } catch (...) {
    // The caller learns no more than that it failed; the failure itself is reported here.
    Engine::ReportFailure("a request to the server");
    return Plain(500, "the server failed");
  }
}

// AnswerCall runs the handlers for Anyone before it takes a turn or opens the main database, so
// they do not queue behind a player's long call.
bool GameServer::AnswersAtOnce(std::string_view path) { return IsFor(Caller::Anyone, path); }

// Decides by the head alone, before a body is read. Content, strangers and listeners get 16 KiB.
// The rest must bring an Authorization, of which just the presence is looked at here, and get
// MostBodyBytes.
std::size_t GameServer::MostBytesAfter(const HttpHead& head) {
  constexpr std::size_t ShortBytes = 16 << 10;
  const bool isShort = !std::string_view(head.Path).starts_with(Api) || IsFor(Caller::Anyone, head.Path) ||
                       IsFor(Caller::Listener, head.Path);
  if (isShort) return ShortBytes;
  if (head.Authorization.empty()) throw Refusal(401, "the player's secret is missing");
  return MostBodyBytes;
}

HttpAnswer GameServer::Route(const Engine::HttpRequest& request, const std::string& callersAddress) {
  const std::string_view path = PathOf(request.Url);
  if (request.Body.size() > MostBodyBytes) throw Refusal(413, "the body is too long");
  // Both sides must agree: a GET below /api/ gives true and false and is refused, and so is a POST
  // to the content. A GET of the content gives false twice and goes on.
  if (path.starts_with(Api) != (request.Method == HttpMethod::Post)) throw Refusal(405, "wrong method");
  if (!path.starts_with(Api)) return _content.Serve(path);

  // Read once, so that the token, the handler and the time in the reply go by the same moment.
  const double now = std::chrono::duration<double>(_calendar().time_since_epoch()).count();
  HttpAnswer answer{{.Status = 200, .ContentType = "application/json"}};
  const Reply reply{AnswerCall(path.substr(Api.size()), request, callersAddress, now, answer.Awaited), now};
  answer.Response.Body = Engine::Json::Write(reply);
  return answer;
}

Data GameServer::AnswerCall(std::string_view path, const Engine::HttpRequest& request,
                            const std::string& callersAddress, double now, std::string& awaited) {
  // Comes before the path is looked up, so a wrong signature gets 403 even where there is no such
  // path.
  auto fields = Engine::SignedEnvelope::Open(request.Body, _salt);
  if (!fields) throw Refusal(403, "the signature is wrong");
  const PathRegistration* registration = PathRegistration::Find(path);
  if (!registration) throw Refusal(404, "there is no such path");
  Call call{std::move(*fields),
            "",
            NetworkOf(callersAddress),
            _data.Main,
            _data.Leaderboards,
            _data.Players,
            _data.Letters,
            _catalogue,
            _tokens,
            _identity,
            _schedule,
            _usage,
            now};
  // Runs before call.Sender is set, so such a handler cannot go by it.
  if (registration->caller == Caller::Anyone) return registration->handler(call);
  if (registration->caller == Caller::Listener) {
    // A listener is known by a token in the signed fields instead of the Authorization header, and
    // takes no turn, so that it neither holds up the player's other calls nor waits for them.
    call.Sender = _tokens.PlayerOf(call.Required("token"), now);
    _accounts.RefuseBanned(call.Sender);
    Data news = registration->handler(call);
    // Tells the caller of Respond whose news to wait for. A "wait" of "0" asks for the empty
    // answer instead.
    if (news.empty() && call.Field("wait") != "0") awaited = call.Sender;
    return news;
  }

  const auto credentials = Engine::Credentials::Parse(request.Authorization);
  if (!credentials) throw Refusal(401, "the player's secret is missing");
  call.Sender = credentials->Name;
  // Nobody can choose whose turn he shares.
  const std::lock_guard turn(_turns[Engine::HashIndex::Hash(call.Sender) % _turns.size()]);
  // Until then it is not known who has a saved game.
  _data.Main.Open();
  // Within the turn, so that two calls of one player are not admitted at the same time.
  _accounts.Admit(*credentials, call.Field("state"), call.Network, now);
  const std::string_view meant = call.Field("playerId");
  // A call without a playerId means its sender. Other kinds of callers may name somebody else.
  if (registration->caller == Caller::Player && !meant.empty() && meant != call.Sender)
    throw Refusal(403, "the playerId is another player's");
  if (registration->repeats == PathRegistration::Repeats::LeftToTheHandler)
    return registration->handler(call);
  return CarryOutOnce(path, call, registration->handler);
}

// Gives a repeated call the reply of the first one. Player, path and requestId together name a
// call, so the same requestId on another path is a new one. Without a requestId the handler runs
// each time.
Data GameServer::CarryOutOnce(std::string_view path, const Call& call, PathRegistration::Handler handler) {
  const std::string_view request = call.Field("requestId");
  if (request.empty()) return handler(call);
  if (request.size() > MostRequestLetters) throw Refusal(400, "the requestId is too long");
  Data data;
  _data.Main.Together([&] {
    const auto replies =
        _data.Main.Run("SELECT data FROM replies WHERE player = ? AND path = ? AND request = ?",
                       {call.Sender, path, request});
    // Carried out before: the handler must not run again, and the kept data is the answer.
    if (!replies.empty()) {
      data = Engine::Json::Parse<Data>(replies[0].at(0));
      return;
    }
    data = handler(call);
    const std::string reply = Engine::Json::Write(data);
    // A hundred copies of a saved game for each player would fill the disk.
    if (reply.size() > MostReplyBytes) throw Refusal(400, "the reply is too long to be kept for a requestId");
    call.Keep(reply.size());
    _data.Main.Run("INSERT INTO replies VALUES (NULL, ?, ?, ?, ?)", {call.Sender, path, request, reply});
    // Skips the player's newest 100 replies and deletes what is older; LIMIT -1 sets no limit, but
    // SQLite wants one before OFFSET. With the 101st reply the oldest goes, and a repeat of that
    // call would be carried out anew.
    _data.Main.Run(
        "DELETE FROM replies WHERE number IN "
        "(SELECT number FROM replies WHERE player = ? ORDER BY number DESC LIMIT -1 OFFSET ?)",
        {call.Sender, MostReplies});
  });
  return data;
}

}  // namespace Server
