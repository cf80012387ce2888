/*
 * Shows, hides, animates and finally destroys the icon of a reward; the sprite is set apart from
 * starting the clip.
 */
#include "game/Gameplay/GrowRoom/MilestoneDooberTokin.h"

#include "engine/Clips/ClipPlayer.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/SceneObject.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<MilestoneDooberTokin> RegisteredMilestoneDooberTokin;

void MilestoneDooberTokin::SetSprite(const Sprite* sprite) { TokinImage->SetSprite(sprite); }

void MilestoneDooberTokin::PlayAnimation() { TokinAnimation->Play(); }

// Switches only the image, not the object that holds it.
void MilestoneDooberTokin::ShowTokin() { TokinImage->SetEnabled(true); }

void MilestoneDooberTokin::HideTokin() { TokinImage->SetEnabled(false); }

// Takes the whole object away, so no reference to the icon may be used afterwards.
void MilestoneDooberTokin::DestroyTokin() { Object().Destroy(); }

void MilestoneDooberTokin::Fields(FieldList& f) {
  f("TokinImage", TokinImage);
  f("TokinAnimation", TokinAnimation);
  // These three are registered by name beside the fields.
  f("ShowTokin", &MilestoneDooberTokin::ShowTokin);
  f("HideTokin", &MilestoneDooberTokin::HideTokin);
  f("DestroyTokin", &MilestoneDooberTokin::DestroyTokin);
}

}  // namespace Tovra
