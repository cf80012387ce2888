/*
 * Keeps the table in memory, where getters and setters work, and hands copies of it to a disk
 * worker. Setters and deletions only raise _hasChanged; Flush looks at it to decide whether there
 * is anything to hand over. The job it hands over calls _files.Save, and the worker's result comes
 * back through LastFlushFailed.
 */
#include "engine/Storage/Preferences.h"

#include "engine/Core/NumberText.h"
#include "engine/Core/ParseNumber.h"
#include "engine/Storage/DiskWorker.h"

namespace Engine {

using Type = Preference::Type;

// The members are built in the order of their declaration: _files has to exist before Load fills
// _table. On destruction _writer goes before _files, which its jobs use.
Preferences::Preferences(const std::filesystem::path& folder)
    : _files(folder), _table(_files.Load()), _writer(std::make_unique<DiskWorker>()) {}

Preferences::~Preferences() { HandOver(); }

std::string Preferences::GetString(std::string_view key, std::string_view defaultValue) const {
  const std::string* text = Find(key, Type::String);
  return text ? *text : std::string(defaultValue);
}

int Preferences::GetInt(std::string_view key, int defaultValue) const {
  const std::string* text = Find(key, Type::Int);
  // Text that does not parse as an int gives the default too, just as an absent key does.
  return text ? ParseNumber<int>(*text).value_or(defaultValue) : defaultValue;
}

float Preferences::GetFloat(std::string_view key, float defaultValue) const {
  const std::string* text = Find(key, Type::Float);
  return text ? ParseNumber<float>(*text).value_or(defaultValue) : defaultValue;
}

bool Preferences::LastFlushFailed() const { return _writer->LastJobFailed(); }

bool Preferences::IsFlushed() const { return !_hasChanged && _writer->HasWritten(); }

bool Preferences::IsBeingWritten() const { return !_writer->IsIdle(); }

void Preferences::SetString(std::string_view key, std::string value) {
  Set(key, {Type::String, std::move(value)});
}

void Preferences::SetInt(std::string_view key, int value) { Set(key, {Type::Int, std::to_string(value)}); }

void Preferences::SetFloat(std::string_view key, float value) {
  Set(key, {Type::Float, ShortestText(value)});
}

void Preferences::DeleteKey(std::string_view key) {
  const auto found = _table.find(key);
  if (found == _table.end()) return;
  _table.erase(found);
  _hasChanged = true;
}

void Preferences::DeleteAll() {
  _table.clear();
  _hasChanged = true;
}

void Preferences::Flush() {
  // _hasChanged is cleared at handing over, before the outcome is known, so a failed save has to
  // count as a reason of its own to try again.
  if (!_hasChanged && !LastFlushFailed()) return;
  HandOver();
  _hasChanged = false;
}

bool Preferences::FlushAndWait() {
  // Handed over even without a change: a flush that is under way may still fail.
  _hasChanged = true;
  Flush();
  _writer->WaitUntilIdle();
  return !LastFlushFailed();
}

void Preferences::HandOver() {
  // The job owns a copy of the map, so later changes to _table do not reach it. The copy shares
  // the values, which are never modified.
  _writer->HandOver([this, table = _table] { return _files.Save(table); });
}

const std::string* Preferences::Find(std::string_view key, Type kind) const {
  const auto found = _table.find(key);
  // The type must match exactly: after SetInt("volume", 5), GetFloat("volume", 0.5f) finds nothing
  // and gives 0.5.
  return found != _table.end() && found->second->Kind == kind ? &found->second->Bytes : nullptr;
}

void Preferences::Set(std::string_view key, Preference value) {
  const auto found = _table.find(key);
  // Setting an equal value leaves _hasChanged alone and so causes no write. The type counts as
  // well: the int 5 replaces the string "5".
  if (found != _table.end() && *found->second == value) return;
  _table.insert_or_assign(std::string(key), std::make_shared<const Preference>(std::move(value)));
  _hasChanged = true;
}

}  // namespace Engine
