#pragma once

#include <string>
#include <string_view>

#include "engine/Core/Arguments.h"
#include "server/Data/DataFolder.h"

// The record of what operators did, and what each deed needs for it.
namespace Server::Operator {

double Now();

// Takes it from the command line. Throws without one.
std::string TakeReason(Engine::Arguments& arguments);
// The id of the one who has that id or that friend code. Throws when there is none.
std::string FindPlayer(DataFolder& data, const std::string& word);

// To be called first: a deed may be done twice, but none without a record.
void Note(DataFolder& data, std::string_view deed, std::string_view whom, std::string_view reason);
// A line each. All of them, or those that were done to somebody.
std::string DeedsDone(DataFolder& data, std::string_view whom = {});
std::string TimeText(double time);

}  // namespace Server::Operator
