#pragma once

#include <cstdint>

#include "game/UI/Doobers/DooberButton.h"

namespace Tovra {

// The store's button, out of the way of screens and of replanting. It counts what waits there for nothing.
class StoreButtonController final : public DooberButton {
 public:
  void Started() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> BadgeRoot;
  Engine::Ref<Engine::Label> BadgeLabel;

 private:
  bool MayShow() const override;
  void Refresh();

  // Looking it up costs too much for every frame.
  std::int64_t _nextCrateTime = 0;
};

// Leads to a section of the store. Newcomers first see the crates, one of which is free.
class ButtonShowStore final : public BaseComponent {
 public:
  void OnClick();

  void Fields(Engine::FieldList& f);

  // The name of its tab.
  std::string Section;
};

}  // namespace Tovra
