#pragma once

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
  // The address on which it listens. Without one, as in a run without sockets, it is at any of its machine.
  void SetPlace(std::string address);
  // Of being reached at that address by that caller, whose game has to see it as well as the number that it
  // has drawn. Whoever passes calls on could prove by it that he is this server, so it is empty unless the
  // machine is its own. Where another program listens there, such as a web server in front of it, the proof
  // says so, and holds for that address alone.
  std::string ProofOf(std::string_view address, std::string_view number, std::string_view caller);

 private:
  std::pair<std::string, std::string> SecretAndPublicKey();
  bool ListensAt(std::string_view host, int port);

  const std::filesystem::path _folder;
  std::mutex _mutex;
  std::string _place;
  std::pair<std::string, std::string> _keys;
};

}  // namespace Server
