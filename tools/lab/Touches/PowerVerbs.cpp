/*
 * Recording verbs for the power station and for unlocking locations. One prints and checks the
 * batteries and cubes of a station; the other tries to unlock a location and compares the game's
 * answer with the one the recording expects.
 */
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using Engine::Arguments;

void ExpectNumber(Arguments& arguments, std::string_view option, int number) {
  // The texts are compared, so 3 matches but 03 does not. Without the option nothing is checked.
  if (const auto expected = arguments.TakeText(option); expected && *expected != std::to_string(number))
    throw std::runtime_error("there are " + std::to_string(number));
}

void PrintPower(Session&, Arguments& arguments) {
  const std::string id = arguments.TakeWord("station");
  const int batteries = PowerStationManager::GetLevel(id);
  const int cubes = PowerStationManager::GetGeneratorCubes(id);
  std::printf("    %d batteries, %d cubes\n", batteries, cubes);
  ExpectNumber(arguments, "--is", batteries);
  ExpectNumber(arguments, "--cubes", cubes);
}

void Unlock(Session&, Arguments& arguments) {
  // The flag changes only which answer is right, not what is tried: with it, a successful
  // unlocking fails the line.
  const bool isDark = arguments.TakeFlag("--dark");
  const auto answer = GrowLocationManager::Instance()->UnlockGrowLocation(arguments.TakeWord("location"));
  const auto expected =
      isDark ? EUnlockGrowLocationResult::BLOCKED_BY_POWER_STATION : EUnlockGrowLocationResult::SUCCESS;
  if (answer != expected)
    throw std::runtime_error("the answer was " + std::to_string(static_cast<int>(answer)));
}

const Session::Registration PowerRegistrations[] = {{"power", PrintPower}, {"unlock", Unlock}};

}  // namespace
}  // namespace Tools::Lab
