#pragma once

#include "game/UI/Components/Freshness.h"

namespace Tovra {

// Leads to the player's friends, once he has a name. It stands on the group of its button, which closes up
// until the lesson has come.
class SocialButtonController final : public FreshComponent {
 public:
  void OnClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::SceneObject> _socialButtonRoot, _alertIcon;
};

}  // namespace Tovra
