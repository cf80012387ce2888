/*
 * Puts a skin's pictures and positions on the parts of the machine, and takes them off again for
 * the next skin. Dress saves the look of a part before it changes it, and SetBottlerSkin brings
 * the saved looks back before it dresses anything.
 */
#include "game/Gameplay/Processing/BottlingMachineSkinController.h"

#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/MachineSkins.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<BottlingMachineSkinController> RegisteredBottlingMachineSkinController;

void BottlingMachineSkinController::SetBottlerSkin(const LocationSkin& skin) {
  // Must come before the first Dress, which would otherwise save the old skin's look as the plain
  // one.
  for (const Look& look : _plainLooks) look.Apply();
  _plainLooks.clear();
  _screens->SetActive(!skin.OverrideShowBottlerScreens);
  // The belt's skin is skipped as well if there is none for the bottler.
  if (!skin.BottlerSkin) return;
  for (std::size_t index = 0; index < BottlerSkinSO::PartNames.size(); index++) {
    // Names and parts are paired by index, so both must keep the same order.
    const BottlerSkinSO::Part& part = skin.BottlerSkin->Parts[index];
    Dress(BottlerSkinSO::PartNames[index], part.sprite, part.Position);
  }
  if (const auto& belt = skin.ConveyorSkin) {
    Dress("ConveyorBase", belt->ConveyorBase, belt->ConveyorBasePos);
    Dress("ConveyorEnd", belt->ConveyorEnd, belt->ConveyorEndPos);
    Dress("ConveyorLine", belt->ConveyorLine, belt->ConveyorLinePos);
  }
}

void BottlingMachineSkinController::Fields(FieldList& f) { f("Screens", _screens); }

void BottlingMachineSkinController::Look::Apply() const {
  Part->SetSprite(sprite);
  Part->transform().SetPosition(Position);
}

// Without a picture the position is ignored, too, and the part stays plain.
void BottlingMachineSkinController::Dress(std::string_view partName, const Sprite* sprite, Vector2 position) {
  const Ref<SceneObject> object = sprite ? FindNamed(Object(), partName, Among::All) : nullptr;
  const Ref<SpriteRenderer> part = object ? FindOn<SpriteRenderer>(*object) : nullptr;
  if (!part) return;
  _plainLooks.push_back({part, part->sprite(), part->transform().Position()});
  Look{part, sprite, position}.Apply();
}

}  // namespace Tovra
