#pragma once

#include <string_view>

// Players of such a test group see no buttons that spend gems to skip or multiply until they have travelled
// far enough.
namespace Tovra::GemsButtonsTestGroupChecker {

bool ShouldShowGemButton(std::string_view testGroup = "gems_skip_disable");

}  // namespace Tovra::GemsButtonsTestGroupChecker
