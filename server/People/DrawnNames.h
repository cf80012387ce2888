#pragma once

#include <string>

#include "engine/Core/RandomGenerator.h"

namespace Server::Names {

enum class Looks { Woman, Man, Anybody };

struct DrawnName {
  std::string Text;
  // Whom others expect to see beside it.
  Looks looks = Looks::Anybody;
  // Empty where there is none.
  std::string FirstName;
};

// As players call themselves.
DrawnName Draw(Engine::RandomGenerator& random);
// For somebody whose face is not known.
std::string DrawForAnybody(Engine::RandomGenerator& random);

}  // namespace Server::Names
