#include "game/UI/Popup/Prompts/PopupQuitGame.h"

#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupQuitGame> RegisteredPopupQuitGame;

}  // namespace

void PopupQuitGame::ConfirmQuit() { Engine::Platform::Current().RequestQuit(); }

void PopupQuitGame::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("ConfirmQuit", &PopupQuitGame::ConfirmQuit);
}

}  // namespace Tovra
