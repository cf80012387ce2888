/*
 * A recording verb for one manager at the player's current location. It can set the level of his
 * card, award cards and add tokins, and then prints his state and checks it against the expected
 * word. The changes come before the printout, which therefore shows their outcome.
 */
#include "game/Core/RateMarks.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

std::string StateOf(const ManagerLocationState& manager) {
  // The order decides: a locked manager is never asked about boost or cooldown, and a running
  // boost hides a cooldown.
  if (!manager.IsUnlocked()) return "locked";
  return manager.IsBoostActive() ? "working" : manager.IsCooldownActive() ? "resting" : "ready";
}

void Manager(Session&, Engine::Arguments& arguments) {
  const auto count = [&](std::string_view option) {
    return std::stoi(arguments.TakeText(option).value_or("0"));
  };
  const int level = count("--level"), cards = count("--cards"), tokins = count("--tokins");
  const auto expected = arguments.TakeText("--is");
  const auto& setting = GameSettingsManager::FindManager(arguments.TakeWord("manager"));
  if (!setting) throw std::invalid_argument("there is no such manager");

  GameState& state = *BaseComponent::gameState();
  // Looking is enough to create the manager's state here if there was none. The current location
  // must have a state, as the result is used unchecked.
  const auto manager = state.FindLocationState(state.CurrentLocationId)->FindOrCreateManager(*setting);
  ManagerState& card = *manager->managerState();
  if (level > 0) {
    card.Level = level;
    // The level is written straight into the field, so the change of rates is announced by hand.
    RateMarks::EverythingChanged();
  }
  if (cards > 0) card.AwardCards(cards, "lab");
  if (tokins > 0) state.AddTokins(tokins, "lab");
  std::printf("    %s is %s: level %d, %d cards, %d tokins\n", setting->Name.c_str(),
              StateOf(*manager).c_str(), card.Level, card.CardCount(), state.Tokins());
  if (expected && *expected != StateOf(*manager)) throw std::runtime_error("the manager is not " + *expected);
}

const Session::Registration RegisteredManagerVerbs{"manager", Manager};

}  // namespace
}  // namespace Tools::Lab
