#pragma once

#include "game/UI/Components/Freshness.h"

namespace Tovra {

// The map's way to the research lab, with the number of skills that have just come within reach.
class ResearchIsland final : public FreshComponent {
 public:
  void OnTapped();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::SceneObject> _alertIcon;
  Engine::Ref<Engine::Label> _alertCount;
};

}  // namespace Tovra
