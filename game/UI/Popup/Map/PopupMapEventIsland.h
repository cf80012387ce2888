#pragma once

#include "game/Setting/Forward.h"
#include "game/UI/Components/Freshness.h"

namespace Tovra {

// The map's way to live events, with the time that they leave, and to the trophies of those that are over.
class PopupMapEventIsland final : public FreshComponent {
 public:
  void OnClicked();
  void OnTrophyClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void Refresh();

  Engine::Ref<Engine::Label> _timerLabel, _eventLabel;
  Engine::Ref<Engine::SceneObject> _timerRoot;
  Engine::Ref<Engine::Image> _icon;
};

}  // namespace Tovra
