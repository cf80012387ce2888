#include "game/Core/Game.h"

#include "engine/Graphics/Picture.h"
#include "engine/Storage/Resources.h"

namespace Tovra {

using Engine::Resources;

Game::Game(Engine::Platform& platform)
    : _fonts(Resources::BuiltIn()), _bootScreen(Resources::BuiltIn()), _loop(platform, _bootScreen) {}

Engine::Picture Game::Capture() { return _loop.Capture(); }

}  // namespace Tovra
