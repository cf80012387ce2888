#pragma once

#include "engine/Scene/Component.h"

namespace Tovra {

// Writes an amount of goods to the label on its object, and only when it has changed.
class AmountLabel final : public Engine::Component {
 public:
  // Nothing shows below 1.
  void Show(double amount) {
    if (amount != _shown) Write(amount);
  }

  void Created() override;
  void Fields(Engine::FieldList& f);

 private:
  void Write(double amount);

  int _precision = 1;

  Engine::Ref<Engine::Label> _label;
  double _shown = 0;
};

}  // namespace Tovra
