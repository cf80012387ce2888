#include "game/UI/Popup/Friends/PopupSocial.h"

#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupSocial> RegisteredPopupSocial;

}  // namespace

void PopupSocial::ShowSocialPopup() { Screens::Show("PopupSocial"); }

void PopupSocial::RefreshAvatarImage() {}

}  // namespace Tovra
