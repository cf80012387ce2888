#pragma once

#include "game/Setting/Check/BalanceFiles.h"
#include "game/Setting/Check/Document.h"

// The rules of a configuration by topic, each in a file of its own.
namespace Tovra::Check {

inline constexpr std::string_view UnknownKeyReason = "the game does not know this key";

void CheckTunables(const Document& document);
void CheckCountries(const Document& document);
void CheckLocations(const Document& document);
void CheckCurves(const Document& document);
void CheckCards(const Document& document);
void CheckSkills(const Document& document);
void CheckLoot(const Document& document);
void CheckFeatures(const Document& document);
void CheckEvents(const Document& document, const BalanceFiles& balanceFiles);

// What a balance file has in common with the document.
void CheckTables(const Rows<PlotGroupSetting>& groups, const Rows<PlotSetting>& plots);
void CheckAmountTables(const Rows<LootTableEntrySetting>& entries);

}  // namespace Tovra::Check
