#pragma once

#include <chrono>
#include <string>
#include <vector>

#include "bench/samples/ServerProcess.h"

namespace Bench {

// From then on until the reply is there.
std::chrono::duration<double, std::milli> TimeOf(
    const ServerProcess& server, const std::string& call,
    std::chrono::steady_clock::time_point since = std::chrono::steady_clock::now());

// Of calls that come at a thousand a second, in milliseconds from the moment at which each was due.
double SlowestHundredthOfPosts(const ServerProcess& server, const std::vector<std::string>& posts);

}  // namespace Bench
