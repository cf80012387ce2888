#pragma once

#include "game/UI/Components/Freshness.h"

// Show or hide an object by the kind of live event in which the player stands.
namespace Tovra {

// With one flag set, it shows at that kind of event alone, and else only away from all events.
class ConcentrateEventVisibility final : public FreshComponent {
 public:
  void Started() override;
  void Fields(Engine::FieldList& f);

  bool VisibleIfConcentrateEvent = false;
  // At any but a concentrate event.
  bool VisibleIfEvent = false;
  Engine::Ref<Engine::SceneObject> Root;
};

class SkillEventVisibility final : public FreshComponent {
 public:
  void Started() override;
  void Fields(Engine::FieldList& f);

  bool VisibleIfSkillEvent = false;
  Engine::Ref<Engine::SceneObject> Root;
};

}  // namespace Tovra
