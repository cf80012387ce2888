/*
 * Recording verbs for what comes from outside the player's own game: partners, the consent
 * question and the shared pinata. They act on the session's played game and let it run or restart
 * where the change needs frames to show. The answer about consent is kept in the session, so it
 * outlasts the line that set it.
 */
#include <cstdio>
#include <stdexcept>

#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Bash.h"
#include "tools/lab/Touches/Session.h"
#include "tools/lab/Videos/Outsiders.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

void NamePartners(Session& session, Engine::Arguments&) {
  MeetOutsiders(session.played, [](std::size_t) {});
  session.played.Restart(60);
}

// What he answers whenever he is asked.
void Answer(Session& session, Engine::Arguments& arguments) {
  // Made once, at the first use. Later lines change only the answer of the same object, so a
  // recording can go from yes to no.
  if (!session.consent) session.consent.emplace(ConsentService::Status::Required);
  const std::string answer = arguments.TakeWord("yes or no");
  if (answer != "yes" && answer != "no") throw std::invalid_argument("consent is yes or no");
  session.consent->PlayerAgrees = answer == "yes";
}

void GoToBash(Session& session, Engine::Arguments&) {
  // The bash is joined first, since the popup is opened with the key that joining returns.
  Screens::Show("PopupPinataSideGig", {.Key = JoinBash(session.played)});
  session.played.game.RunFor(1);
}

void CountBats(Session&, Engine::Arguments& arguments) {
  const auto expected = arguments.TakeText("--golden");
  const auto bash = PinataSideGigTypeHandler::Instance()->FindFirstLivePinataSideGig();
  // Bats are counted on a live pinata only, so a recording has to have one before this verb.
  if (!bash) throw std::runtime_error("no pinata hangs");
  const int golden = bash->GetCurrentGoldenBat();
  std::printf("    %d bats, %d of them golden\n", bash->GetCurrentBatCount(), golden);
  if (expected && std::stoi(*expected) != golden)
    throw std::runtime_error("the player does not have " + *expected + " golden bats");
}

const Session::Registration PartnerVerbs[] = {
    {"partners", NamePartners}, {"consent", Answer}, {"bash", GoToBash}, {"bats", CountBats}};

}  // namespace
}  // namespace Tools::Lab
