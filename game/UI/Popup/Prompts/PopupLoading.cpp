#include "game/UI/Popup/Prompts/PopupLoading.h"

#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupLoading> RegisteredPopupLoading;

}  // namespace

}  // namespace Tovra
