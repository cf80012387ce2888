/*
 * Keeps the checkers found below its object under their tag names and asks them afresh on each
 * question. Only the list is cached: a checker added later is unknown until RefreshCheckers runs
 * again.
 */
#include "game/Managers/LiveOps/PlayerTagManager.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "game/Quelmar/Util/DevLog.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PlayerTagManager> RegisteredPlayerTagManager;

}  // namespace

bool PlayerTagManager::HasTag(std::string_view tag) const {
  const auto checker = _checkers.find(tag);
  return checker != _checkers.end() && checker->second->HasTag();
}

bool PlayerTagManager::HasAllTags(const std::vector<std::string>& tags) const {
  // An empty list of tags is met by everybody here, but by nobody in HasAnyTag.
  return std::ranges::all_of(tags, [this](const std::string& tag) { return HasTag(tag); });
}

bool PlayerTagManager::HasAnyTag(const std::vector<std::string>& tags) const {
  return std::ranges::any_of(tags, [this](const std::string& tag) { return HasTag(tag); });
}

void PlayerTagManager::RefreshCheckers() {
  _checkers.clear();
  for (const auto& checker : Engine::FindAllBelow<IPlayerTagChecker>(Object(), Engine::Among::All)) {
    // The first checker with a name stays; a later one with the same name is logged and left out.
    if (!_checkers.emplace(checker->PlayerTag(), checker).second)
      Quelmar::Dev::LogError("Tried to include repeated player tag " + checker->PlayerTag());
  }
}

}  // namespace Tovra
