/*
 * Copies, writes and fills lists and text-keyed maps of shared records without knowing the class
 * of the records. Every value is handled as a container of std::shared_ptr<void>, and
 * ElementType() supplies what differs from class to class.
 */
#include "engine/Records/CollectionTypes.h"

namespace Engine {
namespace {

using RecordList = std::vector<std::shared_ptr<void>>;
using RecordMap = OrderedMap<std::string, std::shared_ptr<void>>;

// These casts rely on a container of Ptr having the same layout as one of std::shared_ptr<void>.
RecordList& Records(void* value) { return *static_cast<RecordList*>(value); }
const RecordList& Records(const void* value) { return *static_cast<const RecordList*>(value); }
RecordMap& MapOfRecords(void* value) { return *static_cast<RecordMap*>(value); }
const RecordMap& MapOfRecords(const void* value) { return *static_cast<const RecordMap*>(value); }

}  // namespace

// Names nest: if an element is called X, a list is "X[]" and a map of such lists is "map of X[]".
std::string CollectionType::Name() const {
  return _shape == Shape::List ? ElementType()->Name() + "[]" : "map of " + ElementType()->Name();
}

// Only the pointers are copied, so both lists share the same records afterwards.
void RecordListType::Copy(void* to, const void* from) const { Records(to) = Records(from); }

void RecordListType::Write(JsonWriter& writer, const void* value) const {
  writer.BeginArray();
  for (const auto& record : Records(value)) ElementType()->Write(writer, &record);
  writer.EndArray();
}

std::size_t RecordListType::OpenCollection(void* value) const { return Records(value).size(); }

void* RecordListType::AddElement(void* value, std::string_view) const {
  // The new slot is null until the caller fills it, and its address holds only until the list
  // grows again.
  return &Records(value).emplace_back();
}

void RecordListType::Clear(void* value) const { Records(value).clear(); }

void RecordMapType::Copy(void* to, const void* from) const {
  if (to != from) MapOfRecords(to) = MapOfRecords(from);
}

void RecordMapType::Write(JsonWriter& writer, const void* value) const {
  writer.BeginObject();
  for (const auto& [key, record] : MapOfRecords(value)) {
    writer.Key(key);
    ElementType()->Write(writer, &record);
  }
  writer.EndObject();
}

std::size_t RecordMapType::OpenCollection(void* value) const { return MapOfRecords(value).size(); }

void* RecordMapType::AddElement(void* value, std::string_view key) const {
  return &MapOfRecords(value).Set(key, nullptr);
}

void RecordMapType::RemoveElement(void* value, std::string_view key) const { MapOfRecords(value).Erase(key); }

void RecordMapType::Clear(void* value) const { MapOfRecords(value).Clear(); }

}  // namespace Engine
