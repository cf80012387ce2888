/*
 * Registers the store popup as a scene component and does nothing else.
 */
#include "game/UI/Popup/Store/PopupStore.h"

#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupStore> RegisteredPopupStore;

}  // namespace
}  // namespace Tovra
