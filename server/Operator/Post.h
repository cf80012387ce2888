#pragma once

#include <string>

#include "engine/Core/Arguments.h"
#include "server/Data/DataFolder.h"

// What operators send to players, and ask about them.
namespace Server::Operator {

// What their screens have room for.
constexpr std::size_t MostLettersWithGift = 300;
constexpr std::size_t MostLettersOfMessage = 400;
constexpr std::size_t MostLettersOfTitle = 40;

std::string SendGift(DataFolder& data, Engine::Arguments& arguments);
std::string SendMessage(DataFolder& data, Engine::Arguments& arguments);
std::string AddCoupon(DataFolder& data, Engine::Arguments& arguments);
std::string TellWhoItIs(DataFolder& data, Engine::Arguments& arguments);

}  // namespace Server::Operator
