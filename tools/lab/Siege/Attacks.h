#pragma once

#include <span>

#include "bench/samples/ServerProcess.h"

namespace Tools::Lab {

// What a stranger may try, for some seconds at most. Each tells how the server took it, and throws where it
// has believed or kept too much.
struct Attack {
  const char* Name;
  std::string (*Run)(Bench::ServerProcess& server, const std::filesystem::path& folder);
};

std::span<const Attack> Attacks();

}  // namespace Tools::Lab
