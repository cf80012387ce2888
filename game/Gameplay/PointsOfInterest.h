#pragma once

#include "engine/Core/Ref.h"
#include "engine/Forward.h"

namespace Tovra::PointsOfInterest {

// The control on the floor that is most worth a tap now: of the room that holds the others back, or else of
// the grow room. None in the first location, where the tutorial leads.
Engine::Ref<Engine::SceneObject> Choose();
// The button of the next one that the cash and the seeds allow.
Engine::Ref<Engine::SceneObject> FirstTableToPlant();

}  // namespace Tovra::PointsOfInterest
