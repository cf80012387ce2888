/*
 * Runs each game in a forked child that sends its numbers back as raw doubles through a pipe.
 * Start remembers the pipe's reading end by process id; FinishOne waits for whichever child ends
 * first and files its answer under the game's name. Finish drains the rest and hands all answers
 * over, so the next batch starts empty.
 */
#include "tools/lab/Timeline/Processes.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <stdexcept>
#include <utility>

namespace Tools::Lab {
namespace {

[[noreturn]] void Play(const std::function<Processes::Answer()>& game, int pipe) {
  bool isWritten = false;
  try {
    const Processes::Answer answer = game();
    const std::size_t size = answer.size() * sizeof(double);
    isWritten = write(pipe, answer.data(), size) == static_cast<ssize_t>(size);
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
  }
  // Skips the exit handlers and buffered output that the child has inherited, which belong to the
  // parent.
  _exit(isWritten ? 0 : 1);
}

}  // namespace

void Processes::Start(const std::string& name, const std::function<Answer()>& game) {
  if (std::ssize(_running) >= _most) FinishOne();
  int ends[2];
  if (pipe(ends) != 0) throw std::runtime_error("there is no pipe");
  const pid_t process = fork();
  if (process < 0) throw std::runtime_error("no process could be started");
  if (process == 0) Play(game, ends[1]);
  // With the parent's copy closed, the child's exit ends the input, and the reading loop in
  // FinishOne stops.
  close(ends[1]);
  _running[process] = {name, ends[0]};
}

std::map<std::string, std::vector<Processes::Answer>> Processes::Finish() {
  while (!_running.empty()) FinishOne();
  return std::exchange(_answers, {});
}

double Processes::MeanOf(const std::vector<Answer>& answers, std::size_t number) {
  double sum = 0;
  for (const Answer& answer : answers) sum += answer.at(number);
  return sum / static_cast<double>(answers.size());
}

void Processes::FinishOne() {
  int status = 0;
  const auto game = _running.extract(wait(&status));
  if (!game) return;
  Answer& answer = _answers[game.mapped().Name].emplace_back();
  for (double number = 0; read(game.mapped().Pipe, &number, sizeof number) == sizeof number;)
    answer.push_back(number);
  close(game.mapped().Pipe);
  if (status != 0) throw std::runtime_error("a game failed: " + game.mapped().Name);
}

}  // namespace Tools::Lab
