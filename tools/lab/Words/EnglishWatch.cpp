#include "tools/lab/Words/EnglishWatch.h"

#include <algorithm>
#include <cctype>
#include <cstdio>
#include <stdexcept>

#include "engine/Interface/Label.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventManagerVisualSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/EventBalanceStore.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Lookups/EventLookups.h"
#include "game/Setting/ManagerSetting.h"
#include "tools/lab/Words/MarkedLanguage.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Even a toast stands for longer than so many frames.
constexpr int FramesBetweenLooks = 6;

std::vector<std::string> NamesOfTownsAndPeople() {
  std::vector<std::string> names;
  const GameSettings& settings = GameConfigData::CurrentData()->Settings;
  for (const auto& location : settings.LocationSettings) names.push_back(location->Name);
  for (const auto& manager : settings.Managers) names.push_back(manager->Name);
  for (const auto& manager : settings.EventManagerVisuals) names.push_back(manager->Name);
  for (const auto& event : EventLookups::Events()) {
    const auto& balance = EventBalanceStore::Find(event->BalanceKey());
    if (!balance) continue;
    for (const auto& manager : balance->EventAssignedManagers) names.push_back(manager->Name);
  }
  std::ranges::sort(names, std::ranges::greater(), &std::string::size);
  return names;
}

std::string PlaceOf(const Engine::Label& label) {
  std::string path = label.Object().Path();
  std::erase_if(path, [](unsigned char sign) { return std::isdigit(sign); });
  return path;
}

}  // namespace

EnglishWatch::EnglishWatch() {
  Engine::HeadlessPlatform::OnPresented.Subscribe(_lifetime, [this] { Look(); });
}

void EnglishWatch::ExpectNothing() const {
  if (!_places.empty())
    throw std::runtime_error(std::to_string(_places.size()) + " places are not translated");
}

void EnglishWatch::Look() {
  MarkedLanguage::Speak();
  if (++_frame % FramesBetweenLooks != 0) return;
  if (const int document = GameConfigData::CurrentData()->Number(); document != _namesAreOf) {
    _namesAreOf = document;
    _names = NamesOfTownsAndPeople();
  }
  for (const auto& label : Engine::FindAllBelow<Engine::Label>(Engine::World::Current().Root()))
    LookAt(*label);
}

void EnglishWatch::LookAt(const Engine::Label& label) {
  const std::string& text = label.Text();
  if (text.empty() || label.Alpha() == 0 || _fineTexts.contains(text)) return;
  const bool isEnglish = !MarkedLanguage::PlainWordsIn(text, _names).empty();
  if (!isEnglish && MarkedLanguage::TextsSideBySide(text) < 2) {
    _fineTexts.insert(text);
    return;
  }
  const std::string place = PlaceOf(label);
  if (!_places.insert(place).second) return;
  std::string line = text;
  std::ranges::replace(line, '\n', ' ');
  std::printf("%s %s: \"%s\"\n", isEnglish ? "English" : "glued  ", place.c_str(), line.c_str());
  std::fflush(stdout);
}

}  // namespace Tools::Lab
