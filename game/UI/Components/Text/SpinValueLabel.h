#pragma once

#include <optional>
#include <string>

#include "game/Core/BaseComponent.h"

namespace Tovra {

// Shows an amount on the label of its object. However often that is set, it is written once a frame at most,
// and only when it has changed.
class SpinValueLabel : public BaseComponent {
 public:
  // After the flying icons, so that a balance rises in the frame in which one lands.
  static constexpr int StepOrder = 10020;

  double TargetValue() const { return _targetValue.value_or(0); }
  void SetTargetValue(double value) { _targetValue = value; }
  void SetTargetValueNoAnimation(double value);

  void LateStep() override;
  void Fields(Engine::FieldList& f);

  int Precision = 1;
  // An amount below this is written in full.
  int BeginRoundingAtValue = 0;

 protected:
  virtual std::string DisplayValue(double value) const;

 private:
  // For a label that follows a value by itself. None keeps the text.
  virtual std::optional<double> Follow() const { return std::nullopt; }
  void Write();

  Engine::Ref<Engine::Label> _label;
  std::optional<double> _targetValue;
  std::optional<double> _displayValue;
};

}  // namespace Tovra
