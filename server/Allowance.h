#pragma once

#include <mutex>
#include <string>
#include <unordered_map>

namespace Server {

// Lets each caller do something so many times at once, and then once in so many seconds. For any thread.
class Allowance {
 public:
  Allowance(double atOnce, double secondsEach) : _atOnce(atOnce), _secondsEach(secondsEach) {}

  // False when the caller has to wait. Whoever holds a whole range of IPv6 addresses is one caller.
  bool Take(const std::string& address, double now);

 private:
  struct Account {
    double Left = 0;
    double CountedAt = 0;
  };

  const double _atOnce;
  const double _secondsEach;
  std::mutex _mutex;
  std::unordered_map<std::string, Account> _callers;
};

}  // namespace Server
