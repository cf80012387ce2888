#pragma once

#include <string_view>

namespace Tovra {

struct LanguageCode {
  std::string_view Name;
  // What the device calls the language, and the key of its column in the labels file.
  std::string_view Code;
};

// The languages that labels can be written in.
inline constexpr LanguageCode LanguageCodes[] = {{"English", "en"}, {"French", "fr"},  {"Italian", "it"},
                                                 {"German", "de"},  {"Spanish", "es"}, {"Portuguese", "pt"}};

}  // namespace Tovra
