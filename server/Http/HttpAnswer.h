#pragma once

#include <memory>
#include <string>

#include "engine/Network/Http.h"

namespace Server {

struct HttpAnswer {
  Engine::HttpResponse Response;
  // In place of a body, for what many ask for: whoever does not listen costs no copy.
  std::shared_ptr<const std::string> File = nullptr;
  // Whose news would change it, where there is nothing to tell yet. The server then keeps the caller waiting
  // and asks again when there is some, or when he has waited long enough.
  std::string Awaited = {};
};

}  // namespace Server
