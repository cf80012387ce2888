#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace Engine {

// One stored value. Numbers are kept as their text.
struct Preference {
  enum class Type : char { String = 's', Int = 'i', Float = 'f' };

  Type Kind;
  std::string Bytes;

  bool operator==(const Preference&) const = default;
};

// Values are replaced and never changed, so a copy of the table is cheap and safe to give to another thread.
using PreferenceTable = std::map<std::string, std::shared_ptr<const Preference>, std::less<>>;

std::string EncodePreferences(const PreferenceTable& table);
// Throws unless every byte is as it was written.
PreferenceTable DecodePreferences(std::string_view bytes);

}  // namespace Engine
