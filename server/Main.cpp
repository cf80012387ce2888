#include <malloc.h>
#include <sys/resource.h>
#include <sys/stat.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <stdexcept>
#include <thread>

#include "engine/Core/Arguments.h"
#include "engine/Core/Guarded.h"
#include "engine/Core/ParseNumber.h"
#include "server/Folders.h"
#include "server/LocalServer.h"
#include "server/Operator/Commands.h"
#include "server/SteadyCalendar.h"

namespace {

using namespace Engine;

constexpr const char* Usage = R"(tovra-server [options]
  --address A       listen there; without it on this machine only. 0.0.0.0 is every IPv4 address, :: every one
  --port N          listen there; without it on any free port
  --data FOLDER     keep accounts and saves there; without it in ~/.local/share/Tovra Server
  --content FOLDER  serve these resources in place of the built-in ones
It prints the lines that send a game to it, for LiveConfig.txt in the game's data folder.

tovra-server COMMAND [--data FOLDER], also while it runs:)";

void PrintUsage() {
  std::puts(Usage);
  for (const auto& command : Server::Operator::Commands())
    std::printf("  %s %s\n", std::string(command.Name).c_str(), std::string(command.Usage).c_str());
}

// The server that runs there does it, since nobody else may touch its files.
std::string CarryOut(const std::filesystem::path& folder, const Server::CommandSocket::Words& words) {
  constexpr auto TimeToStart = std::chrono::seconds(3);
  for (const auto start = std::chrono::steady_clock::now();;) {
    if (auto answer = Server::CommandSocket::Send(folder, words)) return std::move(*answer);
    try {
      const Server::FolderLock alone(folder);
      Server::DataFolder data(folder);
      return Server::Operator::CarryOut(data, Arguments(words));
    } catch (const Server::FolderLock::Taken&) {
      // It begins or ends.
      if (std::chrono::steady_clock::now() - start > TimeToStart) throw;
      std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
  }
}

void RunCommand(const std::filesystem::path& folder, Arguments& arguments) {
  // Or a name that was misspelt would become one.
  if (!Server::DataFolder::IsThere(folder))
    throw std::invalid_argument(folder.string() + " is no server's data folder");
  std::fputs(CarryOut(folder, arguments.TakeRest()).c_str(), stdout);
}

void Serve(const std::filesystem::path& folder, Resources content, int port, const std::string& address) {
  // Before there are other threads, so that only this one hears them.
  sigset_t endings;
  sigemptyset(&endings);
  sigaddset(&endings, SIGINT);
  sigaddset(&endings, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &endings, nullptr);

  Server::SteadyCalendar calendar(Server::LocalServer::SystemTime);
  Server::LocalServer server(folder, std::move(content), port, address, [&] { return calendar.Now(); });
  for (const char* part : {"api", "config", "balance", "labels", "assets"}) {
    std::printf("%sUrl=%s/%s\n", part, server.Address().c_str(), part);
  }
  std::fflush(stdout);
  // Before the first player comes, so that the operator's commands find a server's folder.
  const std::jthread opening([&] { Guarded("the server's tables", [&] { server.Open(); }); });
  int ending = 0;
  sigwait(&endings, &ending);
  // Moving the saved games of an old server takes minutes. Like everything here it outlives a sudden end.
  std::thread([] {
    std::this_thread::sleep_for(std::chrono::seconds(2));
    std::_Exit(EXIT_SUCCESS);
  }).detach();
}

// Each takes a file or two, and systems begin with a thousand.
void AllowManyCallers() {
  rlimit limit{};
  if (getrlimit(RLIMIT_NOFILE, &limit) != 0) return;
  limit.rlim_cur = limit.rlim_max;
  setrlimit(RLIMIT_NOFILE, &limit);
}

void RunServer(Arguments& arguments) {
  if (arguments.TakeFlag("--help")) return PrintUsage();
  // What is kept here concerns its players alone.
  umask(0077);
  // The longest calls give their memory back at once. For usual ones the system would be asked too often, and
  // lets all threads wait for it.
  mallopt(M_MMAP_THRESHOLD, 1 << 20);
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
  const auto data = arguments.TakeText("--data");
  const std::filesystem::path folder = data ? std::filesystem::path(*data) : Server::Folders::OfPlayers();

  const auto port = ParseNumber<std::uint16_t>(arguments.TakeText("--port").value_or("0"));
  if (!port) throw std::invalid_argument("--port needs a whole number up to 65535");
  const auto address = arguments.TakeText("--address").value_or(Server::HttpServer::ThisMachineOnly);
  const auto content = arguments.TakeText("--content");
  if (!arguments.IsEmpty()) return RunCommand(folder, arguments);
  std::filesystem::create_directories(folder);
  AllowManyCallers();
  Serve(folder, Resources(content ? std::filesystem::path(*content) : Server::Folders::OfContent()), *port,
        address);
}

}  // namespace

int main(int count, char** words) { return RunProgram(count, words, RunServer); }
