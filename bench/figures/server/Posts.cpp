/*
 * Sends prepared calls on a fixed timetable and measures each from the moment it was due. A call
 * that leaves late because the one before it was slow therefore counts its wait too. Any reply but
 * a 200 throws.
 */
#include "bench/figures/server/Posts.h"

#include <algorithm>
#include <stdexcept>
#include <thread>

#include "bench/samples/RudeCaller.h"

namespace Bench {

std::chrono::duration<double, std::milli> TimeOf(const ServerProcess& server, const std::string& call,
                                                 std::chrono::steady_clock::time_point since) {
  const RudeCaller caller(server.Address());
  caller.Say(call);
  if (!caller.Hear().starts_with("HTTP/1.1 200")) throw std::runtime_error("a call failed");
  return std::chrono::steady_clock::now() - since;
}

double SlowestHundredthOfPosts(const ServerProcess& server, const std::vector<std::string>& posts) {
  constexpr int Threads = 20;
  constexpr auto Pause = std::chrono::milliseconds(1);
  std::vector<double> waits(posts.size());
  std::vector<std::thread> threads;
  // The first call is due 50 ms from now, which leaves time to start the threads.
  const auto start = std::chrono::steady_clock::now() + std::chrono::milliseconds(50);
  for (int thread = 0; thread < Threads; thread++) {
    threads.emplace_back([&, thread] {
      for (std::size_t post = thread; post < posts.size(); post += Threads) {
        // Post 45 is due 45 ms after the start and is the third of thread 5, after 5 and 25. If
        // post 25 takes 30 ms, post 45 leaves 10 ms late, and these count.
        const auto due = start + post * Pause;
        std::this_thread::sleep_until(due);
        waits[post] = TimeOf(server, posts[post], due).count();
      }
    });
  }
  for (std::thread& thread : threads) thread.join();
  std::ranges::sort(waits);
  // Needs at least one post, as index 0 must exist.
  return waits[waits.size() * 99 / 100];
}

}  // namespace Bench
