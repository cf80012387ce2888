/*
 * Turns a record's fields into spreadsheet cells by writing each one as JSON, parsing that back
 * and taking the bare text of the value, so that no type of field needs code of its own here.
 */
#include "tools/playtest/Columns.h"

#include "engine/Records/Json.h"
#include "engine/Records/JsonValue.h"
#include "engine/Records/JsonWriter.h"

namespace Tools::Playtest {
namespace {

using Engine::JsonValue;

std::string TextOf(const Engine::Field& field, const void* record) {
  std::string json;
  {
    Engine::JsonWriter writer(json);
    field.Type->Write(writer, field.In(record));
  }
  const auto value = Engine::Json::Parse<JsonValue>(json);
  if (value.kind == JsonValue::Kind::Bool) return value.Text == "true" ? "True" : "False";
  // A whole number that may have had a fraction.
  const bool hasPoint = value.kind == JsonValue::Kind::Number && value.Text.ends_with(".0");
  // "12.0" loses its last two characters and becomes "12", "12.5" stays, and so does a string that
  // reads "12.0".
  return value.Text.substr(0, value.Text.size() - (hasPoint ? 2 : 0));
}

}  // namespace

void AddFields(Columns& columns, const Engine::FieldTable& table, const void* record,
               std::string_view prefix) {
  for (const Engine::Field& field : table.Fields())
    columns.Set(std::string(prefix).append(field.Key), TextOf(field, record));
}

}  // namespace Tools::Playtest
