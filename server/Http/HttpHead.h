#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "engine/Network/Http.h"

namespace Server {

// What stands before the body of a request.
struct HttpHead {
  static constexpr std::size_t MostBytes = 16 << 10;

  // Without the empty line at its end. Throws a Refusal for what is malformed, or not spoken here.
  static HttpHead Parse(std::string_view text);

  Engine::HttpMethod Method = Engine::HttpMethod::Get;
  // Without a query, and with its escapes resolved.
  std::string Path;
  std::size_t BodyBytes = 0;
  std::string ContentType;
  std::string Authorization;
  // Where a web server says that the caller is.
  std::string RealAddress;
  // The caller sends the body only when he is told to go on.
  bool ExpectsContinue = false;

 private:
  void TakeLine(std::string_view name, std::string_view value);

  bool _hasLength = false;
};

}  // namespace Server
