#include "game/Core/Game.h"

#include "engine/Graphics/Picture.h"
#include "engine/Storage/Resources.h"

namespace Tovra {

using Engine::Resources;

Game::Game(Engine::Platform& platform)
    : _font(Resources::BuiltIn(), {"fonts/Quicksand-Bold.ttf", "fonts/Lato-Bold.ttf"}),
      _bootScreen(Resources::BuiltIn(), _font),
      _loop(platform, _bootScreen) {}

Engine::Picture Game::Capture() { return _loop.Capture(); }

}  // namespace Tovra
