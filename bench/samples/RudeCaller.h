#pragma once

#include <string>

namespace Bench {

// A connection to a server of this machine that says whatever it is told to, and waits at most 20 seconds.
class RudeCaller {
 public:
  // "http://127.0.0.1:40123"
  explicit RudeCaller(const std::string& address);
  // Both ends of a connection may be in one process, and systems begin with a thousand.
  static void AllowMany();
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

// The text of a call as a web server on this machine passes it on from that address.
std::string CallFrom(const std::string& address, std::string call);
// The text that a reply has under that name.
std::string TextIn(const std::string& reply, const std::string& name);

}  // namespace Bench
