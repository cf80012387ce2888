/*
 * Carries an operator's command to the running server through a Unix socket in the data folder.
 * Send writes the words, each with a closing zero, and then ends its sending side, by which Run
 * knows that it has heard everything. Run serves one connection after the other on its own thread
 * and answers with a mark and a text. Send returns that text or throws it, depending on the mark.
 */
#include "server/Operator/CommandSocket.h"

#include <fcntl.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <sys/un.h>
#include <unistd.h>

#include <cstring>
#include <stdexcept>

namespace Server {
namespace {

constexpr const char* Name = "Commands.socket";
constexpr std::size_t MostBytes = 64 << 10;
// The first byte of an answer.
constexpr char Done = '+';
constexpr char Refused = '-';

// Closes its descriptor at the end of the scope, however that is left, such as by a continue in
// Run or a throw in Send. A negative value comes from a failed call and is left alone. A copy
// would close the same number twice.
struct Descriptor {
  explicit Descriptor(int value) : Value(value) {}
  Descriptor(const Descriptor&) = delete;
  Descriptor& operator=(const Descriptor&) = delete;
  ~Descriptor() {
    if (Value >= 0) close(Value);
  }

  const int Value;
};

int MakeSocket() { return socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0); }

// An address has room for a hundred letters only, so the folder is named by a number.
template <class Call>
bool WithAddress(const std::filesystem::path& folder, Call call) {
  // It has to stay open until the call is done, as the path leads through its number: with 7 it is
  // /proc/self/fd/7/Commands.socket.
  const Descriptor opened(open(folder.c_str(), O_PATH | O_DIRECTORY | O_CLOEXEC));
  sockaddr_un address{.sun_family = AF_UNIX, .sun_path = ""};
  const std::string path = "/proc/self/fd/" + std::to_string(opened.Value) + '/' + Name;
  // This copies no closing zero; the address starts out as zeros, and its last byte is left free.
  path.copy(address.sun_path, sizeof address.sun_path - 1);
  return opened.Value >= 0 && call(reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0;
}

bool IsOfSameUser(int connection) {
  // The kernel names the user at the other end, so the caller cannot claim to be another. Root may
  // command, too.
  ucred other{};
  socklen_t size = sizeof other;
  return getsockopt(connection, SOL_SOCKET, SO_PEERCRED, &other, &size) == 0 &&
         (other.uid == geteuid() || other.uid == 0);
}

// The operator may have gone, and whoever says nothing must not hold up the next.
void SetPatience(int connection, int seconds) {
  const timeval patience{.tv_sec = seconds};
  setsockopt(connection, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
  setsockopt(connection, SOL_SOCKET, SO_SNDTIMEO, &patience, sizeof patience);
}

void Say(int connection, std::string_view text) {
  while (!text.empty()) {
    // Without the flag, a caller who has gone would end the whole process by SIGPIPE. Fewer bytes
    // may be taken than offered, hence the loop.
    const ssize_t count = send(connection, text.data(), text.size(), MSG_NOSIGNAL);
    if (count <= 0) break;
    text.remove_prefix(static_cast<std::size_t>(count));
  }
  // This ends the other side's Hear. Otherwise each side would wait for the other.
  shutdown(connection, SHUT_WR);
}

std::string Hear(int connection, std::size_t mostBytes) {
  std::string text;
  char block[4096];
  // The limit is checked before each block, so the text can end up to 4095 bytes above it. A
  // timeout ends the loop just as the end of the text does.
  for (ssize_t count = 0; text.size() < mostBytes && (count = recv(connection, block, sizeof block, 0)) > 0;)
    text.append(block, static_cast<std::size_t>(count));
  return text;
}

// Each word ends with a zero.
CommandSocket::Words WordsIn(std::string_view text) {
  CommandSocket::Words words;
  // What follows the last zero is dropped, so a word that was cut off is never taken for a whole
  // one.
  for (std::size_t end = 0; (end = text.find('\0')) != std::string_view::npos; text.remove_prefix(end + 1))
    words.emplace_back(text.substr(0, end));
  return words;
}

}  // namespace

CommandSocket::CommandSocket(const std::filesystem::path& folder, std::function<std::string(Words)> carryOut)
    : _path(folder / Name), _carryOut(std::move(carryOut)), _listener(MakeSocket()) {
  // One that was killed has left its own.
  std::error_code stays;
  // bind fails where a file of that name exists.
  std::filesystem::remove(_path, stays);
  const bool isBound =
      WithAddress(folder, [&](auto* address, socklen_t size) { return bind(_listener, address, size); });
  // Nobody can connect before it listens.
  if (!isBound || chmod(_path.c_str(), S_IRUSR | S_IWUSR) != 0 || listen(_listener, 8) != 0) {
    // No destructor runs after a constructor has thrown.
    close(_listener);
    throw std::runtime_error("the server cannot take commands in " + folder.string());
  }
  _thread = std::thread([this] { Run(); });
}

CommandSocket::~CommandSocket() {
  // The flag must be set before the shutdown wakes accept4, so that Run finds it and leaves. The
  // listener is closed only after the join, or its number could go to another file while Run still
  // accepts on it.
  _isEnding = true;
  shutdown(_listener, SHUT_RDWR);
  _thread.join();
  close(_listener);
  std::error_code ignored;
  std::filesystem::remove(_path, ignored);
}

std::optional<std::string> CommandSocket::Send(const std::filesystem::path& folder, const Words& words) {
  const Descriptor connection(MakeSocket());
  if (!WithAddress(folder,
                   [&](auto* address, socklen_t size) { return connect(connection.Value, address, size); })) {
    // Nobody could be reached, which differs from a server that refuses: that one throws below.
    return {};
  }
  std::string text;
  for (const std::string& word : words) text += word + '\0';
  Say(connection.Value, text);
  const std::string answer = Hear(connection.Value, std::string::npos);
  // Even an empty result arrives with its mark, so no bytes at all mean that no answer came.
  if (answer.empty()) throw std::runtime_error("the server has ended before it answered");
  if (answer.front() != Done) throw std::runtime_error(answer.substr(1));
  return answer.substr(1);
}

void CommandSocket::Run() {
  while (!_isEnding) {
    const Descriptor connection(accept4(_listener, nullptr, nullptr, SOCK_CLOEXEC));
    if (connection.Value < 0) {
      // Without this it would ask again and again where there are no descriptors left.
      if (!_isEnding) std::this_thread::sleep_for(std::chrono::milliseconds(100));
      continue;
    }
    if (!IsOfSameUser(connection.Value)) continue;
    constexpr int SecondsOfPatience = 5;
    SetPatience(connection.Value, SecondsOfPatience);
    try {
      // The command is carried out before anything is said, so when it throws, the other mark is
      // still the first byte.
      Say(connection.Value, Done + _carryOut(WordsIn(Hear(connection.Value, MostBytes))));
    } catch (const std::exception& failure) {
      Say(connection.Value, Refused + std::string(failure.what()));
    }
  }
}

}  // namespace Server
