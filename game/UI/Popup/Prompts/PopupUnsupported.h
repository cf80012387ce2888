#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Tells the owner of a device on the list of unsupported ones.
class PopupUnsupported final : public BasePopup<PopupUnsupported> {
 public:
  void Started() override;
  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

  std::string DefaultTitleKey = "unsupported_device_title";
  std::string DefaultDesciptionKey = "unsupported_device_description";

 private:
  Engine::Ref<Engine::Label> _title, _description;
};

}  // namespace Tovra
