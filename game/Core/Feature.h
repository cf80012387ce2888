#pragma once

namespace Tovra {

// What newcomers get one after another, in this order. The saved game holds their numbers, so a new one comes
// last.
enum class Feature { LevelsAtATime, Managers, Map, Goals, Items, Events, Boosts, Tables, Tournaments };
constexpr auto EnumNames(Feature) {
  return "LevelsAtATime, Managers, Map, Goals, Items, Events, Boosts, Tables, Tournaments";
}
constexpr int FeatureCount = static_cast<int>(Feature::Tournaments) + 1;

}  // namespace Tovra
