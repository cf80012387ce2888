#pragma once

#include <sys/types.h>

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Tools::Lab {

// Plays several games at once, each in a process of its own, since a process has but one.
class Processes {
 public:
  using Answer = std::vector<double>;

  explicit Processes(int most) : _most(most) {}

  // Waits while as many as may run at once do so.
  void Start(const std::string& name, const std::function<Answer()>& game);
  // The answers of the games with that name. Throws where one of them failed.
  std::map<std::string, std::vector<Answer>> Finish();

  static double MeanOf(const std::vector<Answer>& answers, std::size_t number);

 private:
  struct Game {
    std::string Name;
    int Pipe = -1;
  };

  void FinishOne();

  int _most;
  std::map<pid_t, Game> _running;
  std::map<std::string, std::vector<Answer>> _answers;
};

}  // namespace Tools::Lab
