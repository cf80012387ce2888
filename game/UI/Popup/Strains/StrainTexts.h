#pragma once

#include <string>
#include <string_view>
#include <vector>

// What the strain screens say alike.
namespace Tovra::StrainTexts {

std::string Max();
// Small ones have decimals, or two early levels would look the same.
std::string Amount(double amount);
// "1.2 K /sec", with the unit in smaller letters.
std::string PerSecond(double amount);
// What the value of a strain that is harvested so often means.
std::string BudValueTooltip(float seconds);

}  // namespace Tovra::StrainTexts
