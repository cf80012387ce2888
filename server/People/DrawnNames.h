#pragma once

#include <string>

#include "engine/Core/RandomGenerator.h"

namespace Server::Names {

// As players call themselves.
std::string Draw(Engine::RandomGenerator& random);
std::string DrawAvatar(Engine::RandomGenerator& random);

}  // namespace Server::Names
