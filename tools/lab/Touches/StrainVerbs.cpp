/*
 * Gives a lab session verbs to grant tokins, inspect a strain, list what the tables grow and open
 * the replant popup. Each takes its words from the arguments and works on the loaded game state
 * directly. The two that print can also be given an expectation, and throw when it does not hold,
 * after they have printed what they found.
 */
#include "game/Core/BaseComponent.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using Engine::Arguments;

void GiveTokins(Session&, Arguments& arguments) {
  State().AddTokins(static_cast<int>(Session::TakeNumber(arguments, "tokins")), "lab");
}

void PrintStrain(Session&, Arguments& arguments) {
  const auto cards = arguments.TakeText("--give");
  const auto level = arguments.TakeText("--level");
  StrainState& strain = *State().FindOrCreateStrainState(arguments.TakeWord("strain"));
  // Awarded before the printing, so that the counts shown and the level checked below already
  // include these cards.
  if (cards) strain.AwardCards(std::stoi(*cards), "lab");
  std::printf("    %s: level %d, %d cards, %d of %d seeds planted; %d tokins\n", strain.Key.c_str(),
              strain.Level, strain.CardCount(), strain.CurrentPlacementCount(), strain.MaxSeedsAvailable(),
              State().Tokins());
  if (level && std::stoi(*level) != strain.Level) throw std::runtime_error("its level is not " + *level);
}

void PrintTables(Session&, Arguments& arguments) {
  const auto wanted = arguments.TakeText("--are");
  std::string strains;
  for (const auto& table : State().CurrentLocationState()->AssignedPlots()) {
    // The keys stand in the order of the plots, joined by commas without blanks, as in "a,b";
    // --are has to match that text exactly.
    strains += (strains.empty() ? "" : ",") + table->StrainKey;
  }
  std::printf("    %s\n", strains.c_str());
  if (wanted && *wanted != strains) throw std::runtime_error("the tables do not grow " + *wanted);
}

void Replant(Session& session, Arguments& arguments) {
  Screens::Show("PopupReplant", {.PlotIndex = static_cast<int>(Session::TakeNumber(arguments, "table"))});
  // Half a second of game time passes here, so that the next verb does not run in the very frame
  // of the request.
  session.played.game.RunFor(0.5);
}

const Session::Registration RegisteredStrainVerbs[] = {
    {"tokins", GiveTokins}, {"strain", PrintStrain}, {"tables", PrintTables}, {"replant", Replant}};

}  // namespace
}  // namespace Tools::Lab
