#pragma once

#include <string>

#include "game/Core/BaseComponent.h"

namespace Tovra {

// Leads to a page of the game elsewhere. The first visit of each pays some gems.
class SocialPageButton final : public BaseComponent {
 public:
  // Also hides it while the configuration has no such page.
  void Refresh();

  void OnClicked();

  void Fields(Engine::FieldList& f);

  // Discord, Facebook, Twitter, Instagram or Reddit.
  std::string Page;
  Engine::Ref<Engine::SceneObject> SocialGemRoot;
  Engine::Ref<Engine::Label> SocialReward;
};

}  // namespace Tovra
