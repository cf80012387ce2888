/*
 * Turns milestones, boosts and unlock types into texts for the player. LabelOf finds the wording
 * under a key made from the enum name, and ValueOf supplies what goes into its gap; Describe joins
 * the two, and DescribeWithPlace adds the location's name. A milestone has to carry either an
 * Unlock or a Boost, since each function tests one of them and then reads the other unchecked.
 */
#include "game/UI/Popup/PowerStation/PowerStationTexts.h"

#include <algorithm>
#include <cmath>

#include "engine/Records/EnumNames.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Util/Strings.h"

namespace Tovra::PowerStationTexts {
namespace {

template <class Type>
std::string LabelOf(std::string_view prefix, Type type, std::string_view placeholder = {}) {
  const std::string name(Engine::EnumName(type));
  // The key follows the enumerator's name, so renaming one changes the key. For ROOM with
  // "tooltip-" it is "tooltip-room", with "ROOM" as the text to fall back on.
  return Language::Lookup(std::string(prefix) + Strings::ToLower(name), name + std::string(placeholder));
}

std::string PlaceOf(const PowerStationMilestone& milestone) {
  const auto& location = GameSettingsManager::FindLocation(milestone.Setting().LocationId);
  return location ? std::string(location->Name) : std::string();
}

// Rooms count from 1; 0 is one of another place.
std::size_t NumberOfRoom(const PowerStationMilestoneSetting& milestone) {
  const auto& location = GameSettingsManager::FindLocation(milestone.LocationId);
  if (!location) return 0;
  const auto& rooms = location->PlotGroups();
  const auto room =
      std::ranges::find(rooms, milestone.EffectValue, [](const auto& row) { return row->PlotGroupId; });
  // The number is the place in PlotGroups, not the id: a match in the third row gives 2 + 1 = 3.
  // Reordering the rows renumbers the rooms.
  return room == rooms.end() ? 0 : room - rooms.begin() + 1;
}

std::string ValueOf(const PowerStationMilestone& milestone) {
  using enum EPowerStationUnlockType;
  const PowerStationMilestoneSetting& setting = milestone.Setting();
  // Boosts have to be dealt with first, because the lines below read Unlock without a test.
  if (milestone.Boost) return Percentage(milestone.Boost->booster.BoosterEffect);
  if (milestone.Unlock->UnlockType == LOCATION) return PlaceOf(milestone);
  if (milestone.Unlock->UnlockType == ROOM) return std::to_string(NumberOfRoom(setting));
  // A place has one star more than it was renovated.
  const auto number = Strings::ToNumber<int>(setting.EffectValue);
  // A renovation value of "2" is shown as "3"; a value that is no number is shown as it stands.
  return number ? std::to_string(*number + 1) : setting.EffectValue;
}

}  // namespace

std::string Describe(const PowerStationMilestone& milestone) {
  constexpr std::string_view Prefix = "powerstation-milestone-";
  const std::string text = milestone.Unlock ? LabelOf(Prefix, milestone.Unlock->UnlockType, " {0}")
                                            : LabelOf(Prefix, milestone.Boost->booster.BoosterType, " {0}");
  return Strings::Format(text, {ValueOf(milestone)});
}

std::string DescribeWithPlace(const PowerStationMilestone& milestone) {
  const bool namesPlace =
      milestone.Unlock && milestone.Unlock->UnlockType == EPowerStationUnlockType::LOCATION;
  return Describe(milestone) +
         (namesPlace ? std::string() : "\n<size=28><color=#6b5636>" + PlaceOf(milestone) + "</color></size>");
}

std::string NameOf(BoosterTypes type) { return LabelOf("tooltip-", type); }

std::string NameOf(EPowerStationUnlockType type) { return LabelOf("tooltip-", type); }

// Rounds halves away from zero, so 0.125 gives "13%". A negative share keeps its minus, while a
// positive one gets no plus.
std::string Percentage(float share) { return std::to_string(std::lround(share * 100)) + '%'; }

const Engine::Sprite* LandmarkOf(std::string_view locationId) {
  const auto& location = GameSettingsManager::FindLocation(locationId);
  return location ? location->LandmarkIcon() : nullptr;
}

}  // namespace Tovra::PowerStationTexts
