/*
 * Compares the view's width with Width at the start and again on each change of the screen, and
 * switches the whole object accordingly.
 */
#include "game/UI/Components/Arrangement/NeedsWidth.h"

#include "engine/Drawing/ScreenWatch.h"
#include "engine/Drawing/View.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/SceneObject.h"

namespace Tovra {

const Engine::ComponentRegistration<NeedsWidth> RegisteredNeedsWidth;

void NeedsWidth::Started() {
  Engine::ScreenWatch::Current().OnChanged.Subscribe(*this, &NeedsWidth::Refresh);
  Refresh();
}

void NeedsWidth::Fields(Engine::FieldList& f) { f("width", Width); }

// A view of exactly Width still shows it.
void NeedsWidth::Refresh() { Object().SetActive(Engine::View::Size().X >= Width); }

}  // namespace Tovra
