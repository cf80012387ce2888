#pragma once

#include <vector>

#include "engine/Core/Event.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

// The looks of the bar, from the weakest town of a country to its strongest.
enum class EMapLocationWidgetBarProfit { LOW, MEDIUM, HIGH, BOOSTED };

// Fills again and again, the faster the more a town earns among those of its country.
class MapProfitBar final : public BaseComponent {
 public:
  struct Profits {
    double Own = 0;
    double Least = 0;
    double Most = 0;
    bool IsBoosted = false;
  };

  static EMapLocationWidgetBarProfit StyleFor(const Profits& profits);
  // 0 for a town that earns nothing.
  static float FillSeconds(const Profits& profits);

  // Goes on where it is, however often it is told the same.
  void Show(const Profits& profits);

  void Step() override;
  void Fields(Engine::FieldList& f);

  // Each time that it begins anew.
  Engine::Event<> OnFull;

 private:
  // One for each look.
  std::vector<Engine::Ref<Engine::Image>> _fills;
  Engine::Ref<Engine::Image> _fill;
  float _fillSeconds = 0;
  float _share = 0;
};

}  // namespace Tovra
