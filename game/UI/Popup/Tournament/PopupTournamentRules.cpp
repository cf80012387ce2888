/*
 * Shows how a tournament works and counts on its record how often the player has looked. Only the
 * first step varies, between earning cash and reaching goals.
 */
#include "game/UI/Popup/Tournament/PopupTournamentRules.h"

#include "engine/Scene/Registration.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Popup/Tournament/TournamentScreen.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupTournamentRules> RegisteredPopupTournamentRules;

}  // namespace

void PopupTournamentRules::Open(const ScreenRequest& request) {
  const auto tournament = FindShownTournament(request.Key);
  if (tournament) tournament->HowToEarnCount++;
  // Without a tournament the step about goals is shown, and the screen opens all the same.
  _firstStep->Show(tournament && tournament->IsLeaderboardEvent() ? "Cash" : "Goals");
  Show();
}

void PopupTournamentRules::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("firstStep", _firstStep);
}

}  // namespace Tovra
