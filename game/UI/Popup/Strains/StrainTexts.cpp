/*
 * Words the amounts and rates of the strain screens in the player's language, with PerSecond
 * building on Amount so that a rate and a bare amount are formatted alike.
 */
#include "game/UI/Popup/Strains/StrainTexts.h"

#include "engine/Core/NumberText.h"
#include "game/Setting/Language.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra::StrainTexts {

std::string Max() { return Language::Lookup("max", "Max"); }

std::string Amount(double amount) {
  return std::string(Strings::Trim(EngineExtensions::ReadableWithDecimals(amount)));
}

std::string PerSecond(double amount) {
  // The space stands inside the size tag and so shrinks along with the unit.
  return Amount(amount) + "<size=75%> " + Language::Lookup("per-sec", "/sec") + "</size>";
}

std::string BudValueTooltip(float seconds) {
  return Strings::Format(Language::Lookup("tooltip-bud-value", "Base production rate, harvested every {0}s"),
                         {Engine::FloatText(seconds)});
}

}  // namespace Tovra::StrainTexts
