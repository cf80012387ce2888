#pragma once

#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Setting/Check/BalanceFiles.h"
#include "game/Setting/Forward.h"

// Logs an error for each thing that is wrong with the balance files of events. For developers' tools.
namespace Tovra::ConfigValidator {

// Of the last run.
inline int totalErrors = 0;
// Of the last full run.
inline std::vector<Engine::Ptr<EventSetting>> AllEvents;

void InitiateConfigTests(const GameSettings& settings,
                         std::vector<Engine::Ptr<EventSetting>> currentAndFutureEvents,
                         const Check::BalanceFiles& balanceFiles);
// Checks nothing where the event is missing.
void InitiateSingleConfigTest(const GameSettings& settings, const Engine::Ptr<EventSetting>& testEvent,
                              const Check::BalanceFiles& balanceFiles);
void ShowError(std::string_view message);

}  // namespace Tovra::ConfigValidator
