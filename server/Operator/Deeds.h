#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/Arguments.h"
#include "server/Data/DataFolder.h"

// The record of what operators did, and what each deed needs for it.
namespace Server::Operator {

double Now();

// Takes it from the command line. Throws without one.
std::string TakeReason(Engine::Arguments& arguments);
// The ids of those who have that friend code or that id.
std::vector<std::string> FindPlayers(DataFolder& data, const std::string& word);
// The first of them. Throws when there is none.
std::string FindPlayer(DataFolder& data, const std::string& word);

// To be called first: a deed may be done twice, but none without a record.
void Note(DataFolder& data, std::string_view deed, std::string_view whom, std::string_view reason);
// A line each. All of them, or those that were done to somebody.
std::string DeedsDone(DataFolder& data, std::string_view whom = {});
// One from before ids were plain text must neither give the operator's terminal commands nor be taken for
// another's.
std::string ShownId(std::string_view player);
std::string TimeText(double time);

}  // namespace Server::Operator
