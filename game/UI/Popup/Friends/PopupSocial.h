#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// The player's friends, and what they bring him.
class PopupSocial final : public BasePopup<PopupSocial> {
 public:
  static void ShowSocialPopup();

  // The player has chosen another.
  void RefreshAvatarImage();
};

}  // namespace Tovra
