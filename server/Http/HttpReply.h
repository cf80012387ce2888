#pragma once

#include <string>

#include "engine/Network/Http.h"

namespace Server {

// What stands before a reply's body, its length included.
std::string HttpReplyHead(const Engine::HttpResponse& response, std::size_t bodyBytes);

}  // namespace Server
