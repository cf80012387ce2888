/*
 * Checks each pivot once, at the start, and switches its parent on or off by where the pivot
 * stands across the viewport.
 */
#include "game/UI/Components/Arrangement/BoundariesController.h"

#include "engine/Drawing/View.h"
#include "engine/Scene/Registration.h"
#include "game/Quelmar/Util/DevLog.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<BoundariesController> RegisteredBoundariesController;

}  // namespace

void BoundariesController::Started() {
  for (const Engine::Ref<Engine::SceneObject>& pivot : Pivots) {
    const auto parent = pivot->Parent();
    if (!parent) return Quelmar::Dev::LogWarning("pivot has no parent");
    // Only the horizontal share counts, and a pivot exactly on an edge, at 0 or 1, hides its
    // parent.
    const float share = Engine::View::WorldToViewport(pivot->transform().WorldPosition()).X;
    parent->SetActive(share > 0 && share < 1);
  }
}

void BoundariesController::Fields(Engine::FieldList& f) { f("pivots", Pivots); }

}  // namespace Tovra
