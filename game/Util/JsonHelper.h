#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Records/Json.h"

// The JSON text of records, for callers that would rather get nothing than a failure. Any thread may use it.
namespace Tovra::JsonHelper {

// f("ids", Ids, JsonHelper::FlexibleJSONArrayConverter);
inline constexpr Engine::FieldOption FlexibleJSONArrayConverter = Engine::FieldOption::FlexibleArray;

std::string InvalidJsonWarning(const Engine::Json::Error& error);
void WarnOfInvalidJson(const Engine::Json::Error& error);

template <class T>
std::string Serialize(const T& value) {
  return Engine::Json::Write(value);
}

// A Ptr to a record, an optional of anything else; empty, with a warning, for a text that is refused. What
// comes from outside holds no null in the place of a record.
template <class T>
auto Deserialize(std::string_view json) {
  using Result = std::conditional_t<Engine::Record<T>, Engine::Ptr<T>, std::optional<T>>;
  try {
    Result value;
    Engine::Json::Read(json, value, {}, Engine::Json::NullRecords::Dropped);
    return value;
  } catch (const Engine::Json::Error& error) {
    WarnOfInvalidJson(error);
    return Result();
  }
}

}  // namespace Tovra::JsonHelper
