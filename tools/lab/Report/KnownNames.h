#pragma once

#include <set>
#include <string>
#include <vector>

#include "tools/lab/Report/ReportLine.h"

// All events and properties of a player that the game knows to report.
namespace Tools::Lab::KnownNames {

// Those among the reports: of events, and of what is known of the player himself.
void Collect(const std::vector<ReportLine>& reports, std::set<std::string>& names);
// Prints those that are not among the names, and why that is where they are not expected.
void PrintMissing(const std::set<std::string>& names);

}  // namespace Tools::Lab::KnownNames
