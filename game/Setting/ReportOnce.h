#pragma once

#include <string_view>

namespace Tovra {

// Logs a fault of the configuration that the rules run into again and again: once for each document.
void ReportOnce(std::string_view message);

}  // namespace Tovra
