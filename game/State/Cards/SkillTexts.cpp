/*
 * Turns a skill level's boost into the text that the player reads. ValueText picks the number
 * format by the skill's type, BoostValueFormatted adds a colour on request, and the two
 * description methods put the result into a sentence looked up under the skill's key.
 */
#include <algorithm>
#include <cmath>

#include "engine/Core/NumberText.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// With a stronger one that the player has bought there.
float AdMultiplier() {
  const auto& event = EventQueries::CurrentLocationEventState();
  return event ? event->AdBoostMultiplier() : GameSettingsManager::Defaults().AdViewMultiplierBoost();
}

// The type decides how the raw value reads: 1.5 becomes 1.5x for a factor and 150% for profit,
// while 0.1234 becomes 12.3% for a type that no case names.
std::string ValueText(std::string_view type, float value) {
  using namespace SkillTreeSkills;
  constexpr std::string_view Factors[] = {TapPower,       TrimmerSpeed,     BottlerSpeed,   BeltSpeed,
                                          CollectorSpeed, AdViewDuration2x, RoomUnlockPower};
  if (std::ranges::count(Factors, type) > 0) return Engine::FixedText(value, 1) + "x";
  // Only whole ones count, so 1.9 is cut to 1 before formatting could round it up.
  if (type == ExtraTrimmer) return Engine::FixedText(std::trunc(value), 0);
  if (type == Profit || type == ProfitEvent) return Engine::FixedText(value * 100, 0) + "%";
  // The value adds to the multiplier in force now, so 2 with 0.5 reads 2.5x, and the text can
  // change with the place.
  if (type == AdViewProfit) return Engine::FloatText(AdMultiplier() + value) + "x";
  return Engine::FloatText(std::rint(value * 1000) / 10) + "%";
}

}  // namespace

std::string SkillUpgradeLevelSetting::BoostValueFormatted(std::string_view colorHex) const {
  const auto& skill = GameSettingsManager::FindEventOrMainSkill(Key);
  const std::string text = ValueText(skill ? std::string_view(skill->SkillType) : "", BoostValue);
  return colorHex.empty() ? text : "<color=#" + std::string(colorHex) + ">" + text + "</color>";
}

std::string SkillUpgradeLevelSetting::GetDescription() const {
  const auto& skill = GameSettingsManager::FindEventOrMainSkill(Key);
  return Strings::Format(Language::Lookup(Key + "-desc", skill ? skill->Description : ""),
                         {BoostValueFormatted()});
}

std::string SkillUpgradeLevelSetting::GetEffectDescription(std::string_view colorHex) const {
  const auto& skill = GameSettingsManager::FindEventOrMainSkill(Key);
  const std::string text = Language::Lookup(Key + "-effect", skill ? skill->EffectDescription : "");
  // Without an effect text the bare value is shown with a plus sign, such as +12.5%.
  return Strings::Format(text.empty() ? "+{0}" : text, {BoostValueFormatted(colorHex)});
}

}  // namespace Tovra
