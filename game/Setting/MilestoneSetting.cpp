/*
 * Ties a milestone's members to their record keys and answers which boosts it grants.
 */
#include "game/Setting/MilestoneSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void MilestoneSetting::Fields(Engine::FieldList& f) {
  f("lid", LocationId);
  f("l", Level);
  f("b", Boost);
  f("b2", Boost2);
}

const std::vector<Engine::Ptr<Booster>>& MilestoneSetting::AllBoosts() const {
  // The optional tells "not built yet" from "built and empty". Once built, the list no longer
  // follows changes to Boost or Boost2.
  if (_allBoosts) return *_allBoosts;
  _allBoosts.emplace();
  for (const Engine::Ptr<Booster>& boost : {Boost, Boost2}) {
    if (boost && boost->BoosterType != BoosterTypes::None && boost->BoosterEffect > 0)
      _allBoosts->push_back(boost);
  }
  return *_allBoosts;
}

// Unlike AllBoosts, this also counts a boost whose effect is 0.
bool MilestoneSetting::HasBoost(BoosterTypes boostType) const {
  return (Boost && Boost->BoosterType == boostType) || (Boost2 && Boost2->BoosterType == boostType);
}

}  // namespace Tovra
