#pragma once

#include "game/UI/Popup/Store/StoreScreen.h"

namespace Tovra {

// The store of the live event in which the player stands.
class PopupEventStore final : public BasePopup<PopupEventStore, StoreScreen> {
  PopupStoreTabs SectionFor(PopupStoreTabs tab) const override;
};

}  // namespace Tovra
