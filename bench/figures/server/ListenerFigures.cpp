/*
 * Measures what 2000 open inbox calls cost the server: the delay they add to other calls, their
 * memory, and the time until a gift has reached them all. The constructor of Listening does the
 * whole run in a fixed order, and the figures only read its results. Calls are timed once without
 * listeners and once beside them, with the gift falling into the second time.
 */
#include <algorithm>
#include <atomic>
#include <cstdio>
#include <memory>
#include <thread>

#include "bench/figures/Figure.h"
#include "bench/samples/RudeCaller.h"
#include "bench/samples/ServerProcess.h"
#include "engine/Storage/TemporaryFolder.h"
#include "server/Operator/CommandSocket.h"

namespace Bench {
namespace {

using Clock = std::chrono::steady_clock;
using Milliseconds = std::chrono::duration<double, std::milli>;

constexpr int Listeners = 2000;

// Two thousand players who wait for news, each at home, while others call and a gift comes for all.
struct Listening {
  Listening();

  std::string Ask(const std::string& path, const Engine::SignedEnvelope::Fields& fields, int player) const;
  std::string TokenOf(int player) const;
  // Of calls that need an account, the database, or neither.
  double SlowestHundredth(const std::atomic<bool>& hasEnded) const;

  Engine::TemporaryFolder Folder;
  // Has to stand below Folder: members are initialised in the order of declaration, and this one
  // needs the path.
  ServerProcess Server{Folder.Path()};
  double AddedMilliseconds = 0;
  double KilobytesEach = 0;
  double SecondsOfAGift = 0;
};

std::string Listening::Ask(const std::string& path, const Engine::SignedEnvelope::Fields& fields,
                           int player) const {
  return CallFrom("10.0." + std::to_string(player / 256) + "." + std::to_string(player % 256),
                  Server.TextOf(path, fields, std::to_string(player)));
}

std::string Listening::TokenOf(int player) const {
  const RudeCaller caller(Server.Address());
  caller.Say(Ask("firebase/login", {}, player));
  return TextIn(caller.Hear(), "token");
}

double Listening::SlowestHundredth(const std::atomic<bool>& hasEnded) const {
  const std::string calls[] = {Ask("session/time", {}, 0), Ask("invite/getUrl", {}, 0),
                               Ask("data/findSave", {}, 0)};
  std::vector<double> waits;
  // Makes at least the given number of calls and then goes on until the flag is set. With the flag
  // already set, the number alone decides.
  for (int call = 0; call < Rounds(1000) || !hasEnded; call++) {
    const auto start = Clock::now();
    const RudeCaller caller(Server.Address());
    caller.Say(calls[call % std::size(calls)]);
    if (!caller.Hear().starts_with("HTTP/1.1 200")) throw std::runtime_error("a call failed");
    waits.push_back(Milliseconds(Clock::now() - start).count());
    std::this_thread::sleep_for(std::chrono::milliseconds(3));
  }
  std::ranges::sort(waits);
  return waits[waits.size() * 99 / 100];
}

Listening::Listening() {
  RudeCaller::AllowMany();
  std::vector<std::string> tokens(Listeners);
  std::vector<std::thread> threads;
  constexpr int Threads = 16;
  for (int thread = 0; thread < Threads; thread++) {
    threads.emplace_back([&, thread] {
      // Thread 3 takes players 3, 19, 35 and so on. No two threads write the same element, and the
      // vector keeps its size, so no lock is needed.
      for (int player = thread; player < Listeners; player += Threads) tokens[player] = TokenOf(player);
    });
  }
  for (std::thread& thread : threads) thread.join();
  // Set from the start, so that the run without listeners ends by its count.
  std::atomic<bool> hasEnded = true;
  const double alone = SlowestHundredth(hasEnded);
  // Read after the logins and the lone calls, so that their memory is not put down to the
  // listeners.
  const double megabytes = Server.Megabytes();

  std::vector<std::unique_ptr<RudeCaller>> listeners;
  for (int player = 0; player < Listeners; player++) {
    // The callers are kept in the vector, so all of them are still there when the gift comes.
    listeners.push_back(std::make_unique<RudeCaller>(Server.Address()));
    listeners.back()->Say(Ask("inbox/listen", {{"token", tokens[player]}}, player));
  }
  std::this_thread::sleep_for(std::chrono::seconds(1));
  // An increase of 100 megabytes would be 100 * 1024 / 2000 = 51.2 kilobytes for each.
  KilobytesEach = (Server.Megabytes() - megabytes) * 1024 / Listeners;

  // Cleared before the thread starts, or its loop could end before the gift is sent.
  hasEnded = false;
  double together = 0;
  std::thread others([&] { together = SlowestHundredth(hasEnded); });
  std::this_thread::sleep_for(std::chrono::seconds(2));
  const auto start = Clock::now();
  ::Server::CommandSocket::Send(Folder.Path(), {"gift", "all", "--give", "Gems=5", "--reason", "a test"});
  // The replies are read in turn, but the time runs until the last is in, so the order makes no
  // difference to who is waited for. One reply without the reward fails the whole run.
  for (const auto& listener : listeners) {
    if (listener->Hear().find("adminReward") == std::string::npos)
      throw std::runtime_error("somebody got no gift");
  }
  SecondsOfAGift = Milliseconds(Clock::now() - start).count() / 1000;
  hasEnded = true;
  // Only after the join may this thread read what the other wrote into together.
  others.join();
  std::printf("  slowest hundredth: %.2f ms alone, %.2f ms beside %d listeners and a gift to all\n", alone,
              together, Listeners);
  // Chance can make the second run the faster one, which counts as nothing added.
  AddedMilliseconds = std::max(0.0, together - alone);
}

const Listening& Result() {
  // Made at the first call and kept, so the three figures share one run, whichever is asked for
  // first.
  static const Listening result;
  return result;
}

const FigureRegistration RegisteredListenerFigures[] = {
    FigureRegistration(
        {"server", "listeners-add-milliseconds", 5, [] { return Result().AddedMilliseconds; }}),
    FigureRegistration({"server", "listener-kilobytes", 50, [] { return Result().KilobytesEach; }}),
    FigureRegistration({"server", "gift-to-all-seconds", 10, [] { return Result().SecondsOfAGift; }}),
};

}  // namespace
}  // namespace Bench
