#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

// Turns the cash register on its object to gold for a player who has bought more profit for good.
class DispensaryRegisterController final : public BaseComponent {
 public:
  void Refresh();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  const Engine::Sprite* _normalRegisterSprite = nullptr;
  const Engine::Sprite* _goldRegisterSprite = nullptr;
};

}  // namespace Tovra
