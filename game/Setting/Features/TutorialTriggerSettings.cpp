/*
 * Reads tutorial triggers and finds one by its id in the current document.
 */
#include "game/Setting/Features/TutorialTriggerSettings.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"

namespace Tovra {

void TutorialTriggerSettings::Fields(Engine::FieldList& f) {
  f("id", TutorialId);
  f("l", LocationId);
  f("t", TableNumber);
  f("m", MilestoneNumber);
}

// A linear search: of two rows with the same id the first wins, and an unknown id gives null.
Engine::Ptr<TutorialTriggerSettings> TutorialTriggerSettings::ById(std::string_view id) {
  // Keeps a row without an id from being found.
  if (id.empty()) return nullptr;
  const auto& triggers = GameSettingsManager::Settings().TutorialTriggers;
  const auto found = std::ranges::find_if(triggers, [&](const auto& row) { return row->TutorialId == id; });
  return found == triggers.end() ? nullptr : *found;
}

}  // namespace Tovra
