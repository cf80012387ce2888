#pragma once

#include "engine/Scene/Component.h"
#include "game/Core/DooberKind.h"

namespace Tovra {

// Marks its object, while that shows, as the place to which icons of one kind fly. So no flight has to know
// the screen or the button that it ends on.
class DooberTarget : public Engine::Component {
 public:
  // The one that came into view last; a standing one only while no other shows.
  static Engine::Ref<Engine::SceneObject> Find(DooberKind kind);
  // Never a standing one.
  static Engine::Ref<Engine::SceneObject> FindOnScreen(DooberKind kind);

  void Enabled() override;
  void Disabled() override;
  void Fields(Engine::FieldList& f);

  DooberKind Kind = DooberKind::Cash;
  // For those of the HUD and the floor, which yield to a screen's.
  bool IsStanding = false;
};

// The kinds that screens mark, under names of their own.
template <DooberKind Marked>
struct DooberMarker : DooberTarget {
  DooberMarker() { Kind = Marked; }
};
struct CashDooberTarget final : DooberMarker<DooberKind::Cash> {};
struct TokinDooberTarget final : DooberMarker<DooberKind::Tokins> {};
struct GemsDooberTarget final : DooberMarker<DooberKind::Gems> {};
struct GearsDooberTarget final : DooberMarker<DooberKind::Gears> {};
struct GoalPointDooberTarget final : DooberMarker<DooberKind::GoalPoints> {};
struct SkillPointDooberTarget final : DooberMarker<DooberKind::SkillPoints> {};
struct TournamentPointDooberTarget final : DooberMarker<DooberKind::TournamentPoints> {};
struct BoostDooberTarget final : DooberMarker<DooberKind::Boosts> {};

}  // namespace Tovra
