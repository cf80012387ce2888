#pragma once

#include "game/UI/Components/Text/SpinValueLabel.h"

// The player's balances, less what is still on its way to them. Never ask one what the player can afford.
namespace Tovra {

// Of the current country.
class CashBalanceLabel final : public SpinValueLabel {
  std::optional<double> Follow() const override;
};

class GemBalanceLabel final : public SpinValueLabel {
  std::optional<double> Follow() const override;
};

// Of the current location.
class TokinBalanceLabel final : public SpinValueLabel {
  std::optional<double> Follow() const override;
};

// Of the event that is live or being played.
class GearBalanceLabel final : public SpinValueLabel {
  std::optional<double> Follow() const override;
};

// Of the event in which the player stands.
class EventSkillBalanceLabel final : public SpinValueLabel {
  std::optional<double> Follow() const override;
};

// Of the tree that the player researches where he stands.
class SkillPointBalanceLabel final : public SpinValueLabel {
  std::optional<double> Follow() const override;
};

// What the current location earns in a second.
class IdleIncomeHUD final : public SpinValueLabel {
 public:
  void ShowIdleIncome();

  void Fields(Engine::FieldList& f);

 private:
  std::optional<double> Follow() const override;
  std::string DisplayValue(double value) const override {
    return SpinValueLabel::DisplayValue(value) + " /s";
  }
};

}  // namespace Tovra
