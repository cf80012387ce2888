/*
 * A recording verb that prints the facts of the current location in one line and compares those
 * that the recording names. Facts and options share one table, so a new row is both printed and
 * checkable. Mismatches are gathered, and one exception at the end names them all.
 */
#include <cmath>

#include "game/Core/BaseComponent.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Prints the current location, and checks what the options name.
void Place(Session&, Engine::Arguments& arguments) {
  GameState& state = *BaseComponent::gameState();
  const GrowLocationState& location = *state.CurrentLocationState();
  const double cash = location.countryState()->Cash();
  // Everything is held as double so that counts and amounts go through the same comparison. Rooms
  // are the expansions plus the first one: with 0 added there is 1 room.
  const std::pair<const char*, double> facts[] = {{"--renovations", location.PrestigeCount},
                                                  {"--rooms", location.ExpansionsAdded + 1},
                                                  {"--most-rooms", location.GetMaxAvailableRooms()},
                                                  {"--tables", location.AssignedPlotCount()},
                                                  {"--profit", location.PrestigeProfitMultiplier()},
                                                  {"--tokins", state.Tokins()},
                                                  {"--cash", cash}};
  std::string wrong;
  if (const auto id = arguments.TakeText("--is"); id && *id != location.LocationId) wrong += " --is";
  for (const auto& [option, value] : facts) {
    const auto expected = arguments.TakeText(option);
    // Skipping two characters drops the dashes, so --rooms prints as rooms.
    std::printf("    %s %s", option + 2, Amount(value).c_str());
    // The fact is printed all the same; without an expected value there is nothing to compare.
    if (!expected) continue;
    // Cash goes on coming in.
    const double leeway = option == std::string_view("--cash") ? std::abs(value) / 100 : 0;
    // Cash may be off by a hundredth of its present value: at 5000 anything from 4950 to 5050
    // passes. The other facts must match exactly.
    if (std::abs(std::stod(*expected) - value) > leeway) wrong += std::string(" ") + option;
  }
  std::printf(" at %s\n", location.LocationId.c_str());
  if (!wrong.empty()) throw std::runtime_error("this is not so:" + wrong);
}

const Session::Registration RegisteredPlaceVerb{"place", Place};

}  // namespace
}  // namespace Tools::Lab
