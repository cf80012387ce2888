/*
 * Keeps the enabled markers in one shared list and answers where icons of a kind should fly.
 * Enabled appends and Disabled removes, so a search from the back meets the latest marker first. A
 * standing marker is asked for only when the search for the others finds none.
 */
#include "game/UI/Doobers/DooberTarget.h"

#include "engine/Scene/Registrations.h"
#include "engine/Scene/SceneObject.h"

using namespace Engine;

namespace Tovra {
namespace {

const ComponentRegistrations<DooberTarget, CashDooberTarget, TokinDooberTarget, GemsDooberTarget,
                             GearsDooberTarget, GoalPointDooberTarget, SkillPointDooberTarget,
                             TournamentPointDooberTarget, BoostDooberTarget>
    RegisteredDooberTarget;

// In the order in which they came into view.
std::vector<Ref<DooberTarget>> showing;

Ref<SceneObject> FindLatest(DooberKind kind, bool isStanding) {
  for (auto target = showing.rbegin(); target != showing.rend(); ++target) {
    // An entry whose marker is gone is passed over; the next Disabled of any marker sweeps it out.
    if (*target && (*target)->Kind == kind && (*target)->IsStanding == isStanding) return (*target)->Object();
  }
  return nullptr;
}

}  // namespace

Ref<SceneObject> DooberTarget::Find(DooberKind kind) {
  const Ref<SceneObject> onScreen = FindOnScreen(kind);
  return onScreen ? onScreen : FindLatest(kind, true);
}

Ref<SceneObject> DooberTarget::FindOnScreen(DooberKind kind) { return FindLatest(kind, false); }

void DooberTarget::Enabled() { showing.emplace_back(*this); }

void DooberTarget::Disabled() {
  std::erase_if(showing, [this](const Ref<DooberTarget>& target) { return !target || target.Get() == this; });
}

void DooberTarget::Fields(FieldList& f) {
  f("kind", Kind);
  f("isStanding", IsStanding);
}

}  // namespace Tovra
