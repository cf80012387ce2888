#pragma once

#include <string>
#include <string_view>

// The texts that the player reads, by label key.
namespace Tovra::Language {

// A backslash followed by "n" becomes a line break.
std::string Lookup(std::string_view key, std::string_view defaultTxt = {});

// The first label for a quantity below 2, else the second.
std::string LookupPlural(std::string_view key1, std::string_view keyMany, int qty,
                         std::string_view default1 = {}, std::string_view defaultMany = {});

}  // namespace Tovra::Language
