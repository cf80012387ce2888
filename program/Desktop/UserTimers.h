#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

struct _GDBusConnection;

namespace Desktop {

// The timers that the system keeps for this player, also while none of our programs runs. They last until he
// logs out.
class UserTimers {
 public:
  // Takes up those that run already and whose names begin so.
  explicit UserTimers(const std::string& prefix);
  ~UserTimers();

  // False where the system keeps none, and then nothing is started.
  bool AreKept() const { return _areKept; }
  std::vector<std::string> TakeFound() { return std::exchange(_found, {}); }

  // Runs the program, with these arguments, at that time or as soon as the machine is awake after it. Neither
  // of the two waits for the answer, since they are called from within a frame.
  void Start(const std::string& name, std::int64_t unixTime, const std::vector<std::string>& command);
  void Stop(const std::string& name);

 private:
  std::shared_ptr<_GDBusConnection> _bus;
  bool _areKept = false;
  std::vector<std::string> _found;
};

}  // namespace Desktop
