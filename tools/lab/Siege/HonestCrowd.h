#pragma once

#include <atomic>
#include <chrono>
#include <memory>
#include <string>
#include <thread>
#include <vector>

#include "bench/samples/RudeCaller.h"
#include "bench/samples/ServerProcess.h"

namespace Tools::Lab {

// Two thousand players whose phones are in the middle of a call, while others attack the server: some save,
// and most download the configuration. One more saves without pause, and somebody asks for the time.
class HonestCrowd {
 public:
  struct Experience {
    // The slowest hundredth of the time calls.
    double TimeMilliseconds = 0;
    double SlowestSaveSeconds = 0;
    int LostCalls = 0;
  };

  explicit HonestCrowd(const Bench::ServerProcess& server);
  ~HonestCrowd();

  // All finish what they have begun.
  Experience Leave();

 private:
  struct Phone {
    std::unique_ptr<Bench::RudeCaller> Caller;
    // Of what it has to say.
    std::string Rest;
    std::chrono::steady_clock::time_point Began;
    int Saves = 0;
  };

  std::string FromHome(std::string text, int home) const;
  std::string SaveOf(int player, int time) const;
  void Begin(int phone);
  void Finish(int phone);
  void CallInTurns();
  void AskForTime();
  void SaveWithoutPause();
  void End();

  const Bench::ServerProcess& _server;
  // Each crowd is new to the server.
  const int _number;
  std::vector<Phone> _phones;
  std::atomic<bool> _hasEnded = false;
  std::vector<double> _timeCalls;
  double _slowestSave = 0;
  std::atomic<int> _lostCalls = 0;
  std::thread _asker, _saver, _callers;
};

}  // namespace Tools::Lab
