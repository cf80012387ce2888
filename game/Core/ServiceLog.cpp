/*
 * Writes what the game tells outside services as lines of JSON, as far as the player's consent
 * allows. Write turns parameters into an object and hands it to WriteJson, which passes it to Add
 * if a log exists. Add asks for consent each time: a refusal drops the line and all that waits in
 * memory, no answer yet makes it wait, and a yes sends the waiting lines to the file ahead of the
 * new one.
 */
#include "game/Core/ServiceLog.h"

#include <array>
#include <chrono>

#include "engine/Records/JsonWriter.h"

namespace Tovra {
namespace {

// In the order of OutsideService.
constexpr std::array<std::string_view, 7> ServiceNames{"product", "engine",       "app",       "attribution",
                                                       "crashes", "segmentation", "conversion"};

// Of lines that wait for the player's consent.
constexpr std::size_t MostUndecided = 1 << 20;
constexpr std::size_t MostUnsent = 1 << 18;
// Whatever a caller lets in by mistake, it is no saved game.
constexpr std::size_t LongestText = 1000;

// Shortens to at most 1000 bytes without splitting a UTF-8 character. If a two-byte character
// fills bytes 999 and 1000, the end moves back from 1000 to 999 and the whole character is left
// out.
std::string_view Cut(std::string_view text) {
  if (text.size() <= LongestText) return text;
  std::size_t end = LongestText;
  const auto isWithinCharacter = [&] { return (text[end] & 0xC0) == 0x80; };
  while (end > 0 && isWithinCharacter()) end--;
  return text.substr(0, end);
}

// A player's folder is called after him, and stands in whatever says that a file is missing.
void LeaveOutHomes(std::string& line) {
  constexpr std::string_view Homes = "/home/";
  for (std::size_t home = line.find(Homes); home != std::string::npos; home = line.find(Homes, home + 1)) {
    const std::size_t name = home + Homes.size();
    // Turns "/home/player/a.txt" into "/home//a.txt". The quote also ends a name, since the line
    // is finished JSON and the rest of it has to survive. With neither found, everything after the
    // prefix goes.
    line.erase(name, line.find_first_of("/\"", name) - name);
  }
}

struct ValueWriter {
  void operator()(std::monostate) const { Writer.Null(); }
  void operator()(bool truth) const { Writer.Bool(truth); }
  void operator()(std::int64_t number) const { Writer.Number(number); }
  void operator()(double number) const { Writer.Number(number); }
  void operator()(std::string_view text) const { Writer.String(Cut(text)); }
  void operator()(std::span<const std::string> texts) const {
    Writer.BeginArray();
    for (const std::string& text : texts) Writer.String(text);
    Writer.EndArray();
  }

  Engine::JsonWriter& Writer;
};

}  // namespace

ServiceLog::ServiceLog(std::filesystem::path path, Consent consent, std::function<Engine::Timestamp()> clock,
                       std::size_t limitInBytes)
    : _consent(std::move(consent)), _clock(std::move(clock)), _file(std::move(path), limitInBytes) {}

void ServiceLog::Write(OutsideService service, std::string_view name,
                       std::span<const AnalyticsParameter> parameters) {
  if (!Exists()) return;
  WriteObject(Current()._parameters, parameters);
  WriteJson(service, name, Current()._parameters);
}

void ServiceLog::WriteJson(OutsideService service, std::string_view name, std::string_view parameters) {
  if (Exists()) Current().Add(service, name, parameters);
}

void ServiceLog::WriteObject(std::string& json, std::span<const AnalyticsParameter> parameters) {
  Engine::JsonWriter writer(json);
  writer.BeginObject();
  for (const auto& [key, value] : parameters) {
    writer.Key(key);
    std::visit(ValueWriter{writer}, value);
  }
  writer.EndObject();
}

// A refusal also covers what was told before it.
std::optional<bool> ServiceLog::AskConsent() {
  // Empty means that the player has not answered yet, which differs from false: only false clears
  // what is waiting.
  const std::optional<bool> consents = _consent();
  if (consents == false) {
    _undecided.clear();
    _unsent.clear();
  }
  return consents;
}

void ServiceLog::Add(OutsideService service, std::string_view name, std::string_view parameters) {
  const std::optional<bool> consents = AskConsent();
  if (consents == false) return;
  {
    Engine::JsonWriter writer(_line);
    writer.BeginObject();
    writer.Key("time");
    writer.Number(std::chrono::floor<std::chrono::seconds>(_clock()).time_since_epoch().count());
    writer.Key("service");
    writer.String(ServiceNames.at(static_cast<std::size_t>(service)));
    writer.Key("name");
    writer.String(name);
    writer.Key("parameters");
    // Goes in as it stands, so callers of WriteJson have to pass valid JSON, or the whole line is
    // broken.
    writer.Raw(parameters);
    writer.EndObject();
  }
  LeaveOutHomes(_line);
  if (!consents) {
    // When the buffer is full, new lines are dropped and the oldest stay. The size is tested
    // before appending, so the last line may reach past the limit.
    if (_undecided.size() < MostUndecided) _undecided.append(_line).push_back('\n');
    return;
  }
  if (!_undecided.empty()) {
    // Each waiting line ends in a line break, and the last one is taken off because Keep gets its
    // text without one.
    _undecided.pop_back();
    Keep(std::exchange(_undecided, {}));
  }
  Keep(_line);
}

void ServiceLog::Keep(std::string_view lines) {
  _file.Add(lines);
  if (_keepsUnsent && _unsent.size() < MostUnsent) _unsent.append(lines).push_back('\n');
}

}  // namespace Tovra
