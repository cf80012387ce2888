#include "game/Managers/GameStateManager.h"

#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GameStateManager> Registered;

}  // namespace
}  // namespace Tovra
