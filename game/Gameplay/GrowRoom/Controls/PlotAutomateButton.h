#pragma once

#include "game/Gameplay/GrowRoom/Controls/PlotButton.h"

namespace Tovra {

class ButtonColor;

// Sells the automation of the grow room.
class PlotAutomateButton final : public PlotButton {
 public:
  // Money::NotForSale once it is bought.
  double AutomateCost() const;

  void Refresh() override;

  void ButtonClicked();

  void Fields(Engine::FieldList& f);

 private:
  void ForgetTexts() override { _hasTexts = false; }
  void TryToBuy();

  Engine::Ref<ButtonColor> _buttonColor;
  Engine::Ref<Engine::Label> _titleLabel, _costLabel;
  bool _hasTexts = false;
};

}  // namespace Tovra
