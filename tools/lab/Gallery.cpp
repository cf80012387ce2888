/*
 * Draws one layout in an application of its own that takes its sorting layers from the game's
 * settings. One frame runs before the tagged objects are looked up and pressed; then time passes
 * and the picture is taken.
 */
#include "tools/lab/Gallery.h"

#include "engine/Graphics/Picture.h"
#include "engine/Input/ScriptedFinger.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Boot/Game.h"

namespace Tools::Lab {

using namespace Engine;

Picture DrawGallery(HeadlessPlatform& platform, std::string_view layout, double seconds) {
  Application application(platform, {.SortingLayers = Tovra::Game::EngineSettings().SortingLayers});
  Layouts::Instantiate(layout, World::Current().Root());
  application.RunFrame();
  for (int number = 0; const Ref<SceneObject>& button : FindTagged("Pressed")) {
    // Each object gets a finger number of its own, counted from 0.
    ScriptedFinger(platform, application, number++).Press(*button);
  }
  application.RunFor(seconds);
  return application.Capture();
}

}  // namespace Tools::Lab
