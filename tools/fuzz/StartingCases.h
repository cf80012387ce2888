#pragma once

#include <string>
#include <vector>

namespace Tools {

// Small configuration documents and saved games that read without an error and together hold every key.
std::vector<std::string> MakeStartingCases();

}  // namespace Tools
