/*
 * Gathers the checks that constants of the type register while the program starts, and on the verb
 * "promises" runs them one by one against one shared ledger, which is closed after the last.
 */
#include "tools/lab/Promises/Promise.h"

#include <vector>

#include "game/UI/Popup/Screens.h"

namespace Tools::Lab {
namespace {

std::vector<Promise::Check>& Checks() {
  // Being local, the list is built on first use, so a constant may register before this file's own
  // globals are initialised.
  static std::vector<Promise::Check> checks;
  return checks;
}

const Session::Registration RegisteredVerb{
    "promises", [](Session& session, Engine::Arguments&) { Promise::CheckAll(session); }};

}  // namespace

Promise::Promise(Check check) { Checks().push_back(check); }

void Promise::CheckAll(Session& session) {
  Ledger ledger;
  for (const Check check : Checks()) check(session, ledger);
  ledger.Close();
}

void Promise::CloseScreens(Session& session) {
  // One that closes may open the next.
  for (int round = 0; round < 3 || Tovra::Screens::IsAnyVisible(); round++) {
    Tovra::Screens::HideAll();
    session.played.game.RunFor(0.4);
  }
}

}  // namespace Tools::Lab
