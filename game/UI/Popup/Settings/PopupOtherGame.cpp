/*
 * Lets the player compare the present game with his others and go on with either. The front of the
 * list of paths is the game on show, and taking a game means taking that front. Opening the popup
 * reads the list anew, and ShowFirst drops unreadable games from the front until one can be shown.
 */
#include "game/UI/Popup/Settings/PopupOtherGame.h"

#include <algorithm>

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Friends/OtherGame.h"
#include "game/Setting/Language.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Prompts/GameSaveInfoUI.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupOtherGame> RegisteredPopupOtherGame;

}  // namespace

void PopupOtherGame::OnKeepClicked() {
  OtherGame::GoOnAsBefore();
  Hide();
}

void PopupOtherGame::OnTakeClicked() {
  // With no game left nothing is tried, and the player gets the same message as when writing
  // fails.
  if (_others.empty() || !OtherGame::GoOnWith(_others.front()))
    Say("cloud-save-load-failed", "The game could not be written to this device.");
}

void PopupOtherGame::OnNextClicked() {
  // Needs at least one game, and the button is active only from two on. A, B, C becomes B, C, A,
  // so that the front stays the one shown and paging never ends.
  std::ranges::rotate(_others, _others.begin() + 1);
  ShowFirst();
}

void PopupOtherGame::OnBeforeShow() {
  _presentInfo->Save = gameState();
  _presentInfo->Refresh();
  _others = OtherGame::All();
  ShowFirst();
}

void PopupOtherGame::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("PresentInfo", _presentInfo);
  f("OtherInfo", _otherInfo);
  f("WhereLabel", _whereLabel);
  f("NextButton", _nextButton);
  f("OnKeepClicked", &PopupOtherGame::OnKeepClicked);
  f("OnTakeClicked", &PopupOtherGame::OnTakeClicked);
  f("OnNextClicked", &PopupOtherGame::OnNextClicked);
}

void PopupOtherGame::ShowFirst() {
  OtherGame::Found other;
  // One that cannot be read cannot go on.
  while (!_others.empty() && !(other = OtherGame::Read(_others.front())).Game) _others.erase(_others.begin());
  _otherInfo->Object().SetActive(!_others.empty());
  // Counts games that have not been read yet. If the second proves unreadable, the next click
  // drops it, shows the first again and hides the button.
  _nextButton->SetActive(_others.size() > 1);
  // Without a game the info panel is hidden and there is nothing to fill it with.
  if (_others.empty()) return;
  _otherInfo->Save = other.Game;
  _otherInfo->Refresh();
  _whereLabel->SetText(other.Server.empty() ? Language::Lookup("other-game-home", "From home")
                                            : other.Server);
}

}  // namespace Tovra
