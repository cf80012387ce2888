#pragma once

#include <string>

namespace Bench {

// A connection to a server of this machine that says whatever it is told to, and waits at most 20 seconds.
class RudeCaller {
 public:
  // "http://127.0.0.1:40123"
  explicit RudeCaller(const std::string& address);
  RudeCaller(const RudeCaller&) = delete;
  RudeCaller& operator=(const RudeCaller&) = delete;
  ~RudeCaller();

  // Less than all where the server listens no longer.
  void Say(const std::string& text) const;
  // All until the server ends the connection.
  std::string Hear() const;

 private:
  int _socket;
};

}  // namespace Bench
