#pragma once

#include <atomic>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <thread>
#include <vector>

namespace Server {

// How an operator's commands reach the server that runs: a socket in its data folder, which only the user may
// use whom the server runs as.
class CommandSocket {
 public:
  using Words = std::vector<std::string>;

  // Takes one command after the other while it lives. What this throws is told to the operator.
  CommandSocket(const std::filesystem::path& folder, std::function<std::string(Words)> carryOut);
  ~CommandSocket();

  // The server's answer, or nothing where none runs. Throws with its message where it refuses.
  static std::optional<std::string> Send(const std::filesystem::path& folder, const Words& words);

 private:
  void Run();

  const std::filesystem::path _path;
  const std::function<std::string(Words)> _carryOut;
  int _listener = -1;
  std::atomic<bool> _isEnding = false;
  std::thread _thread;
};

}  // namespace Server
