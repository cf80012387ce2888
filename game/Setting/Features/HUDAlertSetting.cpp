/*
 * Binds one HUD alert's row to its fields, under keys spelled like the fields themselves.
 */
#include "game/Setting/Features/HUDAlertSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void HUDAlertSetting::Fields(Engine::FieldList& f) {
  f("Id", Id);
  f("Cooldown", Cooldown);
  f("IconSprite", IconSprite);
  f("IconScale", IconScale);
  f("Priority", Priority);
}

}  // namespace Tovra
