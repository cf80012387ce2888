/*
 * Makes the component known to the engine and offers its two handlers by name: one begins the boot
 * anew, the other leaves through ServerMove.
 */
#include "game/Boot/Doorstep.h"

#include "engine/Scene/Registration.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Managers/Friends/ServerMove.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<Doorstep> RegisteredDoorstep;

}  // namespace

void Doorstep::OnRetryClicked() { PreloaderScene::Restart(); }

void Doorstep::OnAloneClicked() { ServerMove::GoHome(); }

void Doorstep::Fields(Engine::FieldList& f) {
  f("OnRetryClicked", &Doorstep::OnRetryClicked);
  f("OnAloneClicked", &Doorstep::OnAloneClicked);
}

}  // namespace Tovra
