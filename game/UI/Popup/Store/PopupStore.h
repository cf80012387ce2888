/*
 * Sends a request for the Resources tab to the Boosts section and leaves other tabs as they are.
 */
#pragma once

#include "game/UI/Popup/Store/StoreScreen.h"

namespace Tovra {

// The main game's store.
class PopupStore final : public BasePopup<PopupStore, StoreScreen> {
  PopupStoreTabs SectionFor(PopupStoreTabs tab) const override {
    return tab == PopupStoreTabs::Resources ? PopupStoreTabs::Boosts : tab;
  }
};

}  // namespace Tovra
