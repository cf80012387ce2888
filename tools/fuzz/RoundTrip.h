#pragma once

#include <string>
#include <string_view>

// Each says whether the reader took the text. It throws when the reader fails with anything but its own
// error, and when what was read does not write, read and write again to the same text.
namespace Tools::RoundTrip {

using Rewriter = std::string (*)(std::string_view text);

bool Through(Rewriter readAndWrite, std::string_view text);
bool AsConfiguration(std::string_view text);
bool AsSavedGame(std::string_view text);

}  // namespace Tools::RoundTrip
