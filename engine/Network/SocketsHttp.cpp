/*
 * Performs an HTTP request with libcurl on the calling thread and follows redirects itself, so
 * that it can decide at each one what may be sent on. Transfer keeps one handle and loops:
 * TransferOnce sets it up and lets Perform run it, while TakeHeader and TakeBody fill a Reception.
 * FollowRedirect then either ends the loop or changes the Destination for the next round. The
 * caller's request stays unchanged throughout.
 */
#include <curl/curl.h>

#include "engine/Core/Expenses.h"
#include "engine/Core/IgnoringCase.h"
#include "engine/Core/Owned.h"
#include "engine/Network/Sockets.h"

namespace Engine::Sockets {
namespace {

// The transfer's own time-out only backs up the caller's deadline, and must not come first.
constexpr double SlackSeconds = 0.5;
constexpr int MostRedirects = 5;

// Where a request goes next, which a redirect changes.
struct Destination {
  std::string Url;
  HttpMethod Method;
  std::string Authorization;
  // Nobody is led back from a safe connection to an open one.
  bool MustBeSafe = false;
};

// What a single transfer collects. Curl hands it to the two callbacks as an untyped pointer.
struct Reception {
  HttpResponse Response;
  std::size_t MostBytes = 0;
  bool IsTooLarge = false;
};

std::size_t TakeBody(char* bytes, std::size_t, std::size_t count, void* target) {
  auto& reception = *static_cast<Reception*>(target);
  // The body never grows beyond MostBytes, so the subtraction cannot wrap around. With room for 10
  // bytes and 8 taken, a piece of 3 is refused.
  reception.IsTooLarge = count > reception.MostBytes - reception.Response.Body.size();
  // Any count but the one given makes curl break off with a write error.
  if (reception.IsTooLarge) return 0;
  reception.Response.Body.append(bytes, count);
  return count;
}

// Curl calls this once for each header line, with no zero at its end, so the length has to come
// from count.
std::size_t TakeHeader(char* bytes, std::size_t, std::size_t count, void* target) {
  HttpResponse& response = static_cast<Reception*>(target)->Response;
  const std::string_view line(bytes, count);
  // What came before was "100 Continue".
  if (line.starts_with("HTTP/")) response = {};
  const auto take = [&](std::string_view name, std::string& value) {
    if (!EqualIgnoringCase(line.substr(0, name.size()), name)) return;
    value = line.substr(name.size());
    // Turns " text/html\r\n" into "text/html". If there are only blanks, npos + 1 is 0 and the
    // whole value goes.
    value.erase(value.find_last_not_of(" \t\r\n") + 1);
    value.erase(0, value.find_first_not_of(" \t"));
  };
  take("Content-Type:", response.ContentType);
  take("Content-Encoding:", response.ContentEncoding);
  take("Last-Modified:", response.LastModified);
  return count;
}

void Confine(CURL* handle, const HttpRequest& request, const Destination& destination) {
#if CURL_AT_LEAST_VERSION(7, 87, 0)
  curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, destination.MustBeSafe ? "https" : "http,https");
  // Or a cancelled transfer would wait for its name look-up.
  curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);
#else
  curl_easy_setopt(handle, CURLOPT_PROTOCOLS,
                   long{CURLPROTO_HTTPS | (destination.MustBeSafe ? 0 : CURLPROTO_HTTP)});
#endif
  curl_easy_setopt(handle, CURLOPT_SSL_VERIFYPEER, 1L);
  curl_easy_setopt(handle, CURLOPT_SSL_VERIFYHOST, 2L);
  // Keeps curl from using signals for its time-outs, which would concern the whole process and not
  // just this thread.
  curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
  // Applies to one transfer, so each redirect starts with the full time again. A time-out of 3
  // seconds gives 3500 milliseconds.
  curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, long{Milliseconds(request.Timeout + SlackSeconds)});
  // A proxy would look for this machine's server on its own loopback.
  const bool isOfThisMachine = destination.Url.starts_with("http://127.0.0.1:");
  // An empty text switches proxies off, even one named by the environment, while null leaves the
  // choice to the environment.
  curl_easy_setopt(handle, CURLOPT_PROXY, isOfThisMachine ? "" : nullptr);
}

