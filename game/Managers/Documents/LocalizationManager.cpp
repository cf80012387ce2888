/*
 * Replaces bracketed tokens in a text by values looked up along a dotted path in a JSON object.
 * Resolve takes the first token, replaces it wherever it occurs and searches again from the
 * beginning, so values may hold tokens themselves.
 */
#include "game/Managers/Documents/LocalizationManager.h"

#include "engine/Core/StringMap.h"
#include "engine/Records/Json.h"
#include "engine/Scene/Registration.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Engine::JsonValue;
using Strings::ReplaceAll;

const Engine::ComponentRegistration<LocalizationManager> RegisteredLocalizationManager;

// A value that leads back to its own token would be replaced for ever.
constexpr int MostUsesOfAValue = 8;

// The first token with its brackets, or nothing.
std::string_view FindToken(std::string_view text) {
  const std::size_t start = text.find("[#");
  const std::size_t end = text.find(']', start);
  return end == std::string_view::npos ? std::string_view() : text.substr(start, end - start + 1);
}

// Goes down one object for each name and parses that level anew. For "Names.Cash" it finds
// "Names", then "Cash" inside it; an empty name, a missing one or a step into something other than
// an object gives nothing.
std::optional<std::string> FindValue(JsonValue value, std::string_view path) {
  for (const std::string_view name : Strings::Split(path, '.')) {
    if (name.empty() || value.kind != JsonValue::Kind::Object) return std::nullopt;
    const auto members = Engine::Json::Parse<Engine::OrderedMap<std::string, JsonValue>>(value.Text);
    const JsonValue* member = members.Find(name);
    if (!member) return std::nullopt;
    value = *member;
  }
  return value.Text;
}

}  // namespace

std::string LocalizationManager::Resolve(std::string_view text) const {
  std::string result(text);
  Engine::StringMap<int> uses;
  for (std::string_view token = FindToken(result); !token.empty(); token = FindToken(result)) {
    const std::string path = ReplaceAll(ReplaceAll(token, "[#", ""), "]", "");
    // The ninth use of a path counts as missing, and its "!" text has no brackets, so the loop
    // ends.
    const auto value = ++uses[path] <= MostUsesOfAValue ? FindValue(Language, path) : std::nullopt;
    // The token is a view into result and must not be used after this assignment.
    result = ReplaceAll(result, token, value.value_or('!' + path));
    result = ReplaceAll(ReplaceAll(result, "\\r", "\r"), "\\n", "\n");
  }
  return result;
}

// Until a language is set, tokens read as their path with a "!".
void LocalizationManager::OnBootupStarted() { Language = {JsonValue::Kind::Object, "{}"}; }

}  // namespace Tovra
