#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Covers the game while a feature waits for the server.
class PopupLoading final : public BasePopup<PopupLoading> {};

}  // namespace Tovra
