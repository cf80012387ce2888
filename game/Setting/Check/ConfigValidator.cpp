/*
 * Runs the reference checks on the balance files of a list of events and logs what they find as
 * errors. Both entry points lead to Run, which resets the count, gathers the findings of the whole
 * list and logs them at the end through ShowError, where the count goes up.
 */
#include "game/Setting/Check/ConfigValidator.h"

#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Check/Balance.h"

namespace Tovra::ConfigValidator {
namespace {

void Run(const GameSettings& settings, const std::vector<Engine::Ptr<EventSetting>>& events,
         const Check::BalanceFiles& balanceFiles) {
  totalErrors = 0;
  std::vector<Check::Finding> findings;
  // Its places write to findings, which therefore has to be declared first and outlive it.
  const Check::Document document(Check::Place(findings), settings);
  for (const auto& event : Check::Rows(document["events"], events)) {
    for (const Check::Balance& balance : Check::Balance::OfEvent(document, event, balanceFiles))
      Check::CheckReferences(document, balance);
  }
  for (const Check::Finding& finding : findings) ShowError(finding.Reason);
}

}  // namespace

void InitiateConfigTests(const GameSettings& settings,
                         std::vector<Engine::Ptr<EventSetting>> currentAndFutureEvents,
                         const Check::BalanceFiles& balanceFiles) {
  AllEvents = std::move(currentAndFutureEvents);
  Run(settings, AllEvents, balanceFiles);
}

void InitiateSingleConfigTest(const GameSettings& settings, const Engine::Ptr<EventSetting>& testEvent,
                              const Check::BalanceFiles& balanceFiles) {
  // A missing event gives an empty list, so the count still goes back to 0. AllEvents keeps the
  // events of the last full run.
  Run(settings, testEvent ? std::vector{testEvent} : std::vector<Engine::Ptr<EventSetting>>(), balanceFiles);
}

void ShowError(std::string_view message) {
  totalErrors++;
  Quelmar::Dev::LogError("ConfigImportTester:: <color=red>" + std::string(message) + "</color>");
}

}  // namespace Tovra::ConfigValidator
