#pragma once

#include <atomic>
#include <filesystem>
#include <mutex>
#include <string>
#include <string_view>

namespace Server {

// By which the players' games know this server, should it get another address. Any thread may use it.
class Identity {
 public:
  // The secret key lies in that folder, and is drawn when it is first needed.
  explicit Identity(std::filesystem::path folder) : _folder(std::move(folder)) {}

  std::string PublicKey() { return SecretAndPublicKey().second; }
  // On which it listens. Without one, as in a run without sockets, any port is its own.
  void SetPort(int port) { _port = port; }
  // Of being reached at that address, which the game has to see as well as the number that it has drawn.
  // Empty unless machine and port are its own: whoever passes calls on could prove by it that he is this
  // server.
  std::string ProofOf(std::string_view address, std::string_view number);

 private:
  std::pair<std::string, std::string> SecretAndPublicKey();

  const std::filesystem::path _folder;
  std::atomic<int> _port = 0;
  std::mutex _mutex;
  std::pair<std::string, std::string> _keys;
};

}  // namespace Server
