/*
 * Tells the player why the server holds no copy of the game and offers a way on that fits the
 * reason. The key of the request picks the text and the buttons, and all of them are set before
 * the popup shows. A conflict leads to the comparison of the two games; otherwise the player can
 * go home, if ServerMove allows it.
 */
#include "game/UI/Popup/Prompts/PopupSaveRefused.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Friends/ServerMove.h"
#include "game/Setting/Language.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<PopupSaveRefused> RegisteredPopupSaveRefused;

std::string ReasonFor(std::string_view key) {
  if (key == "conflict")
    return Lookup(
        "save-refused-conflict",
        "The server has a different game of yours, perhaps from another device, so it keeps no copy of this "
        "one. Compare them, and play the one you like.");
  if (key == "shut-out")
    return Lookup("save-refused-shut-out",
                  "This server doesn't let you in: it keeps no copy of your game, and you meet nobody there. "
                  "Your business is safe on this device.");
  // Any other key, also an unknown one, gets this general text, so a new reason still shows
  // something true.
  return Lookup("save-refused",
                "The server doesn't take your game, so there is no copy of it. It is safe on this device.");
}

}  // namespace

void PopupSaveRefused::Open(const ScreenRequest& request) {
  _text->SetText(ReasonFor(request.Key));
  _compare->SetActive(request.Key == "conflict");
  // Never shown together with the compare button, and with neither of them where going home is not
  // possible.
  _alone->SetActive(request.Key != "conflict" && ServerMove::CanGoHome());
  Show();
}

void PopupSaveRefused::OnCompareClicked() {
  Hide();
  Screens::Show("PopupCloudSave");
}

void PopupSaveRefused::OnAloneClicked() { ServerMove::GoHome(); }

void PopupSaveRefused::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("text", _text);
  f("compare", _compare);
  f("alone", _alone);
  f("OnCompareClicked", &PopupSaveRefused::OnCompareClicked);
  f("OnAloneClicked", &PopupSaveRefused::OnAloneClicked);
}

}  // namespace Tovra
