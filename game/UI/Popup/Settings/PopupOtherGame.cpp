#include "game/UI/Popup/Settings/PopupOtherGame.h"

#include "engine/Scene/Registration.h"
#include "game/Managers/Friends/OtherGame.h"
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
  if (!OtherGame::GoOnWith(_otherInfo->Save))
    Say("cloud-save-load-failed", "The game could not be written to this device.");
}

void PopupOtherGame::OnBeforeShow() {
  _presentInfo->Save = gameState();
  _otherInfo->Save = OtherGame::Find();
  _presentInfo->Refresh();
  _otherInfo->Refresh();
}

void PopupOtherGame::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("PresentInfo", _presentInfo);
  f("OtherInfo", _otherInfo);
  f("OnKeepClicked", &PopupOtherGame::OnKeepClicked);
  f("OnTakeClicked", &PopupOtherGame::OnTakeClicked);
}

}  // namespace Tovra
