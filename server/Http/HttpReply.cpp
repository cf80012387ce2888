/*
 * Writes the status line and headers of a reply, ending with the empty line after which the body
 * follows.
 */
#include "server/Http/HttpReply.h"

namespace Server {
namespace {

const char* ReasonOf(int status) {
  switch (status) {
    case 200:
      return "OK";
    case 401:
      return "Unauthorized";
    case 404:
      return "Not Found";
    default:
      return status < 500 ? "Refused" : "Failed";
  }
}

}  // namespace

std::string HttpReplyHead(const Engine::HttpResponse& response, std::size_t bodyBytes) {
  std::string head = "HTTP/1.1 " + std::to_string(response.Status) + " " + ReasonOf(response.Status) + "\r\n";
  const auto put = [&](const char* name, const std::string& value) {
    // A header without a value is left out.
    if (!value.empty()) head += std::string(name) + ": " + value + "\r\n";
  };
  put("Content-Length", std::to_string(bodyBytes));
  put("Content-Type", response.ContentType);
  put("Content-Encoding", response.ContentEncoding);
  put("Last-Modified", response.LastModified);
  // A 401 has to name the way to log in.
  if (response.Status == 401) put("WWW-Authenticate", "Basic");
  // Tells the caller not to send another request here.
  put("Connection", "close");
  return head + "\r\n";
}

}  // namespace Server
