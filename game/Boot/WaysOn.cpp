/*
 * Runs the extra buttons of the boot's error panel. OfferAnotherGame shows the way home or the new
 * game, then asks the server for a save; TakeAnswer keeps a readable one in _found and swaps the
 * retry button for the load button. OnLoadClicked relies on that order, since it uses _found
 * unchecked. OnNewClicked asks on the first click and acts on a later one.
 */
#include "game/Boot/WaysOn.h"

#include "engine/Core/Clock.h"
#include "engine/Interface/Label.h"
#include "engine/Platform/Platform.h"
#include "engine/Records/Json.h"
#include "engine/Scene/Registration.h"
#include "game/Core/TrustedClock.h"
#include "game/Managers/Friends/ServerMove.h"
#include "game/Online/ApiRequest.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/SavedGame.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<WaysOn> RegisteredWaysOn;

std::string AgeOf(const GameState& game) {
  const double now = TrustedClock::DateTimeToEpoch(Engine::Platform::Current().UtcNow());
  // A save under a minute old, or one dated ahead of this clock, counts as 60 seconds: a
  // difference of -300 also gives 60.
  const double seconds = std::max(60.0, now - static_cast<double>(game.Account->SavedTimestamp));
  return Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(seconds), 2);
}

}  // namespace

void WaysOn::OfferHome() { _alone->SetActive(ServerMove::CanGoHome()); }

void WaysOn::OfferAnotherGame() {
  OfferHome();
  // At home is a whole one.
  _new->SetActive(!ServerMove::CanGoHome());
  ApiRequest request("players/data/findSave");
  request.SetCallback([this](const ApiResponse& reply) { TakeAnswer(reply); });
  request.Send(*this);
}

void WaysOn::OnAloneClicked() { ServerMove::GoHome(); }

void WaysOn::OnLoadClicked() {
  if (!GameStateSaveManager::Instance()->LoadGameState(_found, std::string(_found->Account->mStoredPlayerId)))
    _text->SetText(Lookup("cloud-save-load-failed", "The game could not be written to this device."));
}

void WaysOn::OnNewClicked() {
  constexpr double SecondsToRead = 1;
  const double now = Engine::Clock::Current().RealTime();
  if (!_askedAt) {
    _askedAt = now;
    _text->SetText(
        Lookup("preloader-new-game",
               "Begin again with an empty shed?\nThe damaged game stays on this device as a file."));
  } else if (now - *_askedAt > SecondsToRead && !GameStateSaveManager::Instance()->BeginAnew()) {
    _text->SetText(Lookup("cloud-save-load-failed", "The game could not be written to this device."));
  }
}

void WaysOn::Fields(Engine::FieldList& f) {
  f("text", _text);
  f("retry", _retry);
  f("alone", _alone);
  f("load", _load);
  f("new", _new);
  f("OnAloneClicked", &WaysOn::OnAloneClicked);
  f("OnLoadClicked", &WaysOn::OnLoadClicked);
  f("OnNewClicked", &WaysOn::OnNewClicked);
}

void WaysOn::TakeAnswer(const ApiResponse& reply) {
  // Without a usable answer the panel stays as it was, retry button included.
  if (!reply.Success() || !reply.ContainsKey("saveData")) return;
  try {
    _found = SavedGame::Parse(reply.Get("saveData").Text);
  } catch (const Engine::Json::Error&) {
    return;
  }
  _retry->SetActive(false);
  _load->SetActive(true);
  // The text below replaces the question, so a new game has to be asked for afresh.
  _askedAt.reset();
  _text->SetText(Strings::Format(
      Lookup("preloader-found-game",
             "Your saved game could not be read, but the server has kept one.\nIt is from {0} ago."),
      {AgeOf(*_found)}));
}

}  // namespace Tovra
