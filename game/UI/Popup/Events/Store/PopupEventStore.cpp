/*
 * Maps the store's tabs to the event store's sections: Home opens Offers, ManagerCrates opens
 * Crates, three others share Resources, and the rest stay themselves.
 */
#include "game/UI/Popup/Events/Store/PopupEventStore.h"

#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupEventStore> RegisteredPopupEventStore;

}  // namespace

PopupStoreTabs PopupEventStore::SectionFor(PopupStoreTabs tab) const {
  using enum PopupStoreTabs;
  if (tab == Home) return Offers;
  if (tab == ManagerCrates) return Crates;
  return tab == Boosts || tab == Cash || tab == Tokins ? Resources : tab;
}

}  // namespace Tovra
