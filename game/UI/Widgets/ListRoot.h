#pragma once

#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

// What all lists do with their objects, whatever these show.
class ListRoot : public BaseComponent {
 public:
  void Fields(Engine::FieldList& f);

  bool ResetScrollOnRefresh = false;
  // The start of a list, upright or lying.
  Engine::Vector2 ScrollRectRefreshPosition{0, 1};

 protected:
  // The parent of the display items.
  Engine::SceneObject& ListRootObject() const { return _layoutGroup ? *_layoutGroup : Object(); }
  // Leaves alone one that is inactive, and one that is a layout of its own.
  void PutTemplateAside(Engine::SceneObject& itemTemplate);
  Engine::SceneObject& AddCopy(const Engine::SceneObject& itemTemplate);

  virtual void PostRefresh();

 private:
  Engine::Ref<Engine::SceneObject> _layoutGroup;
};

}  // namespace Tovra
