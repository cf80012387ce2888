/*
 * Finds texts on the screen that cannot be translated. While a watch lives, the marked language is
 * spoken, and words that appear without its marks must have been written into the code or glued
 * together from parts. Each presented frame calls Look, which passes the labels of every sixth one
 * to LookAt; names that are the same in all languages are excepted. Findings are printed at once
 * and remembered by place, and ExpectNothing turns them into a failure at the end.
 */
#include "tools/lab/Words/EnglishWatch.h"

#include <algorithm>
#include <cctype>
#include <cstdio>
#include <stdexcept>

#include "engine/Interface/Label.h"
#include "engine/Interface/TextField.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Managers/Friends/InviteManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventManagerVisualSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/EventBalanceStore.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/LabelStore.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Lookups/EventLookups.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/GameState.h"
#include "game/State/Player/FriendState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/Settings/SocialPageButton.h"
#include "server/People/DrawnNames.h"
#include "tools/lab/Words/MarkedLanguage.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Even a toast stands for longer than so many frames.
constexpr int FramesBetweenLooks = 6;

std::unordered_set<std::string> KnownNames() {
  const GameSettings& settings = GameConfigData::CurrentData()->Settings;
  std::unordered_set<std::string> names;
  const auto add = [&names](std::string_view name) { names.emplace(MarkedLanguage::CoreOf(name)); };
  add("TOVRA");
  add(settings.SettingID);
  for (const auto& location : settings.LocationSettings) {
    // A location whose name has a label can be translated, so it must not be excused as a name.
    if (LabelStore::FindLabels(location->Name.English).empty()) add(location->Name.English);
  }
  for (const auto& manager : settings.Managers) add(manager->Name);
  for (const auto& manager : settings.EventManagerVisuals) add(manager->Name);
  for (const auto& event : EventLookups::Events()) {
    const auto& balance = EventBalanceStore::Find(event->BalanceKey());
    if (!balance) continue;
    for (const auto& manager : balance->EventAssignedManagers) add(manager->Name);
  }
  // Whatever the server may call somebody.
  Engine::RandomGenerator random(1);
  // The generator starts from a fixed seed, so each run excuses the same drawn names.
  for (int draw = 0; draw < 100'000; draw++) add(Server::Names::Draw(random).Text);
  return names;
}

// The player, his friends, and the code by which they find him.
void AddAcquaintances(std::unordered_set<std::string>& names) {
  const auto& game = BaseComponent::gameState();
  if (!game) return;
  names.emplace(MarkedLanguage::CoreOf(game->Account->PlayerName));
  names.emplace(MarkedLanguage::CoreOf(InviteManager::CachedInviteCode()));
  for (const auto& known : game->Account->Friends) names.emplace(MarkedLanguage::CoreOf(known->Name));
}

// What the player has typed, and the name of another company.
bool IsForeign(const Engine::Label& label) {
  // An empty field must be ruled out, since any text starts with an empty one.
  if (const auto field = Engine::FindAbove<Engine::TextField>(label.Object());
      field && !field->Text().empty() && label.Text().starts_with(field->Text()))
    return true;
  const auto page = Engine::FindAbove<SocialPageButton>(label.Object());
  return page && page->Page == label.Text();
}

std::string PlaceOf(const Engine::Label& label) {
  std::string path = label.Object().Path();
  // Without digits, numbered copies share one place: "Row 1/Name" and "Row 12/Name" both become
  // "Row /Name" and are reported once.
  std::erase_if(path, [](unsigned char sign) { return std::isdigit(sign); });
  return path;
}

}  // namespace

EnglishWatch::EnglishWatch() {
  // The switch is shared by the whole program, so only one watch may live at a time: the end of
  // one would silence the language for another.
  MarkedLanguage::IsSpoken = true;
  Engine::HeadlessPlatform::OnPresented.Subscribe(_lifetime, [this] { Look(); });
}

EnglishWatch::~EnglishWatch() { MarkedLanguage::IsSpoken = false; }

void EnglishWatch::ExpectNothing() const {
  // A run in which no text was judged proves nothing, so it fails as well.
  if (_places.empty() && _fineTexts.empty()) throw std::runtime_error("nothing was shown");
  if (!_places.empty())
    throw std::runtime_error(std::to_string(_places.size()) + " places can't be translated");
}

void EnglishWatch::Look() {
  MarkedLanguage::Teach();
  if (++_frame % FramesBetweenLooks != 0) return;
  // Drawing the names is slow, so they are gathered again only when the configuration has changed.
  if (const int document = GameConfigData::CurrentData()->Number(); document != _configuration) {
    _configuration = document;
    _names = KnownNames();
  }
  // Repeated at each look, because friends may come and names may change, and because a new
  // configuration has just emptied the set.
  AddAcquaintances(_names);
  for (const auto& label : Engine::FindAllBelow<Engine::Label>(Engine::World::Current().Root()))
    LookAt(*label);
}

void EnglishWatch::LookAt(const Engine::Label& label) {
  const std::string& text = label.Text();
  // A text once found fine is not examined again, which keeps the repeated looks cheap.
  if (text.empty() || label.Alpha() == 0 || _fineTexts.contains(text) || IsForeign(label)) return;
  const bool isEnglish = MarkedLanguage::HasPlainWords(text, _names);
  // Even fully marked words are at fault if two or more texts stand side by side in one label, as
  // their order can't be translated.
  if (!isEnglish && MarkedLanguage::TextsSideBySide(text) < 2) {
    _fineTexts.insert(text);
    return;
  }
  const std::string place = PlaceOf(label);
  // Only the first text at a place is printed; others there add nothing to the count.
  if (!_places.insert(place).second) return;
  std::string line = text;
  std::ranges::replace(line, '\n', ' ');
  std::printf("%s %s: \"%s\"\n", isEnglish ? "English" : "glued  ", place.c_str(), line.c_str());
  // Keeps the finding visible even if the run breaks off right after it.
  std::fflush(stdout);
}

}  // namespace Tools::Lab
