#pragma once

namespace Tovra {

// What one reward of an event offer gives.
enum class EventOfferRewardTypes {
  Boost,
  AdBoost,
  Gems,
  Tokins,
  ProfitMult,
  SkillPoints,
  Chest,
  Strain,
  Gears,
  Manager
};
constexpr auto EnumNames(EventOfferRewardTypes) {
  return "Boost, AdBoost, Gems, Tokins, ProfitMult, SkillPoints, Chest, Strain, Gears, Manager";
}

}  // namespace Tovra
