#include <curl/curl.h>

#include "engine/Core/IgnoringCase.h"
#include "engine/Core/Owned.h"
#include "engine/Network/Sockets.h"

namespace Engine::Sockets {
namespace {

// The transfer's own time-out only backs up the caller's deadline, and must not come first.
constexpr double SlackSeconds = 0.5;
constexpr long MostRedirects = 5;

struct Reception {
  HttpResponse Response;
  std::size_t MostBytes = 0;
  bool IsTooLarge = false;
};

std::size_t TakeBody(char* bytes, std::size_t, std::size_t count, void* target) {
  auto& reception = *static_cast<Reception*>(target);
  reception.IsTooLarge = count > reception.MostBytes - reception.Response.Body.size();
  if (reception.IsTooLarge) return 0;
  reception.Response.Body.append(bytes, count);
  return count;
}

std::size_t TakeHeader(char* bytes, std::size_t, std::size_t count, void* target) {
  HttpResponse& response = static_cast<Reception*>(target)->Response;
  const std::string_view line(bytes, count);
  // After a redirect another reply begins.
  if (line.starts_with("HTTP/")) response = {};
  const auto take = [&](std::string_view name, std::string& value) {
    if (!EqualIgnoringCase(line.substr(0, name.size()), name)) return;
    value = line.substr(name.size());
    value.erase(value.find_last_not_of(" \t\r\n") + 1);
    value.erase(0, value.find_first_not_of(" \t"));
  };
  take("Content-Type:", response.ContentType);
  take("Content-Encoding:", response.ContentEncoding);
  take("Last-Modified:", response.LastModified);
  return count;
}

void Confine(CURL* handle, const HttpRequest& request) {
  const bool isSecure = EqualIgnoringCase(std::string_view(request.Url).substr(0, 6), "https:");
#if CURL_AT_LEAST_VERSION(7, 87, 0)
  curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, isSecure ? "https" : "http,https");
  // Or a cancelled transfer would wait for its name look-up.
  curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);
#else
  curl_easy_setopt(handle, CURLOPT_PROTOCOLS, long{CURLPROTO_HTTP | CURLPROTO_HTTPS});
  curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS, long{CURLPROTO_HTTPS | (isSecure ? 0 : CURLPROTO_HTTP)});
#endif
  curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(handle, CURLOPT_MAXREDIRS, MostRedirects);
  curl_easy_setopt(handle, CURLOPT_SSL_VERIFYPEER, 1L);
  curl_easy_setopt(handle, CURLOPT_SSL_VERIFYHOST, 2L);
  curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, long{Milliseconds(request.Timeout + SlackSeconds)});
  // A proxy would look for this machine's server on its own loopback.
  if (request.Url.starts_with("http://127.0.0.1:")) curl_easy_setopt(handle, CURLOPT_PROXY, "");
}

CURLcode Perform(CURL* handle, std::stop_token stop) {
  const Owned<CURLM, curl_multi_cleanup> runner(curl_multi_init());
  if (!runner || curl_multi_add_handle(runner.get(), handle) != CURLM_OK) return CURLE_FAILED_INIT;
  const std::stop_callback wake(stop, [&] { curl_multi_wakeup(runner.get()); });
  int running = 0;
  while (!stop.stop_requested() && curl_multi_perform(runner.get(), &running) == CURLM_OK && running > 0) {
    if (curl_multi_poll(runner.get(), nullptr, 0, 1000, nullptr) != CURLM_OK) break;
  }
  int waiting = 0;
  const CURLMsg* end = curl_multi_info_read(runner.get(), &waiting);
  const CURLcode code = end ? end->data.result : CURLE_ABORTED_BY_CALLBACK;
  curl_multi_remove_handle(runner.get(), handle);
  return code;
}

HttpResponse FailureOf(CURLcode code) {
  HttpFailure failure = HttpFailure::NoConnection;
  if (code == CURLE_OPERATION_TIMEDOUT) failure = HttpFailure::TimedOut;
  if (code == CURLE_PARTIAL_FILE || code == CURLE_WEIRD_SERVER_REPLY) failure = HttpFailure::Damaged;
  return HttpResponse::Failed(failure, curl_easy_strerror(code));
}

}  // namespace

HttpResponse Transfer(const HttpRequest& request, std::stop_token stop) {
  static const CURLcode startUp = curl_global_init(CURL_GLOBAL_DEFAULT);
  // The empty "Expect" spares a large body a round trip.
  const Owned<curl_slist, curl_slist_free_all> headers(curl_slist_append(nullptr, "Expect:"));
  const Owned<CURL, curl_easy_cleanup> owned(startUp == CURLE_OK ? curl_easy_init() : nullptr);
  CURL* handle = owned.get();
  if (!handle || !headers) return FailureOf(CURLE_FAILED_INIT);

  Reception reception{.MostBytes = request.MostBytes};
  Confine(handle, request);
  curl_easy_setopt(handle, CURLOPT_URL, request.Url.c_str());
  curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, TakeBody);
  curl_easy_setopt(handle, CURLOPT_WRITEDATA, &reception);
  curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, TakeHeader);
  curl_easy_setopt(handle, CURLOPT_HEADERDATA, &reception);
  if (request.Method == HttpMethod::Head) curl_easy_setopt(handle, CURLOPT_NOBODY, 1L);
  if (request.Method == HttpMethod::Post) {
    curl_slist_append(headers.get(), ("Content-Type: " + request.ContentType).c_str());
    curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers.get());
    curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.Body.size()));
    curl_easy_setopt(handle, CURLOPT_POSTFIELDS, request.Body.data());
  }

  const CURLcode code = Perform(handle, stop);
  if (reception.IsTooLarge) return HttpResponse::TooLarge(request.MostBytes);
  if (code != CURLE_OK) return FailureOf(code);
  long status = 0;
  curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
  reception.Response.Status = static_cast<int>(status);
  return std::move(reception.Response);
}

}  // namespace Engine::Sockets
