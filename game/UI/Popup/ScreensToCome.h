#pragma once

#include <string_view>

namespace Tovra {

// Screens that are asked for and not built yet: asking changes nothing. Each line goes when its screen
// arrives.
inline constexpr std::string_view ScreensToCome[] = {
    "PopupWebShopDiscover",
};

}  // namespace Tovra
