/*
 * Handles shared records of any class by viewing the field as a std::shared_ptr<void>. Copying
 * shares the record, while writing and opening reach its contents with the help of the derived
 * type's Table and Make.
 */
#include "engine/Records/RecordTypes.h"

namespace Engine {
namespace {

std::shared_ptr<void>& SharedRecord(void* value) { return *static_cast<std::shared_ptr<void>*>(value); }
const std::shared_ptr<void>& SharedRecord(const void* value) {
  return *static_cast<const std::shared_ptr<void>*>(value);
}

}  // namespace

void SharedRecordType::Copy(void* to, const void* from) const { SharedRecord(to) = SharedRecord(from); }

void SharedRecordType::Write(JsonWriter& writer, const void* value) const {
  const void* record = SharedRecord(value).get();
  record ? Table()->Write(writer, record) : writer.Null();
}

void* SharedRecordType::OpenRecord(void* value) const {
  std::shared_ptr<void>& record = SharedRecord(value);
  // A record that is already there is read into, so everyone who shares it sees the new contents.
  if (!record) record = Make();
  return record.get();
}

void SharedRecordType::Clear(void* value) const { SharedRecord(value).reset(); }

}  // namespace Engine
