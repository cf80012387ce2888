#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Util/NumberFormat.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

std::string StateOf(const IGoldenChickenController& chicken) {
  return !chicken.IsUnlocked() ? "locked" : chicken.HasEgg() ? "laid" : "brooding";
}

void Chicken(Session&, Engine::Arguments& arguments) {
  const bool isGiven = arguments.TakeFlag("--give");
  const auto expected = arguments.TakeText("--is");
  const std::string country = arguments.TakeWord("country");
  if (isGiven) GoldenChickenManager::UnlockGoldenChicken(country);
  const auto chicken = GoldenChickenManager::GetGoldenChickenController(country);
  if (!chicken) throw std::invalid_argument("that country has no golden chicken");
  std::printf("    she is %s: an egg of %s, %.0f seconds to the next, %s so far\n", StateOf(*chicken).c_str(),
              NumberFormat::LetterSuffix(chicken->EggReward()).c_str(), chicken->SecondsToEgg(),
              NumberFormat::LetterSuffix(chicken->CashGenerated()).c_str());
  if (expected && *expected != StateOf(*chicken)) throw std::runtime_error("she is not " + *expected);
}

const Session::Registration RegisteredChickenVerb{"chicken", Chicken};

}  // namespace
}  // namespace Tools::Lab
