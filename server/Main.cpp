#include <csignal>
#include <cstdio>
#include <stdexcept>

#include "engine/Core/Arguments.h"
#include "engine/Core/ParseNumber.h"
#include "engine/Storage/DataFolder.h"
#include "server/LocalServer.h"

namespace {

using namespace Engine;

constexpr const char* Usage = R"(tovra-server [options]
  --port N          listen there, on this machine only; without it on any free port
  --data FOLDER     keep accounts and saves there
  --content FOLDER  serve these resources in place of the built-in ones
It prints the lines that send a game to it, for LiveConfig.txt in the game's data folder.)";

void Serve(Arguments& arguments) {
  if (arguments.TakeFlag("--help")) {
    std::puts(Usage);
    return;
  }
  const auto port = ParseNumber<std::uint16_t>(arguments.TakeText("--port").value_or("0"));
  const auto data = arguments.TakeText("--data");
  const auto content = arguments.TakeText("--content");
  arguments.ExpectEnd();
  if (!port) throw std::invalid_argument("--port needs a whole number up to 65535");

  // Before there are other threads, so that only this one hears them.
  sigset_t endings;
  sigemptyset(&endings);
  sigaddset(&endings, SIGINT);
  sigaddset(&endings, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &endings, nullptr);

  const DataFolder folder(data ? std::filesystem::path(*data) : DataFolder::OfPlayer("Tovra Server"));
  const Server::LocalServer server(folder.Path(), content ? Resources(*content) : Resources::BuiltIn(),
                                   *port);
  for (const char* part : {"api", "config", "balance", "labels", "assets"}) {
    std::printf("%sUrl=%s/%s\n", part, server.Address().c_str(), part);
  }
  std::fflush(stdout);
  int ending = 0;
  sigwait(&endings, &ending);
}

}  // namespace

int main(int count, char** words) { return RunProgram(count, words, Serve); }
