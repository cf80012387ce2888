#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

struct HUDAlertKind;

// One alert in the HUD's row.
class HUDAlertIcon final : public BaseComponent {
 public:
  void Refresh();
  // What it is about may have changed.
  void RefreshPicture();

  void ButtonClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

  const HUDAlertKind* Kind = nullptr;

 private:
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Label> _nameLabel;
};

}  // namespace Tovra
