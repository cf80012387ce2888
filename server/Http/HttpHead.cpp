/*
 * Turns the text of a request's head into an HttpHead, or throws a Refusal with a status for the
 * caller. Parse cuts the text piece by piece with TakeUntil, first the request line and then one
 * header line after the other. TakeLine keeps the few headers that matter here and passes over the
 * others.
 */
#include "server/Http/HttpHead.h"

#include <charconv>

#include "engine/Core/IgnoringCase.h"
#include "engine/Core/ParseNumber.h"
#include "server/Refusal.h"

namespace Server {
namespace {

using Engine::EqualIgnoringCase;
using Engine::HttpMethod;

constexpr std::string_view LineEnd = "\r\n";

// What stands before the sign; the text goes on behind it.
std::string_view TakeUntil(std::string_view sign, std::string_view& text) {
  // Without the sign, the whole text is the part and nothing is left, so the last line needs no
  // line end.
  const std::size_t end = std::min(text.find(sign), text.size());
  const std::string_view part = text.substr(0, end);
  text.remove_prefix(std::min(end + sign.size(), text.size()));
  return part;
}

std::string_view Trimmed(std::string_view text) {
  const std::size_t first = std::min(text.find_first_not_of(" \t"), text.size());
  // For text of nothing but blanks, first is its size, and the result is empty whatever the
  // wrapped length says.
  return text.substr(first, text.find_last_not_of(" \t") + 1 - first);
}

HttpMethod MethodNamed(std::string_view name) {
  if (name == "GET") return HttpMethod::Get;
  if (name == "HEAD") return HttpMethod::Head;
  if (name == "POST") return HttpMethod::Post;
  throw Refusal(405, "wrong method");
}

std::string Unescaped(std::string_view path) {
  std::string text;
  while (!path.empty()) {
    int letter = static_cast<unsigned char>(path.front());
    std::size_t length = 1;
    if (letter == '%') {
      length = 3;
      const char* digits = path.data() + 1;
      if (path.size() < length || std::from_chars(digits, digits + 2, letter, 16).ptr != digits + 2)
        throw Refusal(400, "the path has a malformed escape");
    }
    text += static_cast<char>(letter);
    path.remove_prefix(length);
  }
  return text;
}

}  // namespace

HttpHead HttpHead::Parse(std::string_view text) {
  HttpHead head;
  std::string_view request = TakeUntil(LineEnd, text);
  const std::string_view method = TakeUntil(" ", request);
  const std::string_view target = TakeUntil(" ", request);
  if (target.empty() || !request.starts_with("HTTP/1.")) throw Refusal(400, "this is no HTTP/1.1 request");
  head.Method = MethodNamed(method);
  // The query is cut off before the escapes are resolved, so an escaped question mark, %3F, stays
  // part of the path.
  head.Path = Unescaped(target.substr(0, target.find('?')));
  while (!text.empty()) {
    std::string_view value = TakeUntil(LineEnd, text);
    const std::string_view name = TakeUntil(":", value);
    if (name.empty() || name.find_first_of(" \t") != std::string_view::npos)
      throw Refusal(400, "a header line is malformed");
    head.TakeLine(name, Trimmed(value));
  }
  return head;
}

void HttpHead::TakeLine(std::string_view name, std::string_view value) {
  if (EqualIgnoringCase(name, "Content-Length")) {
    const auto length = Engine::ParseNumber<std::size_t>(value);
    // The same length twice is accepted; two different ones are refused, as the end of the body
    // would be in doubt.
    if (!length || (_hasLength && *length != BodyBytes)) throw Refusal(400, "the length is no number");
    BodyBytes = *length;
    _hasLength = true;
  }
  // Bodies are read by their announced length alone, so one sent in chunks cannot be taken.
  if (EqualIgnoringCase(name, "Transfer-Encoding")) throw Refusal(411, "the length is missing");
  if (EqualIgnoringCase(name, "Content-Type")) ContentType = value;
  if (EqualIgnoringCase(name, "Authorization")) Authorization = value;
  if (EqualIgnoringCase(name, "X-Real-IP")) RealAddress = value;
  if (EqualIgnoringCase(name, "Expect")) ExpectsContinue = EqualIgnoringCase(value, "100-continue");
}

}  // namespace Server
