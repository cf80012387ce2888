#pragma once

#include "game/Core/Singleton.h"
#include "game/UI/Components/ChangeWatch.h"

namespace Tovra {

class DraggableCamera;
class PlotComponent;

// Keeps the camera's bounds, the box on its object, around the rooms that are built.
class GameScrollingArea final : public Singleton<GameScrollingArea> {
 public:
  // Where a business begins. None once something is planted.
  Engine::Ref<PlotComponent> FirstEmptyTable() const;

  void RefreshSize();

  void Started() override;
  void LateStep() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<DraggableCamera> draggableCamera;
  // Where the floor begins, but for replanting, which keeps to the grow room.
  Engine::Ref<Engine::SceneObject> LeftEnd;
  // Added to the box's width, and to its middle.
  Engine::Vector2 Padding;
  Engine::Vector2 Offset;

 private:
  ChangeWatch _changes;
};

}  // namespace Tovra
