#pragma once

#include <functional>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Explains the system's question about tracking before that is asked, on systems that ask it. This one does
// not, so nothing opens it here.
class PopupiOSTrackingMessage final : public BasePopup<PopupiOSTrackingMessage> {
 public:
  // The callback runs once, when the screen closes.
  void ShowThenCallback(std::function<void()> callback);
  void OkPressed();

  void OnHide() override;
  void Fields(Engine::FieldList& f);

 private:
  std::function<void()> _callbackOnHide;
};

}  // namespace Tovra
