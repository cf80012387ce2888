#pragma once

#include "game/UI/Components/Freshness.h"

namespace Tovra {

// The crate that comes free with time: a button once it is ready, and until then how long it takes.
class StoreFreeChestWidget final : public FreshComponent {
 public:
  // Claims it, or tells how long it takes.
  void OnClick();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void Refresh();

  Engine::Ref<Engine::Image> _picture;
  Engine::Ref<Engine::Label> _nameLabel, _countLabel, _timeLabel;
  Engine::Ref<Engine::SceneObject> _readyRoot, _countRoot, _timeRoot;
};

}  // namespace Tovra
