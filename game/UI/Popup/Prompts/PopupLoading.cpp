/*
 * Covers the game during a wait; the cancel button appears after two seconds, and only if the
 * request brought a callback.
 */
#include "game/UI/Popup/Prompts/PopupLoading.h"

#include <utility>

#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupLoading> RegisteredPopupLoading;

constexpr double SecondsOfPatience = 2;

}  // namespace

void PopupLoading::Open(const ScreenRequest& request) {
  _onGivenUp = request.OnChosen;
  // The last showing may have left it active.
  _cancelButton->SetActive(false);
  Show();
  if (_onGivenUp)
    Engine::Routines::After(Showing(), SecondsOfPatience, [this] { _cancelButton->SetActive(true); });
}

void PopupLoading::GiveUp() {
  Hide();
  // Emptied before the call, so giving up is told just once.
  if (const auto tell = std::exchange(_onGivenUp, nullptr)) tell({});
}

void PopupLoading::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("CancelButton", _cancelButton);
  f("GiveUp", &PopupLoading::GiveUp);
}

}  // namespace Tovra
