#pragma once

#include <set>
#include <string>

#include "engine/Core/RandomGenerator.h"

namespace Server::Names {

// As players call themselves.
std::string Draw(Engine::RandomGenerator& random);
// One that none of those has, and now belongs to them: or somebody would seem to stand in two places.
std::string DrawAnother(Engine::RandomGenerator& random, std::set<std::string>& taken);
std::string DrawAvatar(Engine::RandomGenerator& random);

}  // namespace Server::Names
