#include "engine/Drawing/ViewCulling.h"

#include "engine/Clips/ClipDriver.h"
#include "engine/Drawing/View.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"

namespace Engine {

const ComponentRegistration<ViewCulling> Registered;

std::optional<bool> ViewCulling::Hides(const SceneObject& object) {
  std::optional<bool> hides;
  for (const SceneObject* next = &object; next; next = next->Parent().Get()) {
    for (const std::unique_ptr<Component>& component : next->Components()) {
      if (&component->Class() != &ClassOf<ViewCulling>()) continue;
      if (!static_cast<const ViewCulling&>(*component)._isInView) return true;
      hides = false;
    }
  }
  return hides;
}

void ViewCulling::LateStep() {
  const Rect bounds = transform().WorldBounds().Inset({-Margin, -Margin, -Margin, -Margin});
  SetInView(!bounds.Intersection(View::Area()).IsEmpty());
}

void ViewCulling::Fields(FieldList& f) { f("margin", Margin); }

void ViewCulling::SetInView(bool isInView) {
  if (std::exchange(_isInView, isInView) == isInView) return;
  World::Current().NoteChange();
  // Posing may switch objects on and off, but leaves the tree as it is.
  AnyBelow(Object(), Among::Active, [](SceneObject& object) {
    for (const std::unique_ptr<Component>& component : object.Components()) {
      if (auto* driver = dynamic_cast<ClipDriver*>(component.get())) driver->SetCulled(*Hides(object));
    }
    return false;
  });
}

}  // namespace Engine
