/*
 * Parses a command line by consuming it: each Take method removes from _words what it has
 * understood, so that what remains at the end is unknown. Options have to be taken before words,
 * since TakeWord refuses an option at the front. Bad input throws, and RunProgram turns that into
 * a logged message and a failing exit code.
 */
#include "engine/Core/Arguments.h"

#include <algorithm>
#include <cstdlib>
#include <stdexcept>

#include "engine/Core/Log.h"
#include "engine/Core/ParseNumber.h"

namespace Engine {
namespace {

constexpr int LongestSide = 8192;

[[noreturn]] void Refuse(std::string_view option, std::string_view need) {
  throw std::invalid_argument(std::string(option) + " needs " + std::string(need));
}

int ParseSide(std::string_view option, std::string_view text) {
  // Unreadable text becomes 0 and so falls to the same range check.
  const int side = ParseNumber<int>(text).value_or(0);
  if (side < 1 || side > LongestSide) Refuse(option, "a size such as 1920x1080");
  return side;
}

}  // namespace

// Removes repeats as well, unlike TakeText, which takes the first and leaves the others.
bool Arguments::TakeFlag(std::string_view name) { return std::erase(_words, name) > 0; }

std::optional<std::string> Arguments::TakeText(std::string_view name) {
  const auto option = std::find(_words.begin(), _words.end(), name);
  if (option == _words.end()) return std::nullopt;
  // In "--out --fast" the value is missing, while "-5" passes as one.
  if (option + 1 == _words.end() || option[1].starts_with("--")) Refuse(name, "a value");
  std::string value = std::move(option[1]);
  _words.erase(option, option + 2);
  return value;
}

std::optional<double> Arguments::TakeNumber(std::string_view name) {
  const auto text = TakeText(name);
  if (!text) return std::nullopt;
  const auto number = ParseNumber<double>(*text);
  if (!number) Refuse(name, "a number");
  return number;
}

std::optional<PixelSize> Arguments::TakeSize(std::string_view name) {
  const auto text = TakeText(name);
  if (!text) return std::nullopt;
  const std::size_t cross = text->find('x');
  const std::string height = cross == std::string::npos ? "" : text->substr(cross + 1);
  return PixelSize{ParseSide(name, text->substr(0, cross)), ParseSide(name, height)};
}

std::optional<Edges> Arguments::TakeEdges(std::string_view name) {
  const auto text = TakeText(name);
  if (!text) return std::nullopt;
  std::string_view rest = *text;
  Edges edges;
  for (float* edge : {&edges.Left, &edges.Bottom, &edges.Right, &edges.Top}) {
    // Top takes all that is left, so a fifth number ends up in its text instead of being dropped.
    const std::string_view word = edge == &edges.Top ? rest : rest.substr(0, rest.find(','));
    *edge = ParseNumber<float>(word).value_or(-1);
    if (*edge < 0) Refuse(name, "left,bottom,right,top such as 90,40,0,0");
    // The last word has no comma behind it, hence the limit.
    rest.remove_prefix(std::min(word.size() + 1, rest.size()));
  }
  return edges;
}

std::string Arguments::TakeWord(std::string_view meaning) {
  if (_words.empty()) throw std::invalid_argument("missing " + std::string(meaning));
  // This throws for certain, as there are words left, and names the option.
  if (_words.front().starts_with("--")) ExpectEnd();
  std::string word = std::move(_words.front());
  _words.erase(_words.begin());
  return word;
}

void Arguments::ExpectEnd() const {
  if (!_words.empty()) throw std::invalid_argument("unknown argument " + _words.front());
}

int RunProgram(int count, char** words, void (*body)(Arguments&)) {
  try {
    // Skips the program's own name; with a count of 0 the range is empty.
    Arguments arguments({words + std::min(count, 1), words + count});
    body(arguments);
    return EXIT_SUCCESS;
  } catch (const std::exception& failure) {
    Log::Write(Log::Level::Error, failure.what());
    return EXIT_FAILURE;
  }
}

}  // namespace Engine
