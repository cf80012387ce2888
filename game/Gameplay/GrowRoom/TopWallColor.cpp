/*
 * Colours the drawable on its own object from the current location's skin, at the start and again
 * at each change of location. The skin comes through a callback, and the wall is looked up only
 * then.
 */
#include "game/Gameplay/GrowRoom/TopWallColor.h"

#include "engine/Drawing/Drawable.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/LocationSkinManager.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<TopWallColor> RegisteredTopWallColor;

void TopWallColor::Refresh() {
  LocationSkinManager::GetCurrentLocationSkinAsync(*this, [this](LocationSkin& skin) {
    if (const Ref<Drawable> wall = FindOn<Drawable>(Object())) wall->SetColor(skin.TopWallColor);
  });
}

void TopWallColor::Started() {
  GameEvents::OnLocationChanged.Subscribe(*this, &TopWallColor::Refresh);
  Refresh();
}

}  // namespace Tovra
