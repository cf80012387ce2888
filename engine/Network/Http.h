#pragma once

#include <cstddef>
#include <string>

namespace Engine {

enum class HttpMethod { Get, Head, Post };

struct HttpRequest {
  HttpMethod Method = HttpMethod::Get;
  std::string Url;
  std::string ContentType;
  // The header of that name. No other host is told of it when the request is redirected.
  std::string Authorization;
  std::string Body;
  // Real seconds for the whole exchange.
  double Timeout = 20;
  // Holds for the reply as it arrives, and again once it is unpacked.
  std::size_t MostBytes = 16 << 20;
};

enum class HttpFailure { None, NoConnection, TimedOut, TooLarge, Damaged };

// Either a failure with its reason, or whatever the server answered.
struct HttpResponse {
  static HttpResponse Failed(HttpFailure failure, std::string reason) {
    return {.Failure = failure, .Reason = std::move(reason)};
  }
  static HttpResponse TooLarge(std::size_t mostBytes) {
    return Failed(HttpFailure::TooLarge, "the reply is longer than " + std::to_string(mostBytes) + " bytes");
  }

  bool IsOk() const { return Status == 200; }

  // 0 after a failure.
  int Status = 0;
  std::string Body;
  // These headers are empty when the server sent none.
  std::string ContentType;
  std::string ContentEncoding;
  std::string LastModified;

  HttpFailure Failure = HttpFailure::None;
  // Never quotes the request or the reply, so it may be logged.
  std::string Reason;
};

}  // namespace Engine
