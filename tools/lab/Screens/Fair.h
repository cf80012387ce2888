#pragma once

#include <string_view>

namespace Tools::Lab {

// The live event that the samples show.
inline constexpr std::string_view Fair = "eventFair";

}  // namespace Tools::Lab
