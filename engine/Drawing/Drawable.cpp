/*
 * Places a drawable's rectangle in the world and turns its color settings into the paint it is
 * drawn with.
 */
#include "engine/Drawing/Drawable.h"

#include "engine/Records/FieldList.h"
#include "engine/Scene/World.h"

namespace Engine {

Rect Drawable::Bounds() const { return transform().Area(); }

Rect Drawable::WorldBounds() const { return transform().World().Bounds(Bounds()); }

void Drawable::Fields(FieldList& f) {
  f("color", _color);
  f("greyscale", _isGreyscale);
  f("additive", _additive);
  f("maskable", _isMaskable);
  f("takesTouches", TakesTouches);
  _sorting.Fields(f);
}

// Setters only mark the paint stale, so several changes before a draw cost one conversion.
void Drawable::MakePaint() {
  _paint = {_color.Bytes(), ShareToByte(_isGreyscale ? 1 : 0), ShareToByte(_additive)};
  _paintIsStale = false;
}

}  // namespace Engine
