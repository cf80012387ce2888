/*
 * Answers the questions that link actions share: a link selects an action by holding one of its
 * parameter names, whatever the value, and a screen may open once a game is loaded and neither
 * another screen nor the welcome stands before it.
 */
#include "game/Managers/Inbox/BaseLinkAction.h"

#include <algorithm>

#include "game/Core/Presentation.h"
#include "game/Managers/Places/IdleIncomeManager.h"

namespace Tovra {

bool BaseLinkAction::ShouldProcess(const LinkParams& linkParams) const {
  return std::ranges::any_of(ActionIds(), [&](std::string_view id) { return linkParams.contains(id); });
}

std::string BaseLinkAction::ValueOf(const LinkParams& linkParams, std::string_view name) {
  const auto parameter = linkParams.find(name);
  return parameter == linkParams.end() ? std::string() : parameter->second;
}

bool BaseLinkAction::MayShowScreen() {
  const auto welcome = IdleIncomeManager::Instance();
  return gameState() && !Presentation::Current().IsScreenInTheWay() && !(welcome && welcome->WaitingToShow());
}

}  // namespace Tovra
