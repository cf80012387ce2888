/*
 * Registers the manager and binds the input module to which its calls are handed on.
 */
#include "game/Input/InputManager.h"

#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<InputManager> RegisteredInputManager;

}  // namespace

void InputManager::Fields(Engine::FieldList& f) { f("InputModule", _inputModule); }

}  // namespace Tovra
