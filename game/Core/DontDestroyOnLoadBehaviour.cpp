/*
 * Marks its object to survive scene changes as soon as it is created; the static registration
 * makes the type known to the engine.
 */
#include "game/Core/DontDestroyOnLoadBehaviour.h"

#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<DontDestroyOnLoadBehaviour> RegisteredDontDestroyOnLoadBehaviour;

}  // namespace

void DontDestroyOnLoadBehaviour::Created() { Object().SetSurvivesScenes(true); }

}  // namespace Tovra
