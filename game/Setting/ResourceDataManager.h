#pragma once

#include <string>
#include <string_view>

namespace Tovra::ResourceDataManager {

// A built-in text. One that is missing is reported and gives the empty text.
std::string LoadText(std::string_view path);

}  // namespace Tovra::ResourceDataManager
