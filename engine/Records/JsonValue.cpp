/*
 * Keeps a JSON value as a kind and a text, so that it can be written again without having been
 * understood. Each read replaces both through Store, after a scan for words that JSON lacks where
 * the text is raw. Write passes the text on as it stands, except for a string, which is quoted and
 * escaped anew.
 */
#include "engine/Records/JsonValue.h"

namespace Engine {
namespace {

using Kind = JsonValue::Kind;

bool Store(void* value, Kind kind, std::string_view text) {
  *static_cast<JsonValue*>(value) = {kind, std::string(text)};
  return true;
}

// Outside its strings, JSON has capitals only in exponents, "NaN" and "Infinity". Those two are refused
// because the text is written again as it stands.
bool HasOnlyFiniteNumbers(std::string_view json) {
  bool isInString = false;
  for (std::size_t at = 0; at < json.size(); ++at) {
    // The character after a backslash is skipped, so an escaped quote does not end the string: in
    // "a\"N" the N still counts as inside.
    if (json[at] == '\\') {
      ++at;
    } else if (json[at] == '"') {
      isInString = !isInString;
    } else if (!isInString && (json[at] == 'N' || json[at] == 'I')) {
      return false;
    }
  }
  return true;
}

}  // namespace

bool TypeOf<JsonValue>::ReadBool(void* value, bool truth) const {
  return Store(value, Kind::Bool, truth ? "true" : "false");
}

bool TypeOf<JsonValue>::ReadNumber(void* value, std::string_view digits) const {
  return HasOnlyFiniteNumbers(digits) && Store(value, Kind::Number, digits);
}

bool TypeOf<JsonValue>::ReadString(void* value, std::string_view text) const {
  return Store(value, Kind::String, text);
}

void TypeOf<JsonValue>::ReadNull(void* value) const { Store(value, Kind::Null, {}); }

bool TypeOf<JsonValue>::ReadTree(void* value, std::string_view json) const {
  // The first character alone decides the kind, so the text must start with its bracket and not
  // with a space.
  return HasOnlyFiniteNumbers(json) && Store(value, json.starts_with('{') ? Kind::Object : Kind::Array, json);
}

void TypeOf<JsonValue>::Write(JsonWriter& writer, const void* value) const {
  const auto& [kind, text] = *static_cast<const JsonValue*>(value);
  if (kind == Kind::Null) return writer.Null();
  kind == Kind::String ? writer.String(text) : writer.Raw(text);
}

}  // namespace Engine
