#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseComponent.h"

namespace Tovra {

// One bottle on its way through the machine, which stocks the dispensary when its clip ends. It stands
// directly below its pool.
class BottledBud final : public BaseComponent {
 public:
  // 0 once it has arrived.
  double BudValue() const { return _budValue; }
  float WorldX() const;

  // For the current location. The concentrate is empty outside their events.
  void Play(double value, const Engine::Sprite* bud, std::string_view concentrate);
  // Does nothing the second time.
  void Finished();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::ClipPlayer> _animation;
  Engine::Ref<Engine::SceneObject> _jar;
  Engine::Ref<Engine::SpriteRenderer> _budSprite;
  Engine::Ref<Engine::SpriteRenderer> _productSprite;
  Engine::Ref<UILabel> _budValueLabel;
  const Engine::Sprite* _greenJar = nullptr;

  std::string _locationId;
  std::string _concentrate;
  double _budValue = 0;
};

}  // namespace Tovra
