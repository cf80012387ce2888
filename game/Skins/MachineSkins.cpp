/*
 * Lists the named fields of the bottler skin and of the two conveyor skins. The conveyor skins
 * name plain members, while the bottler skin keeps its parts in an array and spells out here which
 * index each name stands for.
 */
#include "game/Skins/MachineSkins.h"

#include "engine/Scene/Registration.h"

namespace Tovra {

void BottlerSkinSO::Fields(Engine::FieldList& f) {
  // Each index must be the place of the same name in PartNames: Hopper is second there, so it is
  // Parts[1]. A new part needs a name in PartNames, which sizes the array, and two entries here,
  // one for the sprite and one with Pos for the position.
  f("Claw", Parts[0].sprite);
  f("ClawPos", Parts[0].Position);
  f("Hopper", Parts[1].sprite);
  f("HopperPos", Parts[1].Position);
  f("HopperFront", Parts[2].sprite);
  f("HopperFrontPos", Parts[2].Position);
  f("RightFront", Parts[3].sprite);
  f("RightFrontPos", Parts[3].Position);
  f("RightBack", Parts[4].sprite);
  f("RightBackPos", Parts[4].Position);
  f("Middle", Parts[5].sprite);
  f("MiddlePos", Parts[5].Position);
  f("Left", Parts[6].sprite);
  f("LeftPos", Parts[6].Position);
  f("RightFrontAnimated", Parts[7].sprite);
  f("RightFrontAnimatedPos", Parts[7].Position);
  f("RightBackAnimated", Parts[8].sprite);
  f("RightBackAnimatedPos", Parts[8].Position);
  f("MiddleAnimated", Parts[9].sprite);
  f("MiddleAnimatedPos", Parts[9].Position);
  f("LeftAnimated", Parts[10].sprite);
  f("LeftAnimatedPos", Parts[10].Position);
  f("ScreenOnL", Parts[11].sprite);
  f("ScreenOnLPos", Parts[11].Position);
  f("ScreenOnR", Parts[12].sprite);
  f("ScreenOnRPos", Parts[12].Position);
  f("ScreenOnMid", Parts[13].sprite);
  f("ScreenOnMidPos", Parts[13].Position);
  f("SirenOn", Parts[14].sprite);
  f("SirenOnPos", Parts[14].Position);
  f("SirenLightCone", Parts[15].sprite);
  f("SirenLightConePos", Parts[15].Position);
  // Index 16 is the last one, as PartNames has 17 entries.
  f("SirenLightGlow", Parts[16].sprite);
  f("SirenLightGlowPos", Parts[16].Position);
}

void ConveyorSkinSO::Fields(Engine::FieldList& f) {
  f("ConveyorBase", ConveyorBase);
  f("ConveyorEnd", ConveyorEnd);
  f("ConveyorLine", ConveyorLine);
  f("ConveyorBasePos", ConveyorBasePos);
  f("ConveyorEndPos", ConveyorEndPos);
  f("ConveyorLinePos", ConveyorLinePos);
}

void TableConveyorSkinSO::Fields(Engine::FieldList& f) {
  f("TableConveyorBase", TableConveyorBase);
  f("TableConveyorLine", TableConveyorLine);
}

}  // namespace Tovra
