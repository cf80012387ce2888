#pragma once

#include "game/UI/Components/Freshness.h"

// Show or hide an object by what the player is about, or by the live event in which he stands.
// Most are of the kit for layouts: docs/layouts.md
namespace Tovra {

// All below it, by whether the tables offer replanting.
class GamemodeVisibility final : public FreshComponent {
 public:
  void Started() override;
  void Fields(Engine::FieldList& f);

  bool Gameplay = false;
  bool Replanting = false;
  bool HideWhenPopupShowing = false;
};

class EventVisibility final : public FreshComponent {
 public:
  void Started() override;
  void Fields(Engine::FieldList& f);

  // Or else away from all events.
  bool VisibleIfEvent = false;
  // Without one, all below it.
  Engine::Ref<Engine::SceneObject> Target;
};

// All below it. A concentrate event counts as one with cards.
class CardEventVisibility final : public FreshComponent {
 public:
  void Started() override;
  void Fields(Engine::FieldList& f);

  // Or else everywhere but there.
  bool ShowIfCardEvent = true;
};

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
