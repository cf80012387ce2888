/*
 * Runs the server as a child process and talks to it over HTTP. The constructor returns only once
 * the server has printed its address, which Call puts before each path. Kill and End both wait for
 * the process and set its id to 0.
 */
#include "bench/samples/ServerProcess.h"

#include <sched.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <stdexcept>

#include "bench/samples/PlayersCall.h"
#include "engine/Core/Owned.h"
#include "engine/Network/Sockets.h"
#include "engine/Storage/Files.h"

namespace Bench {

using namespace Engine;

ServerProcess::ServerProcess(const std::filesystem::path& folder, Cores cores) {
  // The server is expected in the folder of the running program.
  const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "tovra-server";
  int ends[2];
  if (pipe(ends) != 0 || (_process = fork()) < 0) throw std::runtime_error("no process could be started");
  if (_process == 0) {
    // What the server prints goes into the pipe, from which the parent reads the address.
    dup2(ends[1], STDOUT_FILENO);
    close(ends[0]);
    if (cores == Cores::One) {
      cpu_set_t one;
      CPU_ZERO(&one);
      CPU_SET(sched_getcpu(), &one);
      // The binding to the present core outlasts execl.
      sched_setaffinity(0, sizeof one, &one);
    }
    execl(program.c_str(), program.c_str(), "--data", folder.c_str(), nullptr);
    // Reached only if execl fails. The parent then finds the pipe at its end and throws.
    _exit(1);
  }
  // While this end was open, read would wait forever for a server that died silently.
  close(ends[1]);
  std::string told;
  char block[1000];
  for (ssize_t count = 0;
       told.find("/api") == std::string::npos && (count = read(ends[0], block, sizeof block)) > 0;)
    told.append(block, static_cast<std::size_t>(count));
  close(ends[0]);
  const std::size_t start = told.find("http:");
  if (start == std::string::npos) throw std::runtime_error("the server did not start");
  _address = told.substr(start, told.find("/api") - start);
}

void ServerProcess::Kill() {
  if (_process <= 0) return;
  kill(_process, SIGKILL);
  waitpid(std::exchange(_process, 0), nullptr, 0);
}

std::string ServerProcess::TextOf(const std::string& path, const SignedEnvelope::Fields& fields,
                                  const std::string& player) const {
  const HttpRequest request = PlayersCall(path, fields, player);
  return "POST " + request.Url + " HTTP/1.1\r\nAuthorization: " + request.Authorization +
         "\r\nContent-Length: " + std::to_string(request.Body.size()) + "\r\n\r\n" + request.Body;
}

HttpResponse ServerProcess::Call(const std::string& path, const SignedEnvelope::Fields& fields,
                                 const std::string& player) const {
  HttpRequest request = PlayersCall(path, fields, player);
  request.Url = _address + request.Url;
  return Sockets::Transfer(request, {});
}

double ServerProcess::MegabytesIn(std::string_view line) const {
  const std::string status = Files::Read("/proc/" + std::to_string(_process) + "/status");
  // The kernel counts in kB: "VmRSS: 20480 kB" gives 20 for the line "VmRSS:".
  return std::stod(status.substr(status.find(line) + line.size())) / 1024;
}

double ServerProcess::End() {
  const auto start = std::chrono::steady_clock::now();
  kill(_process, SIGTERM);
  int status = 1;
  waitpid(std::exchange(_process, 0), &status, 0);
  // Not 0 for an exit code other than 0, and also for an end by a signal.
  if (status != 0) throw std::runtime_error("the server did not end well");
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

}  // namespace Bench
