/*
 * Asks before the game quits, with a text that depends on whether the business earns without the
 * player. The text is chosen each time the popup is about to show, so it follows the current
 * income.
 */
#include "game/UI/Popup/Prompts/PopupQuitGame.h"

#include <algorithm>

#include "engine/Interface/Label.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupQuitGame> RegisteredPopupQuitGame;

using Language::Lookup;

// The overall rate is tried first, then each unlocked location that is no event. With an overall
// rate of 0 and one such location at 2 per second, the answer is still true.
bool EarnsWithoutPlayer() {
  GameStateQuery& rates = *GameStateQuery::Instance();
  return rates.ProfitPerSecond() > 0 ||
         std::ranges::any_of(GameStateQuery::AllUnlockedNonEventLocations(), [&](const auto& location) {
           return rates.LocationProfitPerSecond(*location) > 0;
         });
}

}  // namespace

void PopupQuitGame::ConfirmQuit() { Engine::Platform::Current().RequestQuit(); }

void PopupQuitGame::OnBeforeShow() {
  // The limit on idle income is named in the text, so the player is not promised earnings without
  // end.
  const Quelmar::Duration longest(defaultSettings().MaxSecondsIdleIncome);
  _text->SetText(
      EarnsWithoutPlayer()
          ? Strings::Format(
                Lookup("quit-earning", "Your business keeps earning while you are away, for up to {0}."),
                {Quelmar::QuelmarTimespanExtensions::ToReadableString(longest)})
          : Lookup("quit-waiting", "Nothing runs by itself yet. Your business will wait for you."));
}

void PopupQuitGame::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Text", _text);
  f("ConfirmQuit", &PopupQuitGame::ConfirmQuit);
}

}  // namespace Tovra
