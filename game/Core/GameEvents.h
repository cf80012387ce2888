#pragma once

// The hub through which every part of the game announces what has happened: the owner of a value calls the
// trigger right after changing it. Subscribing and raising are for the main thread only; other threads go
// through CoroutineManager::ExecuteOnMainThread. A file that needs one topic may include that alone.
#include "game/Core/Events/AppEvents.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Events/PowerStationEvents.h"
#include "game/Core/Events/SideGigEvents.h"
#include "game/Core/Events/StoreEvents.h"