// Runs the transfer through the multi interface, because its poll can be woken from another
// thread. A transfer that was stopped early has left no message and counts as aborted.
CURLcode Perform(CURL* handle, std::stop_token stop) {
  const Owned<CURLM, curl_multi_cleanup> runner(curl_multi_init());
  if (!runner || curl_multi_add_handle(runner.get(), handle) != CURLM_OK) return CURLE_FAILED_INIT;
  // Declared after the runner and so destroyed before it: the destructor waits for a callback that
  // is just running, which still needs the runner.
  const std::stop_callback wake(stop, [&] { curl_multi_wakeup(runner.get()); });
  int running = 0;
  while (!stop.stop_requested() && curl_multi_perform(runner.get(), &running) == CURLM_OK && running > 0) {
    // A wake-up that comes between the check and this call is not lost, but ends the poll at once.
    // The second is only an upper limit.
    if (curl_multi_poll(runner.get(), nullptr, 0, 1000, nullptr) != CURLM_OK) break;
  }
  int waiting = 0;
  const CURLMsg* end = curl_multi_info_read(runner.get(), &waiting);
  const CURLcode code = end ? end->data.result : CURLE_ABORTED_BY_CALLBACK;
  // The handle outlives the runner and is still asked for its results, so it has to leave first.
  // The code was copied before, as the message does not survive the removal.
  curl_multi_remove_handle(runner.get(), handle);
  return code;
}

// Whatever is not singled out here counts as NoConnection, also a stopped transfer and too many
// redirects.
HttpResponse FailureOf(CURLcode code) {
  HttpFailure failure = HttpFailure::NoConnection;
  if (code == CURLE_OPERATION_TIMEDOUT) failure = HttpFailure::TimedOut;
  if (code == CURLE_PARTIAL_FILE || code == CURLE_WEIRD_SERVER_REPLY) failure = HttpFailure::Damaged;
  return HttpResponse::Failed(failure, curl_easy_strerror(code));
}

std::string PartOf(const std::string& url, CURLUPart part) {
  const Owned<CURLU, curl_url_cleanup> parts(curl_url());
  char* text = nullptr;
  if (!parts || curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0) != CURLUE_OK ||
      curl_url_get(parts.get(), part, &text, CURLU_DEFAULT_PORT) != CURLUE_OK) {
    return "";
  }
  const Owned<char, curl_free> owned(text);
  return text;
}

// A secret goes on to the same server, or to the safe door of the same host. What is posted is one, too: a
// player's saved game opens his account.
bool MayHearSecrets(const std::string& before, const std::string& url) {
  if (PartOf(before, CURLUPART_HOST) != PartOf(url, CURLUPART_HOST)) return false;
  return PartOf(url, CURLUPART_SCHEME) == "https" ||
         PartOf(before, CURLUPART_PORT) == PartOf(url, CURLUPART_PORT);
}

// False when the reply is the last.
bool FollowRedirect(CURL* handle, long status, Destination& destination) {
  const char* next = nullptr;
  // Curl does not follow by itself here, but names the complete address where it would go, or null
  // when there is no redirect. The text belongs to the handle, so it is copied before the next
  // reset.
  curl_easy_getinfo(handle, CURLINFO_REDIRECT_URL, &next);
  if (!next) return false;
  // Anything else asks for the same again at another place.
  constexpr long SeeOther = 303;
  // Must precede the check below: a Post turned into a Get carries no body any more and may go on
  // to a stranger.
  if (status == SeeOther && destination.Method == HttpMethod::Post) destination.Method = HttpMethod::Get;
  if (!MayHearSecrets(destination.Url, next)) {
    // The redirect itself becomes the caller's reply, with its own status.
    if (destination.Method == HttpMethod::Post) return false;
    // Stays empty for the rest of the way, even if a later redirect leads back.
    destination.Authorization.clear();
  }
  // Reads the old address, so it must come before the new one is stored. Once set, it stays set.
  destination.MustBeSafe |= PartOf(destination.Url, CURLUPART_SCHEME) == "https";
  destination.Url = next;
  return true;
}

