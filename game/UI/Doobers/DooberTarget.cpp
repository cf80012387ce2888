#include "game/UI/Doobers/DooberTarget.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/SceneObject.h"

using namespace Engine;

namespace Tovra {
namespace {

template <class... Markers>
struct Registrations : ComponentRegistration<Markers>... {};

const Registrations<DooberTarget, CashDooberTarget, TokinDooberTarget, GemsDooberTarget, GearsDooberTarget,
                    GoalPointDooberTarget, SkillPointDooberTarget, TournamentPointDooberTarget,
                    BoostDooberTarget>
    Registered;

// In the order in which they came into view.
std::vector<Ref<DooberTarget>> showing;

}  // namespace

Ref<SceneObject> DooberTarget::Find(DooberKind kind) {
  const DooberTarget* best = nullptr;
  for (const Ref<DooberTarget>& target : showing) {
    if (!target || target->Kind != kind) continue;
    if (!best || best->IsStanding || !target->IsStanding) best = target.Get();
  }
  return best ? &best->Object() : nullptr;
}

void DooberTarget::Enabled() { showing.emplace_back(*this); }

void DooberTarget::Disabled() {
  std::erase_if(showing, [this](const Ref<DooberTarget>& target) { return !target || target.Get() == this; });
}

void DooberTarget::Fields(FieldList& f) {
  f("kind", Kind);
  f("isStanding", IsStanding);
}

}  // namespace Tovra
