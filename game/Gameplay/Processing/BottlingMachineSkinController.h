#pragma once

#include <string_view>
#include <vector>

#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"

namespace Tovra {

class LocationSkin;

// Dresses the machine below it, whose parts are named as a skin names them. What a skin leaves out looks as
// the scene has it.
class BottlingMachineSkinController final : public Engine::Component {
 public:
  void SetBottlerSkin(const LocationSkin& skin);

  void Fields(Engine::FieldList& f);

 private:
  struct Look {
    Engine::Ref<Engine::SpriteRenderer> Part;
    const Engine::Sprite* sprite = nullptr;
    Engine::Vector2 Position;

    void Apply() const;
  };

  void Dress(std::string_view partName, const Engine::Sprite* sprite, Engine::Vector2 position);

  Engine::Ref<Engine::SceneObject> _screens;
  // Of the parts that the current skin has changed.
  std::vector<Look> _plainLooks;
};

}  // namespace Tovra
