#pragma once

#include <memory>
#include <string>

#include "engine/Network/Http.h"

namespace Server {

struct HttpAnswer {
  Engine::HttpResponse Response;
  // In place of a body, for what many ask for: whoever does not listen costs no copy.
  std::shared_ptr<const std::string> File = nullptr;
};

}  // namespace Server
