#pragma once

#include <set>
#include <string>
#include <vector>

#include "server/People/DrawnNames.h"

namespace Server {

// Those whom the server makes up for one place. Each has a face that goes with his name; no two have the same
// name, or somebody would seem to be there twice; and a face comes again as late as there are others, and a
// first name only among many.
class Strangers {
 public:
  struct Stranger {
    std::string Name;
    // As the game knows it.
    std::string Avatar;
  };

  explicit Strangers(Engine::RandomGenerator random = Engine::RandomGenerator::Unpredictable());

  Stranger Draw();
  // Somebody else has that name. False if it was taken.
  bool Reserve(const std::string& name) { return _names.insert(name).second; }

 private:
  struct Face {
    std::string Avatar;
    Names::Looks looks;
  };

  Engine::RandomGenerator _random;
  std::set<std::string> _names;
  std::vector<std::string> _lastFirstNames;
  // Whichever was seen last stands at the end.
  std::vector<Face> _faces;
};

}  // namespace Server
