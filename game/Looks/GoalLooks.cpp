/*
 * Writes the description and progress of a goal and picks its icon and color. GoalKind supplies
 * what differs between kinds, such as title, number format and icon, and GoalSetting steps in
 * where the kind gives no title or icon. Description takes one title and then replaces the
 * placeholders in it, with words found through the goal's target, its data or the live event.
 */
#include "engine/Records/EnumNames.h"
#include "game/Managers/Goals/GoalKind.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CurrencySkin.h"
#include "game/Skins/RarityColors.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Goals/GoalState.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Text;

// Takes whatever can be tested and dereferenced; a record that is not there gives an empty name,
// so its placeholder vanishes from the text.
std::string NameOf(const auto& record) { return record ? record->Name : std::string(); }

std::string NameOfRoom(ManagerRoles room) {
  if (room == ManagerRoles::StockRoom) return Language::Lookup("goal-room-bottling", "Bottling Room");
  if (room == ManagerRoles::GrowRoom) return Language::Lookup("room-name-grow");
  // Any role other than the two above gets the name of the dispensary.
  return Language::Lookup("room-name-dispensary");
}

std::string NameOfTokins(bool isPlural) {
  const auto& event = EventQueries::LiveOrActiveEventSetting();
  return event ? CurrencySkin::TokinNameForLocation(event->Key, isPlural) : std::string();
}

// The title of a goal that is about the live event. Empty while there is none.
std::string TitleAtEvent(const GoalState& goal, const GoalKind& kind) {
  const auto& event = EventQueries::LiveOrActiveEventSetting();
  // An empty result makes Description fall back to the title of the goal's setting.
  if (!kind.IsOfEvent() || !event) return {};
  const std::string title = Language::Lookup(kind.Title);
  // The presence of "{1}" decides what "{0}" means. In "Win {0}" it is the event; in "Find {0}
  // cards in {1}" it is the target, and the event comes second. When the target is no rarity, "{0}
  // " is removed with its space, leaving "Find cards in {1}", and the empty first argument keeps
  // the event at index 1.
  if (title.find("{1}") == std::string::npos) return Strings::Format(title, {event->Name});
  if (kind.NameOfTarget) return Strings::Format(title, {kind.NameOfTarget(goal), event->Name});
  // Without a rarity, what it says of the rest holds for all.
  if (!Engine::ParseEnum<RarityLevels>(goal.Target()))
    return Strings::Format(Strings::ReplaceAll(title, "{0} ", ""), {"", event->Name});
  return Strings::Format(title, {Language::Lookup(goal.Target(), goal.Target()), event->Name});
}

}  // namespace

const Engine::Sprite* GoalSetting::IconSprite() const { return AssetManager::FindSprite(IconName); }

std::string GoalState::Description() const {
  const auto setting = goalSetting();
  const GoalKind* kind = Kind();
  // A goal of unknown kind gets no text, and its setting is not touched.
  if (!kind) return {};
  std::string text = TitleAtEvent(*this, *kind);
  if (text.empty()) text = setting->Title();
  // Words are passed as functions, so a lookup runs only if its placeholder is in the text. Each
  // call works on the result of those before it.
  const auto put = [&text](std::string_view place, const auto& word) {
    if (text.find(place) != std::string::npos) text = Strings::ReplaceAll(text, place, word());
  };
  const auto& location = GameSettingsManager::FindLocation(TargetLocationId());
  const auto nameOfLocation = [&] { return NameOf(location); };
  const auto nameOfCountry = [&] {
    // Either step can fail, and then the country's name is empty.
    const auto country = location ? location->countrySetting() : nullptr;
    return country ? country->NameWithArticle() : std::string();
  };
  put("{count}", [this] { return FormatTargetValue(TargetValueDeltaFromStart()); });
  for (const char* place : {"{Location}", "{location}", "{City-Name}"}) put(place, nameOfLocation);
  for (const char* place : {"{Country}", "{country}"}) put(place, nameOfCountry);
  put("{Bottleneck-Room}", [this] { return NameOfRoom(TargetRoom()); });
  put("{currency icon}", [] { return Language::Lookup("goal-cash", "Cash"); });
  put("{plant}", [this] { return NameOf(GameSettingsManager::FindStrain(Data)); });
  // The closing brace is part of the match, so this leaves "{Event-Tokin}" and
  // "{Event-Tokin-Plural}" whole for the calls below.
  put("{Event}", [] { return NameOf(EventQueries::LiveOrActiveEventSetting()); });
  put("{Event-Tokin-Plural}", [] { return NameOfTokins(true); });
  put("{Event-Tokin}", [] { return NameOfTokins(false); });
  return text;
}

std::string GoalState::ProgressText() const {
  std::string text;
  WriteProgress(text);
  return text;
}

void GoalState::WriteProgress(std::string& text) const {
  // The assignment discards what the caller's string held. Progress counts from the goal's start,
  // and a value that has fallen 3 below it is shown as 0, not as -3.
  text = FormatTargetValue(std::max(ProgressDeltaFromStart(), 0.0));
  text += " / ";
  text += FormatTargetValue(TargetValueDeltaFromStart());
}

std::string GoalState::FormatTargetValue(double value) const {
  const GoalKind* kind = Kind();
  // A kind may have no format of its own; the general one is then trimmed of spaces around the
  // number.
  if (kind && kind->Format) return kind->Format(value);
  return std::string(Strings::Trim(EngineExtensions::Readable(value, 1, false)));
}

const Engine::Sprite* GoalState::IconSprite() const {
  const GoalKind* kind = Kind();
  const Engine::Sprite* own = kind && kind->Icon ? kind->Icon(*this) : nullptr;
  // The setting's icon is used only when the kind is known but offers none; an unknown kind
  // returns null here.
  if (own || !kind) return own;
  return goalSetting()->IconSprite();
}

Engine::Color GoalState::CustomIconColor() const {
  const GoalKind* kind = Kind();
  const auto rarity = Engine::ParseEnum<RarityLevels>(Target());
  // White unless the kind asks for a rarity color and the target really names a rarity.
  return kind && kind->HasRarityColor && rarity ? RarityColors::Lookup(*rarity) : Engine::Color{1, 1, 1, 1};
}

}  // namespace Tovra
