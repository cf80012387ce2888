/*
 * Turns configuration text into a numbered, indexed document and holds the current one. Parse
 * leaves the current document alone; Replace swaps a parsed one in and then announces it.
 */
#include "game/Setting/GameConfigData.h"

#include <atomic>

#include "engine/Records/Json.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/RateMarks.h"
#include "game/Setting/Index/GameSettingsIndex.h"
#include "game/Setting/Index/RememberedRecord.h"
#include "game/Setting/ResourceDataManager.h"

namespace Tovra {
namespace {

// Atomic because Parse may run on several threads; counted up before use, so the first number is
// 1.
std::atomic<int> LastNumber = 0;
Engine::Ptr<GameConfigData> Current;
std::vector<Engine::Ptr<GameConfigData>> Replaced;

}  // namespace

Engine::Ptr<GameConfigData> GameConfigData::Parse(std::string_view json,
                                                  const Engine::Json::UnknownKeyListener& onUnknownKey) {
  auto document = Engine::MakePtr<GameConfigData>();
  Engine::Json::Read(json, *document, onUnknownKey, Engine::Json::NullRecords::Dropped);
  // An empty list passes as present, so Required alone would not catch it.
  if (document->Settings.TimeSkipCosts.empty()) {
    throw Engine::Json::Error("Settings.timeSkipCosts", 0, "the list is empty");
  }
  // After Read, since the index refers to the finished lists.
  document->_index = Engine::MakePtr<GameSettingsIndex>(document->Settings);
  document->_number = ++LastNumber;
  return document;
}

Engine::Ptr<GameConfigData> GameConfigData::ConfigDataFromBuild() {
  return Parse(ResourceDataManager::LoadText("Config/LocalGameConfig"));
}

const Engine::Ptr<GameConfigData>& GameConfigData::CurrentData() {
  if (!Current) [[unlikely]]
    Current = ConfigDataFromBuild();
  return Current;
}

int CurrentDocumentNumber() { return GameConfigData::CurrentData()->Number(); }

void GameConfigData::Replace(Engine::Ptr<GameConfigData> document) {
  if (!document->_index) throw std::invalid_argument("only a parsed document can become the current one");
  // Null when the replacement comes before anyone asked for the built-in document.
  if (Current) Replaced.push_back(Current);
  Current = std::move(document);
  // After the swap, so that listeners asking for CurrentData get the new document.
  RateMarks::SettingsChanged();
  GameEvents::Trigger_GameConfigReloaded();
}

void GameConfigData::Fields(Engine::FieldList& f) { f("Settings", Settings, Engine::FieldOption::Required); }

}  // namespace Tovra
