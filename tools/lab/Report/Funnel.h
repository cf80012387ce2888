#pragma once

#include <string>
#include <vector>

#include "tools/lab/Report/ReportLine.h"

// What a studio reads from the reports of one player.
namespace Tools::Lab::Funnel {

void PrintLessons(const std::vector<ReportLine>& reports);
void PrintFirstPurchases(const std::vector<ReportLine>& reports);
void PrintSessions(const std::vector<ReportLine>& reports);
void PrintCurrencies(const std::vector<ReportLine>& reports);
void PrintUnopened(const std::vector<ReportLine>& reports, const std::vector<std::string>& screens);

}  // namespace Tools::Lab::Funnel