// The way to the server and the reply's way back. In between a game may wait for news.
void NoteExpense(CURL* handle) {
  constexpr std::int64_t NanosecondsOfMicrosecond = 1000;
  curl_off_t asked = 0;
  curl_off_t answered = 0;
  curl_off_t ended = 0;
  curl_easy_getinfo(handle, CURLINFO_PRETRANSFER_TIME_T, &asked);
  curl_easy_getinfo(handle, CURLINFO_STARTTRANSFER_TIME_T, &answered);
  curl_easy_getinfo(handle, CURLINFO_TOTAL_TIME_T, &ended);
  // All three count from the start of the transfer. With 30, 230 and 250 milliseconds this adds 30
  // + 250 - 230 = 50, leaving out the 200 spent waiting.
  Expenses::Transfers += (asked + ended - answered) * NanosecondsOfMicrosecond;
}

CURLcode TransferOnce(CURL* handle, const HttpRequest& request, const Destination& destination,
                      Reception& reception, std::stop_token stop) {
  // The empty "Expect" spares a large body a round trip.
  const Owned<curl_slist, curl_slist_free_all> headers(curl_slist_append(nullptr, "Expect:"));
  if (!headers) return CURLE_OUT_OF_MEMORY;
  // Clears what the round before has set, such as a posted body, but keeps open connections for
  // another use.
  curl_easy_reset(handle);
  Confine(handle, request, destination);
  curl_easy_setopt(handle, CURLOPT_URL, destination.Url.c_str());
  curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, TakeBody);
  curl_easy_setopt(handle, CURLOPT_WRITEDATA, &reception);
  curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, TakeHeader);
  curl_easy_setopt(handle, CURLOPT_HEADERDATA, &reception);
  if (destination.Method == HttpMethod::Head) curl_easy_setopt(handle, CURLOPT_NOBODY, 1L);
  // The list already has an entry, so appending leaves its head in place and the owner's pointer
  // stays right.
  if (!destination.Authorization.empty())
    curl_slist_append(headers.get(), ("Authorization: " + destination.Authorization).c_str());
  if (destination.Method == HttpMethod::Post) {
    curl_slist_append(headers.get(), ("Content-Type: " + request.ContentType).c_str());
    curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.Body.size()));
    // Curl keeps only the pointer, so the request must last until Perform returns. The size is set
    // apart because a body may contain zero bytes.
    curl_easy_setopt(handle, CURLOPT_POSTFIELDS, request.Body.data());
  }
  curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers.get());
  return Perform(handle, stop);
}

}  // namespace

HttpResponse Transfer(const HttpRequest& request, std::stop_token stop) {
  // A static is initialised once, even when several workers arrive together, and the others wait
  // for it.
  static const CURLcode startUp = curl_global_init(CURL_GLOBAL_DEFAULT);
  const Owned<CURL, curl_easy_cleanup> handle(startUp == CURLE_OK ? curl_easy_init() : nullptr);
  if (!handle) return FailureOf(CURLE_FAILED_INIT);

  Destination destination{request.Url, request.Method, request.Authorization};
  // Allows six transfers, the first and five redirects. If the sixth is redirected as well, the
  // request fails.
  for (int redirects = 0; redirects <= MostRedirects; redirects++) {
    // New in each round, so that the page of a redirect neither mixes with the final body nor uses
    // up its room.
    Reception reception{.MostBytes = request.MostBytes};
    const CURLcode code = TransferOnce(handle.get(), request, destination, reception, stop);
    // Has to be asked before the code, which is then a mere write error and would be reported as a
    // missing connection.
    if (reception.IsTooLarge) return HttpResponse::TooLarge(request.MostBytes);
    if (code != CURLE_OK) return FailureOf(code);
    NoteExpense(handle.get());
    long status = 0;
    curl_easy_getinfo(handle.get(), CURLINFO_RESPONSE_CODE, &status);
    reception.Response.Status = static_cast<int>(status);
    if (!FollowRedirect(handle.get(), status, destination)) return std::move(reception.Response);
  }
  return FailureOf(CURLE_TOO_MANY_REDIRECTS);
}

}  // namespace Engine::Sockets
