#pragma once

#include <stdexcept>
#include <string>

namespace Server {

// Ends a call with a status other than success. The message goes to the caller.
struct Refusal : std::runtime_error {
  Refusal(int status, const std::string& message) : runtime_error(message), Status(status) {}

  int Status;
};

}  // namespace Server
