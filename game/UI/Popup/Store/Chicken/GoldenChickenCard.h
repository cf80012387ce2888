#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

// The portrait of a country's golden chicken, and how much more that country earns with her.
class GoldenChickenCard final : public BaseComponent {
 public:
  void Show(const IGoldenChickenController& chicken);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Image> _portrait;
  Engine::Ref<Engine::Label> _boost;
};

}  // namespace Tovra
