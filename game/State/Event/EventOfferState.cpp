#include "game/State/Event/EventOfferState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void EventOfferState::Fields(Engine::FieldList& f) {
  f("id", OfferId);
  f("st", StartedTimestamp);
  f("pc", PurchaseCount);
  f("pt", PurchasedTimestamp);
}

}  // namespace Tovra
