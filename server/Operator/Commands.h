#pragma once

#include <span>

#include "engine/Core/Arguments.h"
#include "server/Data/DataFolder.h"

// What the operator of a server does to a player. Each deed leaves a record of who it was done to, when and
// why.
namespace Server::Operator {

struct Command {
  std::string_view Name;
  std::string_view Usage;
  // Gives what the operator is to read.
  std::string (*Run)(DataFolder&, Engine::Arguments&);
};

std::span<const Command> Commands();

// The command's name comes first. Throws with a message for the operator.
std::string CarryOut(DataFolder& data, Engine::Arguments arguments);

}  // namespace Server::Operator
