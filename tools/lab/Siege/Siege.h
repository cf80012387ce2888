#pragma once

#include <string>

#include "tools/lab/Expect.h"

// What those who attack the server have in common.
namespace Tools::Lab {

// A saved game at that time of the trusted clock.
inline std::string GameAt(int time, std::size_t ballast = 0) {
  return R"({"sid":"drawn","clid":"1","tts":)" + std::to_string(time) + R"(,"x":")" +
         std::string(ballast, 'x') + R"("})";
}

// What an operator does beside a running server. Throws where it fails, or does harm.
void TryTheOperator();

}  // namespace Tools::Lab
